namespace Plinder;

/// <summary>Reminds a maker who has changed the pace of a scene, to look at something, to change it back.</summary>
public sealed class TimeScale : Component
{
    protected override void Started() => Scene.Log.Line("DEBUG TIME SCALE IN PROJECT - REMOVE BEFORE BUILD");
}
