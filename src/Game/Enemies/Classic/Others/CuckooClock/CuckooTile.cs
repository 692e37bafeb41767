namespace Plinder;

/// <summary>One link of the arm on which the cuckoo comes out. While it is open it carries from above.</summary>
public sealed class CuckooTile : Component
{
    public const float SIZE = 15;
    public const float OPEN_DOOR_ANIM_TIME = 0.25f, CLOSE_DOOR_ANIM_TIME = 0.25f;
    private const float Thickness = 6;
    private const int Order = 1;

    /// <summary>Where the bird is when this link has opened, and when it has closed.</summary>
    public readonly SceneObject birdPointRight = new SceneObject("far end").At(SIZE, 0), birdPointLeft = new("near end");
    private readonly BoxCollider bc2d = new(SIZE, Thickness, SIZE / 2, -Thickness / 2) { OneWay = true, On = false };
    private readonly Animator anim = new Animator { KeepsState = true }
        .Clip("shut", "cuckoo.nothing")
        .Clip("open", "cuckoo.link.open")
        .Clip("close", "cuckoo.link.close")
        .Go("shut", "open", "OpenDoor")
        .Go("open", "close", "CloseDoor")
        .Go("close", "shut", "!CloseDoor");

    /// <summary>Hangs a closed link under this object, with the upper corner of its near end at x.</summary>
    public static CuckooTile AddTo(SceneObject holder, float x)
    {
        var tile = new CuckooTile();
        holder.Add(new SceneObject("link")
            .At(x, 0)
            .Tagged("Cloud")
            .In(Layers.CloudPlatform)
            .Add(new SpriteRenderer { Order = Order })
            .Add(tile.bc2d)
            .Add(tile.anim)
            .Add(tile)
            .Add(tile.birdPointRight)
            .Add(tile.birdPointLeft));
        return tile;
    }

    public Vector2 GetBirdRightPosition() => birdPointRight.Position;
    public Vector2 GetBirdLeftPosition() => birdPointLeft.Position;

    public void Activate(SceneObject? bird) => StartRoutine(Open(bird), restsWhileOff: true);
    public void Deactivate(SceneObject? bird) => StartRoutine(Close(bird), restsWhileOff: true);

    private IEnumerator<Wait> Open(SceneObject? bird)
    {
        anim.Set("OpenDoor", true);
        if (bird != null) bird.Position = GetBirdRightPosition();
        yield return Wait.Seconds(OPEN_DOOR_ANIM_TIME);
        anim.Set("OpenDoor", false);
        bc2d.On = true;
    }

    private IEnumerator<Wait> Close(SceneObject? bird)
    {
        anim.Set("CloseDoor", true);
        yield return Wait.Seconds(CLOSE_DOOR_ANIM_TIME);
        if (bird != null) bird.Position = GetBirdLeftPosition();
        anim.Set("CloseDoor", false);
        bc2d.On = false;
    }
}
