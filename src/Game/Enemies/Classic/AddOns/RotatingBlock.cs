namespace Plinder;

/// <summary>
/// Makes a walker move by quarter turns: it rolls while the frames of a turn play, and then rests on the grid of cells with the
/// spikes of two faces out, by turns those at its sides and those above and below.
/// </summary>
public sealed class RotatingBlock : Component
{
    /// <summary>The frames of a quarter turn, and those of the rest after it.</summary>
    public sealed record Rotations(Look[] rotationSprites, Look[] idleSprites);

    private const float Cell = TileMap.tileWidth;
    /// <summary>It feels for wall and floor in the farthest cell that the next turn would cover.</summary>
    private const float LookAhead = 40, WallReach = 5, FloorReach = 10;
    private const int IdleFPS = 10;

    public required Rotations[] rotations;
    /// <summary>Seconds from the start of one turn to the start of the next.</summary>
    public float idleTime = 1;
    public required SceneObject horizontalSpikes, verticalSpikes;
    /// <summary>The next of the <see cref="rotations"/>.</summary>
    public int part;
    public bool horizontal = true;

    private EnemyWalking walking = null!;
    private EnemyAnimWalking anim = null!;
    private float idleClock;
    private bool hasTumbled;

    protected override void Started()
    {
        walking = Get<EnemyWalking>()!;
        anim = Get<EnemyAnimWalking>()!;
        ShowSpikes();
    }

    protected override void FrameStep()
    {
        if (idleClock > idleTime) BeginTurn();
        else if (anim.walking.IsFinished() && walking.state == EnemyBase.STATE.WALKING) EndTurn();
        else if (anim.playingAppear == EnemyAnimBase.EFFECT_STATE.FINISHED)
        {
            anim.nextState = EnemyBase.STATE.WALKING;
            idleClock += Clock.Delta;
        }
        if (anim.playingAppear == EnemyAnimBase.EFFECT_STATE.DISAPPEARING_VISIBLE) Get<TemporaryChangeLayer>()!.SwapLayer();
        ShowSpikes();
    }

    private void BeginTurn()
    {
        idleClock = 0;
        anim.SwapWalkSprites(rotations[part].rotationSprites, anim.walkingFPS, loop: false);
        walking.state = EnemyBase.STATE.WALKING;
        anim.SwapIdleSprites(rotations[part].idleSprites, IdleFPS);
        anim.nextState = EnemyBase.STATE.IDLE;
        part = (part + 1) % rotations.Length;
        if (!hasTumbled) TurnBackIfBlocked();      // it may have been placed with its face to a drop
        hasTumbled = true;
        SoundManager.instance.playSoundInRange("block_face", Position);
    }

    private void EndTurn()
    {
        horizontal = !horizontal;
        walking.RigidBody.Velocity = default;
        Position = Position with { X = MathF.Round(Position.X / Cell) * Cell };
        TurnBackIfBlocked();
        walking.state = EnemyBase.STATE.IDLE;
    }

    private void TurnBackIfBlocked()
    {
        var ahead = new Vector2(Object.LocalScale.X >= 0 ? 1 : -1, 0);
        var from = Position + ahead * LookAhead;
        bool wall = Scene.Physics.Ray(from, ahead, WallReach, Layers.Mask(Layers.scenery)).Any;
        if (wall || !Scene.Physics.Ray(from, -Vector2.UnitY, FloorReach, Layers.Ground).Any) walking.changeDirection();
    }

    /// <summary>The spikes are in while the block rolls, and while it is not to be seen.</summary>
    private void ShowSpikes()
    {
        bool armed = walking.state == EnemyBase.STATE.IDLE && anim.IsVisible;
        horizontalSpikes.Active = armed && horizontal;
        verticalSpikes.Active = armed && !horizontal;
    }
}
