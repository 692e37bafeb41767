namespace Plinder;

/// <summary>
/// A fruit with teeth, of the kind that grows in its chunk. It rides its path, and lies in wait at each corner.
/// </summary>
public sealed class FruitMimic : StandaloneEnemy
{
    private const int pauseSteps = 360;
    /// <summary>Seconds of its way that it skips after a pause, to get clear of the corner.</summary>
    private const float headStart = 0.05f;
    private const float atCorner = 1;

    public bool DoesStopOnPathPoints = true;
    /// <summary>Shows it, and bobs.</summary>
    public required SceneObject sprite;
    /// <summary>In the order of <see cref="FruitBase.Kinds"/>.</summary>
    public int type;
    /// <summary>Steps that are left of its pause.</summary>
    public int godelay;

    private Fruit? fruit;
    private OnPath op = null!;
    /// <summary>The corner that lay ahead in the last step, and the one at which it has last waited.</summary>
    private Vector2? cornerAhead, lastStop;

    public static readonly Template[] Templates = [Make("fruitMimic", stops: true), Make("fruitMimicNoStop", stops: false)];

    private static Template Make(string key, bool stops) => new(key, o =>
    {
        var middle = Hovering.At(FruitBase.Middle, time: 0) with { Y = FruitBase.Middle.Y };
        var picture = new SpriteRenderer("mimic.strawberry", EnemyParts.BodyOrder);
        var frames = new AnimatedElement("mimic.strawberry") { ignoreInitStart = true };
        var sprite = new SceneObject("sprite").At(middle).Add(picture).Add(frames);
        o.In(Layers.enemy)
            .Add(new Body { Type = BodyType.Kinematic })
            .Add(new BoxCollider(10, 10, middle.X, middle.Y))
            .Add(new OnPath())
            .Add(new NewEnemyBase { passableEnemyTargets = [o] })
            .AppearsInPuff(y: middle.Y)
            .Add(sprite)
            .Add(new FruitMimic { DoesStopOnPathPoints = stops, sprite = sprite, sr = picture, ae = frames });
        o.Child("puff")!.At(middle);
        o.Get<AppearDisappear>()!.shouldPlayAppear = false;     // no fruit comes in a puff
    });

    protected override void Started()
    {
        op = Get<OnPath>()!;
        Disguise((int)Fruit.GetRandomType());
        FindFruit();
    }

    private void FindFruit()
    {
        fruit = neb.chunk?.Object.GetInChildren<Fruit>(alsoInactive: true);
        if (fruit != null) Disguise(fruit.fruitID);
    }

    private void Disguise(int kind)
    {
        type = kind;
        var pictures = FrameAnimation.Of("mimic." + FruitBase.Kinds[kind]);
        ae!.init(pictures.sprites, pictures.framesPerSecond, looping: true);
    }

    protected override void LiveStep()
    {
        // The path's clock has run on through the pause.
        if (godelay > 0 && --godelay == 0) op.path?.addToStartTime(pauseSteps * Clock.Step - headStart);
        if (godelay == 0 && OnPath.PlaceOf(Object) is { } place) Ride(op.path!, place);
        sprite.LocalPosition = Hovering.At(FruitBase.Middle, Clock.Game);
    }

    private void Ride(HalvernPath path, Vector2 place)
    {
        var off = Vector2.Abs(place - cornerAhead ?? new Vector2(float.MaxValue));
        if (DoesStopOnPathPoints && cornerAhead is { } corner && off is { X: <= atCorner, Y: <= atCorner })
        {
            place = corner;
            if (corner != lastStop)
            {
                godelay = pauseSteps;
                Print("stop");
            }
            lastStop = corner;
        }
        if (printing) Scene.Log.Line($"{cornerAhead} - {place}");
        Position = neb.originalPosition + place;
        if (path.segments.Count == 0) return;
        var segment = path.segments[path.currentSegmentIndex];
        cornerAhead = path.isReversed() ? segment.a : segment.b;
    }

    public void StartBob() => ae!.started = true;

    /// <summary>It is dead from the grip on, and only waits for the blow.</summary>
    public override void MuscleYolkStop()
    {
        base.MuscleYolkStop();
        neb.dead = true;
    }

    /// <summary>It gnashes on as it falls.</summary>
    public override void Die()
    {
        base.Die();
        ae!.On = true;
    }
}
