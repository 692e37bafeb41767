namespace Plinder;

/// <summary>Slides in beside the box, bobs, moves his mouth while letters come, and slides out again.</summary>
public sealed class TalkingPrince : Component
{
    private const float enterTime = 0.4f, exitTime = 0.3f, LAND_ANIM_TIME = 0.55f, away = 150;

    public required Animator princeAnimator;
    public required WaveMovement waveMotion;
    /// <summary>Where he talks; he comes and goes on that side.</summary>
    public required float talkingPoint;
    private bool isActive;
    private Tween? slide;

    private float Outside => talkingPoint + MathF.Sign(talkingPoint) * away;
    /// <summary>Towards the middle of the box: 1 is to the right.</summary>
    public int Facing => -MathF.Sign(talkingPoint);
    public bool IsActive() => isActive;

    /// <summary>The prince is there or coming, and not on his way out.</summary>
    public bool IsStaying { get; private set; }

    /// <summary>Takes the speaker's looks. For nobody he comes and goes unseen, so that the talk keeps its pace.</summary>
    public void Show(Speaker.Data who)
    {
        var picture = princeAnimator.Get<SpriteRenderer>()!;
        picture.Visible = who.speaker != Speaker.Name.NOBODY;
        picture.Shift = (who.Hue, 0, 0);
        var frame = picture.Object.Parent!;
        frame.LocalScale = who.GetSpriteDimensions() / who.DrawnSize;
        frame.LocalPosition = who.HaveCustomPosition() ? who.customPos!.Value : default;
    }

    /// <summary>The prince on the left, the king on the right, looking at each other.</summary>
    public static SceneObject Build(string sprite, float talkingPoint)
    {
        var picture = new SceneObject("picture").Add(new SpriteRenderer(sprite, Ui.DIALOG + 4));
        var animator = new Animator { InRealTime = true }
            .Clip("listens", 1).Track((o, _) => o.Get<SpriteRenderer>()!.Frame = 0)
            .Clip("talks", sprite)
            .Clip("flies", sprite)
            .Clip("lands", sprite)
            .Go("listens", "talks", "Talk")
            .Go("talks", "listens", "!Talk")
            .Go("*", "flies", "FlyUp,!Land")
            .Go("*", "flies", "FlyDown,!Land")
            .Go("flies", "lands", "Land")
            .Go("lands", "listens", "!Land");
        var wave = new WaveMovement { waveEffect = new(0.35f, 1.5f, new(0, 1, 0)), useUnscaledTime = true };
        var who = new TalkingPrince { princeAnimator = animator, waveMotion = wave, talkingPoint = talkingPoint };
        var item = new SceneObject(sprite).At(who.Outside, 0)
            .Add(who)
            .Add(new SceneObject("frame").Add(picture.Add(animator).Add(wave)));
        if (talkingPoint > 0) item.LocalScale = new(-1, 1);
        return item.Off();
    }

    /// <summary>The end of the box where he talks next: -1 is the left one, 1 the right one.</summary>
    public void TakeSide(int side)
    {
        if (side == -Facing) return;
        talkingPoint = -talkingPoint;
        Object.LocalScale = new(Facing, 1);
        Object.LocalPosition *= new Vector2(-1, 1);
    }

    public void Enter(Action? callback)
    {
        isActive = IsStaying = Object.Active = true;
        slide?.Kill();
        slide = Scene.Tweens.MoveLocalX(Object, talkingPoint, enterTime).Ease(Ease.OutBack).Then(() =>
        {
            waveMotion.StartWaveEffect();
            callback?.Invoke();
        });
    }

    /// <summary>Nothing at all happens when he is not there.</summary>
    public void Exit(Action? callback)
    {
        if (!isActive) return;
        IsStaying = false;
        slide?.Kill();
        slide = Scene.Tweens.MoveLocalX(Object, Outside, exitTime).Ease(Ease.InBack).Then(() =>
        {
            Hide();
            callback?.Invoke();
        });
    }

    public void ForceEndMovement()
    {
        slide?.Kill();
        Hide();
    }

    private void Hide()
    {
        waveMotion.EndWaveEffect();
        waveMotion.ResetPosition();     // the next talk would take where he is now for his place
        isActive = IsStaying = Object.Active = false;
        Object.LocalPosition = Object.LocalPosition with { X = Outside };
    }

    public void StartTalkAnim() => princeAnimator.Set("Talk", true);
    public void EndTalkAnim() => princeAnimator.Set("Talk", false);

    public void StartFlyUpAnim(float flyTime) => StartRoutine(Fly("FlyUp", flyTime));
    public void StartFlyDownAnim(float flyTime) => StartRoutine(Fly("FlyDown", flyTime));

    private IEnumerator<Wait> Fly(string way, float flyTime)
    {
        princeAnimator.Set(way, true);
        yield return Wait.Seconds(flyTime);
        yield return Wait.For(StartRoutine(LandFlyAnim()));
    }

    public IEnumerator<Wait> LandFlyAnim()
    {
        princeAnimator.Set("Land", true);
        yield return Wait.Seconds(LAND_ANIM_TIME);
        foreach (var name in new[] { "Land", "FlyUp", "FlyDown" }) princeAnimator.Set(name, false);
    }
}
