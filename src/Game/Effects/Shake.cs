namespace Plinder;

/// <summary>Shakes what the camera sees, never what hangs under the camera. While one shake runs, others are dropped.</summary>
public sealed class Shake : Component
{
    /// <summary>How far the eye stands from the picture: tilting it by 3 degrees moves the picture by 10 units.</summary>
    private const float EyeDistance = 200;

    /// <summary>So much of each side wall lies beyond the view. Further out there is no tower.</summary>
    private const float MostSideways = (Level.MAX_X_INSIDE_MAIN_PATH - Camera.Width) / 2;

    /// <summary>The one created last; all shakes of the game go through it.</summary>
    public static Shake? Instance;

    private Tween? running;

    protected override void Created() => Instance = this;

    protected override void Destroyed()
    {
        if (Instance == this) Instance = null;
    }

    public void DoShakePosition(float duration, float strength, int vibrato)
        => DoShakePosition(duration, new Vector2(strength), vibrato);

    public void DoShakePosition(float duration, Vector2 strength, int vibrato)
    {
        if (Scene.Tweens.Busy(Object)) return;
        var kept = strength with { X = MathF.Min(strength.X, MostSideways) };
        running = Scene.Tweens.Shake(Object, off => Object.Sway = off, kept, duration, vibrato);
    }

    /// <summary>The view stands still again at once.</summary>
    public void End() => running?.Complete();

    /// <summary>Tilts the eye by so many degrees, up and down and to the sides.</summary>
    public void DoShakeRotation(float duration, float strength, int vibrato) =>
        DoShakePosition(duration, EyeDistance * MathF.Tan(strength * MathF.PI / 180), vibrato);
}
