namespace Plinder;

/// <summary>
/// A knot of four eels. Two of them shoot out to the walls while the other two come home, and every three seconds they change
/// over. The heads bite; the knot and the bodies are solid, and carry the player.
/// </summary>
public sealed class CrossExpander : StandaloneEnemy
{
    /// <summary>Seconds of the level's time. All eels follow that one clock, whenever they were made or woken.</summary>
    private const float firstCall = 1, _alternateGap = 3;
    /// <summary>Seconds before a call in which those who will shoot out snap at the air.</summary>
    private const float warning = 0.5f;

    public required CrossExpanderArm[] arms;
    /// <summary>Holds the knot and the arms, in the middle of its cell.</summary>
    public required SceneObject knot;
    private int lastCall;
    private bool _availabilitySet;

    public static readonly Template[] Templates =
    [
        Make("eelVertFirst", Directions.Direction.UP, Directions.Direction.DOWN),
        Make("eelHoriFirst", Directions.Direction.LEFT, Directions.Direction.RIGHT),
        Make("eelTopLeftFirst", Directions.Direction.UP, Directions.Direction.LEFT),
        Make("eelTopRightFirst", Directions.Direction.UP, Directions.Direction.RIGHT),
        Make("eelBtmLeftFirst", Directions.Direction.DOWN, Directions.Direction.LEFT),
        Make("eelBtmRightFirst", Directions.Direction.DOWN, Directions.Direction.RIGHT),
    ];

    private static Template Make(string key, params Directions.Direction[] groupA) => new(key, o =>
    {
        var knot = new SceneObject("knot").At(TileMap.CellMiddle).Off();
        knot.Add(EelBodyPart.Make("eel.knot", EnemyParts.BodyOrder + 1));
        CrossExpanderArm[] arms =
        [
            .. Directions.VERTICAL_DIRECTIONS
                .Concat(Directions.HORIZONTAL_DIRECTIONS)
                .Select(way => CrossExpanderArm.AddTo(knot, Directions.GetVectorValue(way), groupA.Contains(way))),
        ];
        o.Add(knot)
            .Add(NewEnemyBase.Untouchable())
            .AppearsInPuff(y: TileMap.CellMiddle.Y, large: true)
            .Add(new CrossExpander { knot = knot, arms = arms });
        o.Child("puff")!.At(TileMap.CellMiddle);
    });

    private int CallNumber => CallAt(Clock.Game);

    private static int CallAt(float time) => (int)MathF.Floor((time - firstCall) / _alternateGap);

    protected override void Enabled() => lastCall = CallNumber;

    protected override void LiveStep()
    {
        if (!_availabilitySet) setArmAvailability();
        if (CallNumber != lastCall)
        {
            lastCall = CallNumber;
            triggerArms(lastCall % 2 == 0);
        }
        int next = CallAt(Clock.Game + warning);
        foreach (var arm in arms)
        {
            arm.gapes = next != lastCall && arm.groupA == (next % 2 == 0);
            arm.Move();
        }
    }

    /// <summary>Unseen, it neither bites nor stands in the way.</summary>
    protected override void ShowBody(bool visible) => knot.Active = visible;

    private void setArmAvailability()
    {
        _availabilitySet = true;
        foreach (var arm in arms) arm.Object.Active = arm.expandAvail();
    }

    private void triggerArms(bool outA)
    {
        foreach (var arm in arms)
            if (arm.Object.Active) arm.triggerMove(outA);
        SoundManager.instance.playSoundInRange(outA ? "eel_a" : "eel_b", Position);
    }

    public override bool IsOpenTo(Attack attack) => false;
}
