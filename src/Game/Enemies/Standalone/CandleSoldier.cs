namespace Plinder;

/// <summary>
/// A soldier who marches under a candle. It burns and goes out by turns, and only while it is out can he be stomped.
/// </summary>
public sealed class CandleSoldier : StandaloneEnemy
{
    /// <summary>Seconds: each phase of the candle, how long its heat lags behind, and one stride.</summary>
    private const float phaseTime = 3, heatLag = 0.4f, strideTime = 0.2666f;
    private const float strideLength = 16, frontDistance = 9, rayLength = 20;
    /// <summary>He looks for walls 8 and 24 above his feet: in front of his body, and in front of his candle.</summary>
    private static readonly Vector2 lowRay = new(0, -8), highRay = new(0, 8);
    /// <summary>A flame that is drawn with so many frames cools and heats by them too.</summary>
    private const int coolFrame = 14, hotFrame = 28;

    /// <summary>Whether he begins with the candle lit.</summary>
    public bool candleOn = true;
    /// <summary>He stands in a basket and does not march.</summary>
    public bool inBalloon;
    public bool candleBurning;
    /// <summary>Its object's tag says whether it hurts.</summary>
    public required AnimatedElement candle;

    private readonly Look[] candleFlamesSprites = Look.All("candle.flame.burn");
    private readonly Look[] candleBurstSprites = Look.All("candle.flame.burst");
    private readonly Look[] candleOutSprites = Look.All("candle.flame.out");
    private bool canMove = true, begun;
    private float strideFrom, strideAge = strideTime;

    public bool goingRight => Facing > 0;

    public static readonly Template Template = new("candleSoldier", o => Build(o, new() { candle = Wick() }));

    public static readonly Template Unlit = new("candleSoldierOff", o => Build(o, new() { candle = Wick(), candleOn = false }));

    /// <summary>The pilot of a <see cref="HotAirBalloon"/>, which tells him when to appear.</summary>
    public static SceneObject Pilot()
    {
        var pilot = new SceneObject("soldier");
        Build(pilot, new() { candle = Wick(), candleOn = false, inBalloon = true });
        pilot.Get<AppearDisappear>()!.shouldPlayAppear = false;
        return pilot;
    }

    private static AnimatedElement Wick() => new("candle.flame.burn") { ignoreInitStart = true };

    private static void Build(SceneObject o, CandleSoldier soldier)
    {
        string body = soldier.inBalloon ? "candle.stand" : "candle.walk";
        var candle = new SceneObject("candle")
            .At(0, 4)
            .In(Layers.enemy)
            .Harmful()
            .Tagged(soldier.candleOn ? "Spike" : "Untagged")
            .Add(new BoxCollider(4, 8, 0, 5) { IsTrigger = true })
            .Add(new SpriteRenderer { Order = EnemyParts.ShotOrder })
            .Add(soldier.candle);
        soldier.deadSprite = new("candle.dead");
        o.LocalScale = new(-1, 1);
        o.In(Layers.enemy)
            .Add(new Body { Type = BodyType.Kinematic })
            .Add(new BoxCollider(13, 18, 0, -7))
            .Add(new SpriteRenderer(body, EnemyParts.BodyOrder))
            .Add(new AnimatedElement(body))
            .Add(new NewEnemyBase { passableEnemyTargets = [o, candle] })
            .AppearsInPuff(y: -5)
            .Add(candle)
            .Add(soldier);
    }

    protected override void Started()
    {
        begun = true;
        if (candleOn) CandleIdle();
        else CandleOut();
    }

    // ---- the candle

    public void CandleIdle()
    {
        if (Dead) return;
        candleBurning = true;
        candle.SwitchTo(candleFlamesSprites, candle.animationFPS, looping: true);
        After(phaseTime, CandleOut);
    }

    public void CandleOut()
    {
        if (!begun || Dead) return;
        CancelCalls();      // his balloon calls too, and one candle has one cycle
        candleBurning = false;
        candle.SwitchTo(candleOutSprites, candle.animationFPS);
        After(heatLag, CanKill);
        After(phaseTime, CandleBurst);
    }

    public void CandleBurst()
    {
        if (Dead) return;
        candle.SwitchTo(candleBurstSprites, candle.animationFPS, then: CandleIdle);
        After(heatLag, CantKill);
    }

    /// <summary>Tells of him, not of his victim: only while the candle is harmless can he be stomped.</summary>
    public void CanKill() => candle.Object.Tag = "Untagged";
    public void CantKill() => candle.Object.Tag = "Spike";

    // ---- the march

    protected override void LiveStep()
    {
        // In his puff he can't turn, so a stride would take him over the edge.
        if (inBalloon || !IsPresent || IsStopped) return;
        if (candle.currentFrame == coolFrame) CanKill();
        else if (candle.currentFrame == hotFrame) CantKill();

        bool blocked = WallAhead(lowRay, frontDistance) || WallAhead(highRay, frontDistance);
        if (blocked || !GroundBelow(Facing * frontDistance, rayLength)) switchDirection();
        if (Rests()) return;

        if (ae!.currentFrame is >= 4 and <= 7 or >= 11 and <= 16) canMove = true;       // the frames in which he stands
        else if (canMove) (canMove, strideFrom, strideAge) = (false, Position.X, 0);
        if (strideAge >= strideTime) return;
        strideAge = MathF.Min(strideAge + Clock.Step, strideTime);
        Position = Position with { X = strideFrom + Facing * strideLength * Ease.OutQuad(strideAge / strideTime) };
    }

    protected override void TurnRound()
    {
        strideAge = strideTime;
        base.TurnRound();
    }

    protected override void ShowBody(bool visible)
    {
        base.ShowBody(visible);
        candle.sr!.Visible = visible;
    }

    // ---- the player's touch

    public override bool IsStomp(Player player, Vector2 normal)
        => candle.Tag != "Spike" && !player.IsMuscleYolkBigState() && base.IsStomp(player, normal);

    public override void PlayerStomp() => BouncePlayer(stompFreeze: false);
}
