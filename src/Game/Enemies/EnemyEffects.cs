namespace Plinder;

/// <summary>What is seen and heard when any enemy is hit.</summary>
public static class EnemyEffects
{
    private const float hitVolume = 0.8f, shakeTime = 0.2f, shakeStrength = 3;
    private const int shakeVibrato = 100;

    /// <summary>The burst under the feet of a player who lands on an enemy.</summary>
    public static readonly Template Stomp = Spawning.OneShot("StompEffect", "enemy.stomp");

    /// <summary>The smack, the shake and the flash.</summary>
    public static void Blow()
    {
        HitSound();
        ShakeAndFlash();
    }

    public static void HitSound() => SoundManager.instance.playSound("enemy_hit3", hitVolume);

    public static void ShakeAndFlash()
    {
        ShakeCamera();
        ScreenFlash.instance?.flashScreen();
    }

    public static void ShakeCamera() => Shake.Instance?.DoShakeRotation(shakeTime, shakeStrength, shakeVibrato);
}
