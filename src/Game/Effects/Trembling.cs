namespace Plinder;

/// <summary>How a thing announces that it is about to fall, to strike or to let him out.</summary>
public static class Trembling
{
    /// <summary>To be called in each step. Only its picture moves.</summary>
    public static void Tremble(this SceneObject thing, bool trembles)
        => thing.Sway = new Vector2(trembles ? thing.Scene.Clock.Steps / 2 % 2 : 0, 0);
}
