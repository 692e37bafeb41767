namespace Plinder;

/// <summary>
/// One head of a <see cref="CrossExpander"/>. It bites at home and on its way out; at the wall it holds on, harmless.
/// </summary>
public sealed class CrossExpanderArm : Component
{
    public enum EelState { reach, stuck, retract, idle }

    private const float _tileSize = TileMap.tileWidth, moveTime = 0.8f, longestReach = 320;
    /// <summary>From the middle of the knot to where the room of an arm begins.</summary>
    private const float lookStart = 2 * _tileSize;
    /// <summary>A wall nearer than this leaves no room for an arm, and a head so near its wall has stopped biting.</summary>
    private const float atWall = 4;

    /// <summary>It goes out at the first call, and at every second one after that.</summary>
    public bool groupA;
    /// <summary>It is about to shoot out.</summary>
    public bool gapes;
    public Vector2 dir;
    public uint detectionMask = Layers.Mask(Layers.scenery);
    public EelState _state { get; private set; } = EelState.idle;
    /// <summary>How far it is from home.</summary>
    public float _curLength { get; private set; }

    /// <summary>In the order of the states.</summary>
    private readonly FrameAnimation[] animations =
    [
        FrameAnimation.Of("eel.reach"),
        FrameAnimation.Of("eel.stuck"),
        FrameAnimation.Of("eel.retract"),
        FrameAnimation.Of("eel.idle"),
    ];

    private readonly FrameAnimation gaping = FrameAnimation.Of("eel.gape");

    private readonly List<SceneObject> _armTiles = [];
    private readonly List<Hit> hits = [];
    private readonly SpriteRenderer _sr = new("eel.idle", EnemyParts.BodyOrder);
    private readonly BoxCollider box = new(12, 12) { IsTrigger = true };
    private float fullLength, startLength, moved;

    private bool _expanded => _state is EelState.reach or EelState.stuck;

    /// <summary>Builds a head beside the knot.</summary>
    public static CrossExpanderArm AddTo(SceneObject knot, Vector2 way, bool groupA)
    {
        var arm = new CrossExpanderArm { dir = way, groupA = groupA };
        arm._sr.FlipY = way.X < 0;      // never on its back
        knot.Add(new SceneObject("eel head") { LocalAngle = Steering.degrees(way) }
            .At(way * _tileSize)
            .In(Layers.melee)
            .Harmful()
            .Add(arm.box)
            .Add(new IgnoreSquashedDeath())
            .Add(arm._sr)
            .Add(arm));
        return arm;
    }

    /// <summary>Measures its way; false when a wall leaves it none.</summary>
    public bool expandAvail()
    {
        if (RoomAhead() is { } room) return room >= atWall;
        Scene.Log.Line("expand avail fail!!!");
        return true;
    }

    /// <summary>Below zero with a wall right beside the knot. The bodies of eels don't count: they come and go.</summary>
    private float? RoomAhead()
    {
        float? nearest = null;
        int count = Scene.Physics.RayAll(Object.Parent!.Position, dir, lookStart + longestReach, hits, detectionMask);
        for (int i = 0; i < count; i++)
            if (hits[i].Object!.Get<EelBodyPart>() == null)
                nearest = MathF.Min(hits[i].Distance - lookStart, nearest ?? longestReach);
        return nearest;
    }

    public void triggerMove(bool outA)
    {
        if (groupA != outA) contract();
        else if (!_expanded) expand();
    }

    public void positionHeadStart(bool outA) => triggerMove(outA);

    private void contract() => updateState(EelState.retract);
    private void contractComplete() => updateState(EelState.idle);
    private void expandComplete() => updateState(EelState.stuck);

    private void expand()
    {
        if (RoomAhead() is { } room) fullLength = room + _tileSize;
        else Scene.Log.Line("BUG :: cross expander arm cannot raycast to a physical object?");
        setUpBodyTiles();
        updateState(EelState.reach);
    }

    /// <summary>Lays as many cells as its way needs. They lie still, and are switched on behind the head.</summary>
    private void setUpBodyTiles()
    {
        for (int i = _armTiles.Count; i * _tileSize < fullLength; i++)
        {
            var tile = EelBodyPart.Make(i % 2 == 0 ? "eel.body" : "eel.body.finned", EnemyParts.BodyOrder - 1).Off();
            tile.LocalAngle = Object.LocalAngle;
            tile.Get<SpriteRenderer>()!.FlipY = _sr.FlipY;
            Object.Parent!.Add(tile.At(dir * _tileSize * (i + 0.5f)));
            _armTiles.Add(tile);
        }
    }

    private void updateState(EelState newState)
    {
        _state = newState;
        startLength = _curLength;
        moved = 0;
        FitCollider();
        animations[(int)newState].Restart(_sr);
    }

    /// <summary>At its wall it is solid, but never round the player.</summary>
    private void FitCollider()
    {
        bool solid = _state == EelState.stuck && !EelBodyPart.IsPlayerIn(Position);
        if (box.IsTrigger == solid) box.IsTrigger = !solid;
        // As a trigger it must not pass for a wall, which the player tells by that tag.
        Object.Tag = _state switch
        {
            EelState.reach or EelState.idle => "Spike",
            _ => solid ? "Default" : "Untagged",
        };
    }

    /// <summary>One physics step. The knot calls it, since the arm moves on while it is hidden.</summary>
    public void Move()
    {
        if (!Object.Active) return;
        (gapes && _state == EelState.idle ? gaping : animations[(int)_state]).UpdateAnimation(_sr);
        if (_state == EelState.stuck) FitCollider();
        if (_state is EelState.stuck or EelState.idle) return;

        moved = MathF.Min(moved + Clock.Step / moveTime, 1);
        float goal = _expanded ? fullLength : 0;
        _curLength = moved < 1 ? float.Lerp(startLength, goal, Ease.InSine(moved)) : goal;
        Object.LocalPosition = dir * (_tileSize + _curLength);
        if (_expanded && fullLength > 0 && fullLength - _curLength <= atWall) Object.Tag = "Untagged";
        bodyTileManager();
        if (moved < 1) return;
        if (_expanded) expandComplete();
        else contractComplete();
    }

    private void bodyTileManager()
    {
        float covered = _curLength + (_expanded ? _tileSize / 2 : 0);
        for (int i = 0; i < _armTiles.Count; i++) _armTiles[i].Active = i * _tileSize < covered;
    }
}
