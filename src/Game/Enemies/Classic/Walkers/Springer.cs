namespace Plinder;

/// <summary>
/// A walker with a spring on its head, which throws the player high. Its sides kill. Nothing hurts it, so a piece may need it.
/// </summary>
public sealed class Springer : EnemyWalking
{
    /// <summary>Nearly 9 rows.</summary>
    private const float Throw = 530;

    public static readonly Template Template = new("spring", o => o
        .WithStandingBody(width: 14, height: 20)
        .Add(new Springer
        {
            stompable = true,
            isSpring = true,
            shouldBlockStomp = true,
            turnPassableOnStomp = false,
            haveStompFreeze = false,
            bounceForce = Throw,
            velocity = 21,
            halfWidth = 7,
            shouldJumpOffCliffs = false,
        }.Indestructible())
        .Add(new EnemyAnimWalking("springer") { puffOffset = new(0, 3), stompEffectOffset = new(0, 10) })
        .Add(new SpringWalker()));

    public override void PlayerStomp(bool shouldStomp)
    {
        SoundManager.instance.playSound("spring", Volume);
        base.PlayerStomp(shouldStomp);
    }
}
