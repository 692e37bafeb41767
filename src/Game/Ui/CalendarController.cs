namespace Plinder;

/// <summary>The open calendar.</summary>
public sealed partial class CalendarController : Component
{
    public static CalendarController? instance;
    /// <summary>Its own eye, far from the level's.</summary>
    public Camera? cam;
}
