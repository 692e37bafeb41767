/*
 * Turns a player's touch into a reversal of one cable's current. Started lays the lead and
 * FrameStep finds the cable at its far end. Press stops the current and plays the hop as a tween
 * sequence, which goes through Land and EndLanding to RunLight; that lights the lead piece by
 * piece and only then toggles the cable. isChanging shuts out further presses during the hop, and
 * a respawn cuts all of it off through Reset.
 */
namespace Plinder;

/// <summary>
/// Hops when the player touches it. Its cable stands still until it has landed and a light has run down its lead; then
/// the current flows the other way. The lead lies along its chunk path, which ends on a cell of the cable.
/// </summary>
public sealed class CableBattery : Component, ITouchedByPlayer
{
    private const float CHANGE_CABLE_TILES_DELAY = 0.05f;
    private const string tweenID = "CablePath";
    private static readonly Vector2[] testPath = [new(128, 304), new(128, 320), new(176, 320)];

    public required SceneObject spriteTransform, cablesParent, holderTransform;
    public required Animator anim;
    public Vector2 startPoint = TileMap.CellMiddle, endPoint = TileMap.CellMiddle + new Vector2(0, 18);
    /// <summary>
    /// Together these make 0.6 s, the time for which isChanging blocks a new press.
    /// </summary>
    public float moveUpTime = 0.22f, moveStayTime = 0.08f, moveDownTime = 0.16f, landAnimTime = 0.14f;

    public readonly List<CableBatteryTile> pathCableTiles = [];
    public CableLine.ElectricityDirection currentElectricityDir;
    private CableLine? targetCableLine;
    private bool isChanging;

    public static readonly Template Template = new("cable_battery", o =>
    {
        var battery = new CableBattery
        {
            spriteTransform = new SceneObject("battery").At(TileMap.CellMiddle).Add(new SpriteRenderer("battery", order: 4)),
            holderTransform = new SceneObject("holder").At(TileMap.CellMiddle)
                .Add(new SpriteRenderer("battery.holder", TilePath.Order)),
            cablesParent = new SceneObject("lead"),
            anim = new Animator { Child = "battery", KeepsState = true, InRealTime = true }
                .Clip("rest", "battery")
                .Clip("flip", "battery.flip")
                .Clip("land", "battery.land")
                .Go("*", "flip", "Flip")
                .Go("*", "land", "Land")
                .Go("*", "rest", "!Flip, !Land"),
        };
        o.In(Layers.IgnoreRaycast)
            .Add(new BoxCollider(10, 12, 8, -8) { IsTrigger = true })
            .Add(battery.spriteTransform)
            .Add(battery.holderTransform)
            .Add(battery.cablesParent)
            .Add(battery.anim)
            .Add(new OnPath())
            .Add(battery);
    });

    /// <summary>
    /// The event is static: without the matching removal it would keep a destroyed battery alive
    /// and go on calling its Reset.
    /// </summary>
    protected override void Created() => Player.onRespawnEvent += Reset;
    protected override void Destroyed() => Player.onRespawnEvent -= Reset;

    protected override void Started()
    {
        // Without a path the list stays empty, so FrameStep does not search, and the battery hops
        // with no lead to light and no cable to change.
        if (TilePath.Of(Object, testPath, mayLoop: false) is not { } path) return;
        foreach (var (piece, cell) in path.Lay(CableBatteryTile.Template, Object, cablesParent, skip: 1))
        {
            // The hidden end piece stays in the list too: FrameStep needs its position to aim at
            // the cable.
            pathCableTiles.Add(piece.Get<CableBatteryTile>()!);
            pathCableTiles[^1].Init(cell);
            piece.Active = !cell.IsEnd;     // that cell is the cable's
        }
        holderTransform.LocalAngle = PathCell.AngleOf(path.pathSegments[0].GetDirection());
    }

    /// <summary>Looks for the cable until it is there: it may be laid after the lead.</summary>
    protected override void FrameStep()
    {
        if (targetCableLine != null || pathCableTiles.Count == 0) return;
        // The ray runs from the last visible piece towards the end cell; with a single entry there
        // is no piece before it, so the holder takes that place.
        var from = pathCableTiles.Count > 1 ? pathCableTiles[^2].Position : holderTransform.Position;
        var way = pathCableTiles[^1].Position - from;
        var hit = Scene.Physics.Ray(from, way, CableTile.TILE_SIZE, Layers.Mask(Layers.IgnoreRaycast), Object);
        if (hit.Collider?.Get<CableTileCollision>() is not { } junction) return;
        junction.ForceAlt();
        targetCableLine = junction.GetCableLine();
    }

    public bool CanChange() => !isChanging;
    public void Touched(Player player) => Press();

    public void Press()
    {
        if (isChanging) return;
        isChanging = true;
        anim.Set("Flip", true);
        targetCableLine?.StopCurrent();
        SoundManager.instance.playSound("battery_jump", 0.8f);
        Scene.Tweens.Sequence(this).Named(tweenID)
            .Append(Scene.Tweens.MoveLocal(spriteTransform, endPoint, moveUpTime))
            .Wait(moveStayTime)
            .Append(Scene.Tweens.MoveLocal(spriteTransform, startPoint, moveDownTime).Ease(Ease.InQuad))
            .Append(Land)
            .Wait(landAnimTime)
            .Append(EndLanding);
    }

    private void Land()
    {
        SoundManager.instance.playSound("battery_fall", 0.8f);
        // The rest clip needs both flags off, so Flip goes off and Land comes on in the same call,
        // and the flip passes straight into the landing.
        anim.Set("Flip", false);
        anim.Set("Land", true);
    }

    private void EndLanding()
    {
        anim.Set("Land", false);
        isChanging = false;
        // Were it dropped when the chunk goes to sleep, the cable would stand still for good.
        StartRoutine(RunLight(CableLine.GetOppositeElectricity(currentElectricityDir)), restsWhileOff: true);
    }

    private IEnumerator<Wait> RunLight(CableLine.ElectricityDirection direction)
    {
        // Each entry costs 0.05 s, the hidden last one included: a list of five delays the change
        // of current by 0.25 s.
        foreach (var tile in pathCableTiles)
        {
            yield return Wait.Seconds(CHANGE_CABLE_TILES_DELAY);
            tile.ChangeLit();
        }
        currentElectricityDir = direction;
        targetCableLine?.ToggleElectricityDirection();
    }

    public void Reset()
    {
        currentElectricityDir = CableLine.ElectricityDirection.NORMAL;
        // Sequence and routine must both end here, or a landing or a toggle begun before the
        // respawn would still come after it.
        Scene.Tweens.Kill(tweenID);
        StopRoutines();
        isChanging = false;
        // The hop may have been cut off in mid-air.
        spriteTransform.LocalPosition = startPoint;
        anim.Restart();
    }
}
