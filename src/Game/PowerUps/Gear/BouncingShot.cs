/*
 * Bounces a pea about until its contacts or its time run out. Fire launches it and starts the
 * clock of lifeTime. Solid contacts count bouncesLeft down, while enemies without a solid body are
 * struck through the trigger and cost no bounce. Both ends go through DestroyObject, which halts
 * the pea and plays the end clip; that clip then calls DestroyShot.
 */
namespace Plinder;

/// <summary>A pea: it kills what it hits, and is mash at its fifth contact.</summary>
public sealed class BouncingShot() : Ricochet(magnetiseRadius: 12)
{
    public const float Radius = 4;
    private const float lifeTime = 10;

    public int bouncesLeft = 5;

    public static readonly Template Template = new("BouncingShot", o => WithBody(o, Radius)
        .Tagged("BouncingShot").In(Layers.pea)
        .Add(new SpriteRenderer("pea.fly", PlayerGear.InFront))
        .Add(new BouncingShot())
        .Add(new Animator()
            .Clip("fly", "pea.fly")
            .Clip("end", "pea.end").OnEnd<BouncingShot>(shot => shot.DestroyShot())
            .Go("fly", "end", "End")));

    public override void Fire()
    {
        base.Fire();
        Scene.Tweens.After(this, lifeTime, DestroyObject);
        SoundManager.instance.playSoundInRange("laser_shot", Position);
    }

    protected override void CollisionBegan(Collision collision)
    {
        // At zero the pea is still there, playing its end clip, and must neither kill nor count
        // below zero.
        if (!collision.Held || bouncesLeft == 0) return;
        // Comes before the countdown, so the fifth contact still kills.
        if (IsPrey(collision.Other.Object)) player.KillEnemy(collision.Object);
        SoundManager.instance.playSoundInRange("electric_fizz", Position);
        if (--bouncesLeft == 0) DestroyObject();
    }

    /// <summary>Ghosts, clouds and shots have nothing solid to bounce off: it strikes them in passing.</summary>
    protected override void TriggerEntered(Collider other)
    {
        if (bouncesLeft > 0 && other.Object.Get<StandaloneEnemy>() != null && IsPrey(other.Object))
            player.KillEnemy(other.Object);
    }

    /// <summary>
    /// Enemies come with one of two base components; either will do, if it is alive and pets may
    /// kill it.
    /// </summary>
    private static bool IsPrey(SceneObject target)
        => target.Get<EnemyBase>() is { dead: false, petKillable: true }
            || target.Get<NewEnemyBase>() is { dead: false, petKillable: true };

    public void DestroyObject()
    {
        Halt();
        Get<Animator>()!.Trigger("End");
    }

    public void DestroyShot() => Object.Destroy();
}
