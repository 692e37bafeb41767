namespace Plinder;

/// <summary>A wall, a floor or a roof without a picture.</summary>
public static class UnseenWall
{
    public static SceneObject Make(float left, float bottom, float width, float height) => new SceneObject("unseen wall")
        .Tagged("Default").In(Layers.scenery)
        .Add(new BoxCollider(width, height, left + width / 2, bottom + height / 2));
}
