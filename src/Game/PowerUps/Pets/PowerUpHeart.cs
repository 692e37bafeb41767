/*
 * Waits unseen in its animator until ShowHeart's delay is over, then appears and either stays or
 * trembles and bursts with a pop. FadeOutHeart ends both courses, as the object destroys itself
 * after the fade. PowerUpHeartsController makes the hearts and times both calls.
 */
namespace Plinder;

/// <summary>One heart of a row.</summary>
public sealed class PowerUpHeart : Component
{
    /// <summary>
    /// Values of the animator's "vanish": setting either brings the heart out of "unseen", but only
    /// 1 leads on from "appear" to "tremble" and "burst".
    /// </summary>
    private const int bursts = 1, stays = 2;

    public static readonly Template Template = new("PowerUpHeart", o => o
        .Add(new SpriteRenderer())
        .Add(new PowerUpHeart())
        .Add(new Animator()
            .Clip("unseen", seconds: 1)
            .Clip("appear", "lives.heart")
            .Clip("tremble", "lives.heart.tremble")
            .Clip("burst", "lives.heart.burst").OnFrame<PowerUpHeart>(0, heart => heart.PlayPopSound())
            .Go("unseen", "appear", "vanish")
            .Go("appear", "tremble", $"vanish={bursts}", exit: 1)
            .Go("tremble", "burst")));

    protected override void Created() => Scene.Log.Line("awake");
    protected override void Started() => Scene.Log.Line("startt");

    /// <summary>
    /// In a row of three that loses one, the delays are 1, 1.25 and 1.5 seconds, and only the third
    /// heart is sent to burst.
    /// </summary>
    public void ShowHeart(float delay, bool shouldVanish)
        => Scene.Tweens.After(this, delay, () => Get<Animator>()!.Set("vanish", shouldVanish ? bursts : stays));

    /// <summary>In game time: a row that came in a pause is still there after it.</summary>
    public void FadeOutHeart(float delay, float duration)
        => Scene.Tweens.Fade(Get<SpriteRenderer>()!, 0, duration).Delay(delay).InGameTime().Then(FadeOutCompleted);

    private void FadeOutCompleted() => Object.Destroy();

    public void PlayPopSound() => SoundManager.instance.playSoundInRange("bubble_pop", Position);
}
