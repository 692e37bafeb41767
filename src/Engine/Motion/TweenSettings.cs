namespace Plinder.Engine;

/// <summary>What can be said of a tween when it is made; each returns it.</summary>
public static class TweenSettings
{
    public static T Ease<T>(this T tween, Func<float, float> ease) where T : Tween { tween.Curve = ease; return tween; }
    /// <summary>Waits first, once; the start value is read after that.</summary>
    public static T Delay<T>(this T tween, float seconds) where T : Tween { tween.Pause = seconds; return tween; }
    /// <summary>How many rounds in all; -1 never ends.</summary>
    public static T Loop<T>(this T tween, int rounds = -1, Loops loops = Loops.Restart) where T : Tween
    {
        (tween.Rounds, tween.Loops) = (rounds, loops);
        return tween;
    }
    /// <summary>The goal counts from where the target stands when the move begins.</summary>
    public static T Relative<T>(this T tween) where T : Tween { tween.FromHere = true; return tween; }
    /// <summary>Called at the end, not when killed. More than one may be given.</summary>
    public static T Then<T>(this T tween, Action call) where T : Tween { tween.Calls.Add(call); return tween; }
    /// <summary>A name to kill it by, which many may share.</summary>
    public static T Named<T>(this T tween, object name) where T : Tween { tween.Name = name; return tween; }
    /// <summary>Ends silently with this component or object too, not only with its target.</summary>
    public static T OwnedBy<T>(this T tween, object owner) where T : Tween { tween.Owner = owner; return tween; }
    /// <summary>Stands still while the game does. Otherwise real time counts.</summary>
    public static T InGameTime<T>(this T tween) where T : Tween { tween.Clock = Tween.Clocking.Game; return tween; }
    /// <summary>Goes on through a hit stop, but stands still in a pause.</summary>
    public static T RestingInPause<T>(this T tween) where T : Tween { tween.Clock = Tween.Clocking.Unpaused; return tween; }
    /// <summary>Moves within the physics steps.</summary>
    public static T InSteps<T>(this T tween) where T : Tween { tween.Clock = Tween.Clocking.Steps; return tween; }
}
