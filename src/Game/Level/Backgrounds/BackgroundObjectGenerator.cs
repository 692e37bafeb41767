/*
 * Fills the column from below the first level up to the finish at the start, then checks at
 * intervals: one is added at the foot when the lowest has climbed far enough, and one destroyed
 * when the highest is well past the top.
 */
namespace Plinder;

/// <summary>Keeps a column of things on their way from the foot of the tower to its top. They move by themselves.</summary>
public sealed class BackgroundObjectGenerator : Component
{
    public required Template templateToSpawn;
    public float distBetweenObjects = 200, startOffsetY;
    /// <summary>Seconds.</summary>
    public float howOftenCheck = 1;
    private readonly List<SceneObject> objects = [];    // from the lowest up
    private Vector2 origin, top;

    protected override void Started()
    {
        var levels = Scene.Find("Levels");
        float bottom = levels is { Children: [var first, ..] } ? first.Position.Y : Position.Y;
        origin = new Vector2(Position.X, bottom - distBetweenObjects + startOffsetY);
        top = levels?.Children.LastOrDefault(c => c.Name == "Levels/finish2")?.Position ?? default;
        // A distance of zero or less would keep the loop below from ending.
        if (distBetweenObjects <= 0) return;
        for (var v = origin; v.Y < top.Y; v.Y += distBetweenObjects) objects.Add(templateToSpawn.CopyInWorld(Object, v));
        After(howOftenCheck, checkObjects);
    }

    private void checkObjects()
    {
        // Booked before the early returns, which would otherwise end the checks for good.
        After(howOftenCheck, checkObjects);
        if (objects.Count == 0) return;
        if (objects[0].Position.Y - Position.Y > distBetweenObjects)
            objects.Insert(0, templateToSpawn.CopyInWorld(Object, origin));
        if (objects[^1].Position.Y - top.Y <= distBetweenObjects) return;
        objects[^1].Destroy();
        objects.RemoveAt(objects.Count - 1);
    }
}
