namespace Plinder;

/// <summary>The bird, the arm on which it comes out as far as the wall lets it, and its call.</summary>
public sealed partial class CuckooClock
{
    public const float OPEN_CUCKOO_TIME = 0.2f, CLOSE_CUCKOO_TIME = 0.2f;
    public const float MAX_OPEN_TIME_PER_TILE = 0.04f, MAX_CLOSE_TIME_PER_TILE = 0.04f;
    /// <summary>The arm begins so far behind the point from which the wall is measured.</summary>
    public const float WALL_DISTANCE_OFFSET = 12;
    public const float BIRD_FINAL_POS_OFFSET = -4;
    public const float MAX_SEGMENT_DISTANCE = 100;
    private const float BirdFoldDelay = 0.1f;
    private const string Call = "cuckooclock_open";
    private static readonly Vector2 checkDistancePoint = new(8, 4);

    /// <summary>Carries the bird and the links. Once the clock walks, it hangs under nobody.</summary>
    public readonly SceneObject birdParent = new("cuckoo arm");
    public readonly SceneObject birdTranform = new("bird");
    public readonly CircleCollider colliderBird = new(5, -2, -2) { IsTrigger = true, On = false };
    /// <summary>The nearest first.</summary>
    public readonly List<CuckooTile> platformTiles = [];
    /// <summary>The link that goes with the bird, and closes the gap between the last other one and the wall.</summary>
    public CuckooTile finalBirdTile = null!;

    public int activeTiles;
    private float wallDistance, birdFinalHorizontalPos;
    private bool cuckooclockOpenPlaying;

    private bool IsBirdFree => birdParent.Exists() && birdParent.Parent == null;

    public Vector2 GetCheckWallDirection() => new(Side, 0);
    public float GetWallDistance() => wallDistance + WALL_DISTANCE_OFFSET;
    public float GetSegmentDistance() => MathF.Min(GetWallDistance(), MAX_SEGMENT_DISTANCE);
    /// <summary>Against its name: true when the wall is beyond the reach of the arm.</summary>
    public bool IsTouchingWall() => GetWallDistance() > MAX_SEGMENT_DISTANCE;

    public int GetValidatedTilesNumber(int tilesNumber) => Math.Clamp(tilesNumber, 1, platformTiles.Count);
    public Vector2 GetBirdFinalWallPos()
        => birdTranform.Position with { X = birdFinalHorizontalPos + BIRD_FINAL_POS_OFFSET * Side };

    private void MeasureWall()
    {
        var from = Position + checkDistancePoint with { X = checkDistancePoint.X * Side };
        var wall = Scene.Physics.Ray(from, GetCheckWallDirection(), layers: wallLayerMask);
        if (wall) (wallDistance, birdFinalHorizontalPos) = (wall.Distance, wall.Point.X);
    }

    private IEnumerator<Wait> OpenCuckoo()
    {
        activeTiles = GetValidatedTilesNumber((int)(GetSegmentDistance() / CuckooTile.SIZE));
        float stepTime = MathF.Min(OPEN_CUCKOO_TIME / activeTiles, MAX_OPEN_TIME_PER_TILE);
        birdAnim.Set("Open", true);
        colliderBird.On = true;
        for (int i = 0; i < activeTiles; i++)
        {
            platformTiles[i].Activate(birdTranform);
            yield return Wait.Seconds(stepTime);
        }
        colliderBird.On = false;
        finalBirdTile.Activate(null);
        yield return Wait.Seconds(stepTime);
        if (!IsTouchingWall()) birdTranform.Position = GetBirdFinalWallPos();
        birdAnim.Set("Open", false);
    }

    private IEnumerator<Wait> CloseCuckoo()
    {
        float stepTime = MathF.Min(CLOSE_CUCKOO_TIME / Math.Max(activeTiles, 1), MAX_CLOSE_TIME_PER_TILE);
        StartRoutine(FoldBird(), restsWhileOff: true);
        finalBirdTile.Deactivate(null);
        yield return Wait.Seconds(stepTime);
        for (int i = activeTiles - 1; i >= 0; i--)
        {
            platformTiles[i].Deactivate(birdTranform);
            yield return Wait.Seconds(stepTime);
        }
        activeTiles = 0;
        clockAnim.Set("CloseDoor", true);
        yield return Wait.Seconds(CuckooTile.CLOSE_DOOR_ANIM_TIME - stepTime);
        birdAnim.Set("Close", false);
    }

    private IEnumerator<Wait> FoldBird()
    {
        yield return Wait.Seconds(BirdFoldDelay);
        birdAnim.Set("Close", true);
    }

    /// <summary>Of several clocks in view only the first calls.</summary>
    private void StartCuckooClockSound()
    {
        var sounds = SoundManager.instance;
        if (!sounds.IsPositionOnSoundRange(Position) || sounds.isSFXPlaying(Call)) return;
        cuckooclockOpenPlaying = true;
        sounds.playSoundInRange(Call, Position, Volume, loop: true);
    }

    private void EndCuckooClockSound()
    {
        if (!cuckooclockOpenPlaying) return;
        cuckooclockOpenPlaying = false;
        SoundManager.instance.stopSound(Call, stopAll: true);
    }
}
