namespace Plinder;

/// <summary>What is seen and heard when any enemy is hit.</summary>
public static class EnemyEffects
{
    private const float hitVolume = 0.8f, lastSoundDelay = 0.1f;
    private const float shakeTime = 0.2f, shakeStrength = 3, thudStrength = 1.5f;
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

    /// <summary>The smack with which a pursuer is gone. When it goes because the player has died, it goes quietly.</summary>
    public static void LastSound()
    {
        if (Player.instance is { dying: false }) SoundManager.instance.playDelayedSound("enemy_hit3", lastSoundDelay);
    }

    public static void ShakeAndFlash()
    {
        ShakeCamera();
        ScreenFlash.instance?.flashScreen();
    }

    public static void ShakeCamera() => Shake.Instance?.DoShakeRotation(shakeTime, shakeStrength, shakeVibrato);

    /// <summary>The lighter shake, when something heavy meets a wall or a floor.</summary>
    public static void Thud() => Shake.Instance?.DoShakeRotation(shakeTime, thudStrength, shakeVibrato);
}
