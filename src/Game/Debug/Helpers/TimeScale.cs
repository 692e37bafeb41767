namespace Plinder;

/// <summary>A knot in the handkerchief, for whoever has changed the pace of a scene to look at something.</summary>
public sealed class TimeScale : Component
{
    protected override void Started() => Scene.Log.Line("DEBUG TIME SCALE IN PROJECT - REMOVE BEFORE BUILD");
}
