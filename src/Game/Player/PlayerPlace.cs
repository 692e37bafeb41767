namespace Plinder;

/// <summary>Where the player is, for pursuers that can also be tried in a scene without him.</summary>
public static class PlayerPlace
{
    /// <summary>With neither him nor a stand-in it is infinitely far away, and so out of everybody's reach.</summary>
    public static Vector2 Or(SceneObject? standIn)
    {
        if ((Player.instance?.Object ?? standIn) is { } target) return target.Position;
        Scene.Current.Log.Line("ERROR! Missing Player instance & fallback debugTarget!");
        return new Vector2(float.PositiveInfinity);
    }
}
