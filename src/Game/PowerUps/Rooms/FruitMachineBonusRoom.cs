namespace Plinder;

/// <summary>
/// The diner with the fruit machine, beside three checkpoints of the days that have it. It knows whether he is in.
/// </summary>
public sealed class FruitMachineBonusRoom : BonusRoomBase
{
    /// <summary>Where its chunk has to put it; it rises from there.</summary>
    public const float PlacedAboveFloor = -floor - raised;
    private const float height = 208, raised = 16, machineY = -24, floor = machineY + FruitMachine.Floor;

    public static readonly List<int> CHECKPOINT_INDEXES = [3, 8, 14];

    public bool playerInRoom;
    /// <summary>A pull is running.</summary>
    public bool treadmillActive;

    private FruitMachine _machine = null!;
    /// <summary>The player is on his way out, and counts as gone when he is in the shaft.</summary>
    private bool _safeDistanceCheck;

    public static readonly Template Template = new("fruit machine room", o => o
        .In(Layers.IgnoreRaycast)
        .Add(new BoxCollider(8, 64, -8, floor + 32) { IsTrigger = true })
        .Add(Hall("diner", height, new FruitMachineDoor()).At(0, floor))
        .Add(new FruitMachineBonusRoom()));

    public static bool IsIndexCorrect(int index) => CHECKPOINT_INDEXES.Contains(index);

    public override void Init(TileMap _tileMap) { }

    protected override void Created()
    {
        Object.LocalPosition += new Vector2(0, raised);
        _machine = FruitMachine.Template.Copy(Object, new Vector2(Middle, machineY)).Get<FruitMachine>()!;
    }

    protected override void TriggerEntered(Collider other)
    {
        if (other.Object.Get<Player>() is not { } player) return;
        if (player.rb.Velocity.X < 0) Enter();
        else _safeDistanceCheck = true;
    }

    public void Enter()
    {
        if (!playerInRoom) _machine.init();
        playerInRoom = true;
        _safeDistanceCheck = false;
    }

    protected override void FrameStep()
    {
        if (Player.instance is not { } player) return;
        _safeDistanceCheck |= playerInRoom && !player.IsAlive();        // the dead leave without passing the door
        if (_safeDistanceCheck && player.Position.X > ShaftEdge) playerInRoom = _safeDistanceCheck = false;
    }
}
