namespace Plinder;

/// <summary>
/// Three stars that circle over a dazed enemy. One bursts after each third of the time, so the player sees it run out.
/// </summary>
public sealed class DizzyStars : Component
{
    private const string initAnimStr = "InitDone", transitionAnimStr = "Transition", decreaseAnimStr = "DecreaseStars";
    private const int stars = 3, order = 9;
    private const float burstTime = 0.1f, yellowToRed = -0.13f;

    /// <summary>Stays, unseen, for the next daze.</summary>
    public bool dontDestroyOnEnd;
    public float totalTime, decreaseStarsTime;
    private Sequence? aniSequence;
    private Animator? anim;

    /// <summary>For one daze: copy it, then call <see cref="Init"/>.</summary>
    public static readonly Template Template = new("DizzyStars", o => o
        .Add(new SpriteRenderer("dizzy.3", order))
        .Add(Circling(new Animator()))
        .Add(new DizzyStars()));

    /// <summary>
    /// As a child that an enemy keeps: <c>.Add(DizzyStars.Kept.Build().At(0, 8))</c>. They are red: it kills in its daze too.
    /// </summary>
    public static readonly Template Kept = new("KeptDizzyStars", o => o
        .Add(new SpriteRenderer("dizzy.0", order) { Shift = (yellowToRed, 0, 0) })
        .Add(Circling(new Animator().Clip("none", "dizzy.0"))
            .Go("none", "three", initAnimStr)
            .Go("*", "none", "!" + initAnimStr))
        .Add(new DizzyStars { dontDestroyOnEnd = true }));

    private static Animator Circling(Animator animator) => animator
        .Clip("three", "dizzy.3")
        .Clip("third bursts", "dizzy.3.burst")
        .Clip("two", "dizzy.2")
        .Clip("second bursts", "dizzy.2.burst")
        .Clip("one", "dizzy.1")
        .Clip("last bursts", "dizzy.1.burst")
        .Go("three", "third bursts", transitionAnimStr)
        .Go("third bursts", "two", decreaseAnimStr)
        .Go("two", "second bursts", transitionAnimStr)
        .Go("second bursts", "one", decreaseAnimStr)
        .Go("one", "last bursts", transitionAnimStr);

    protected override void Created() => anim = Get<Animator>();

    /// <summary>Runs for so many seconds, hit stops included, and for the three bursts.</summary>
    public void Init(float _totalTime)
    {
        if (dontDestroyOnEnd) anim?.Set(initAnimStr, true);
        totalTime = _totalTime;
        decreaseStarsTime = totalTime / stars;
        aniSequence?.Kill();
        aniSequence = Scene.Tweens.Sequence(Object).RestingInPause();
        for (int left = stars; left > 0; left--)
            aniSequence.Wait(decreaseStarsTime).Append(Transition).Wait(burstTime).Append(left > 1 ? DecreaseStars : End);
    }

    public void Transition() => anim?.Trigger(transitionAnimStr);
    public void DecreaseStars() => anim?.Trigger(decreaseAnimStr);

    public void End()
    {
        if (dontDestroyOnEnd) ResetAnim();
        else Object.Destroy();
    }

    public void ResetAnim()
    {
        anim?.Set(initAnimStr, false);
        anim?.Forget(transitionAnimStr);
        anim?.Forget(decreaseAnimStr);
    }

    /// <summary>The enemy has died before the stars ran out.</summary>
    public void FastDestroy()
    {
        aniSequence?.Kill();
        End();
    }
}
