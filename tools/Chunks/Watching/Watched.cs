using Vector2 = System.Numerics.Vector2;

namespace Plinder.Chunks;

/// <summary>One thing that moves, and for how long it does what no player should see.</summary>
sealed class Watched
{
    const int Second = 50;          // physics steps
    /// <summary>What it does for less than a round is a stumble.</summary>
    const int Round = 4 * Second;
    /// <summary>An enemy that has walked and then rests for longer does not go on.</summary>
    const int LongestRest = 12 * Second;
    /// <summary>Until then, its puff may hide it.</summary>
    const int Entrance = 2 * Second;
    const int StepsBetweenLooks = 10;
    const float Unmoved = 0.1f, Twitch = 8, Walk = 8;
    /// <summary>So deep a body may reach into its neighbours.</summary>
    const float Touch = 4;
    /// <summary>From the middle of a walker to what it walks on; the thick side of a cloud is further.</summary>
    const float Legs = 20;

    enum Habit { Turns, Trembles, Begins, Sinks, Merges, Hovers, Leaves, Jams }

    /// <summary>In words, and in how many steps of a round it is too much.</summary>
    static readonly (string Does, int Most)[] habits =
    [
        ("turns more than twice a second", 2 * Round / Second),
        ("trembles", 8 * Round / Second),
        ("begins inside something solid", 0),
        ("sits in something solid", Round / 3),
        ("stands in another enemy", Round / 3),
        ("walks on air", Round / 6),
        ("is outside its piece", Round / 2),
        ("does not go on", 0),
    ];

    /// <summary>What is meant to be so.</summary>
    static readonly (string Name, Habit Does)[] meant =
    [
        ("chicken", Habit.Merges), ("chick", Habit.Merges),  // a brood crowds its floor
        ("ghostL", Habit.Leaves), ("ghostR", Habit.Leaves),  // go out through one wall and come in through the other
        ("Fly", Habit.Leaves),                               // flies off
        ("ABRedBot", Habit.Hovers), ("ABBlueBot", Habit.Hovers),     // fly
        ("HomingCloud", Habit.Trembles),                     // quivers with anger
        ("valentinesCupid", Habit.Turns),                    // faces whom it aims at
        ("runner", Habit.Turns),                             // runs up and down before the fence that he stands behind
        ("piggy", Habit.Turns), ("iceDropper", Habit.Turns), // pace also where they have little room
        ("totemBoomeranger", Habit.Jams),                    // stands while it throws
        ("trunky", Habit.Jams),                              // stands while it blows
        ("balloon", Habit.Jams),                             // waits for a passenger
        ("balloonWithSoldier", Habit.Jams),                  // the same
        ("HomingMud", Habit.Jams),                           // lurks until he touches its mud
        ("SmallMushroom", Habit.Jams),                       // hops only when he jumps
        ("ABRedBot", Habit.Jams), ("ABBlueBot", Habit.Jams), // his jumps switch them off and on
        ("GiantCrab", Habit.Jams),                           // ducks for as long as he bounces on it
    ];

    static readonly uint enemies = Layers.Mask(Layers.enemy, Layers.passableEnemy, Layers.walkableEnemy);
    static readonly List<Collider> near = [];

    readonly SceneObject thing;
    readonly string name;
    readonly bool isEnemy, isAlone;
    readonly PieceRig rig;
    readonly int born;
    readonly Vector2 first;
    readonly SpriteRenderer? picture;
    readonly List<Collider> solid;
    readonly int[] steps = new int[habits.Length];
    readonly (string Where, int From, int Rounds)[] found = new (string, int, int)[habits.Length];
    Vector2 last, way, turnedAt;
    int facing, jumpsLeft, lived, lastMoved;
    bool hasWalked, hasBegun;

    /// <param name="step">When it was found.</param>
    /// <param name="isAlone">Nobody climbs its piece.</param>
    public Watched(SceneObject thing, PieceRig rig, int step, bool isAlone)
    {
        (this.thing, this.rig, born, this.isAlone) = (thing, rig, step, isAlone);
        name = thing.Name.Replace("(Clone)", "");
        isEnemy = thing.Get<IChunkEnemy>() != null;
        picture = thing.Get<SpriteRenderer>();
        solid = thing.GetAll<Collider>(alsoInactive: true).FindAll(part => !part.IsTrigger && part.Body == thing.Get<Body>());
        first = last = turnedAt = thing.Position;
        facing = Facing;
    }

    int Facing => thing.LocalScale.X < 0 != picture is { FlipX: true } ? -1 : 1;
    bool IsThere => thing.Exists() && thing.ActiveInTree
        && thing.Get<EnemyBase>() is not { dead: true } && thing.Get<NewEnemyBase>() is not { dead: true };

    /// <summary>What it did for too long.</summary>
    public IEnumerable<Oddity> Oddities =>
        from habit in Enum.GetValues<Habit>()
        let oddity = found[(int)habit]
        where oddity.Rounds > 0 && !meant.Contains((name, habit))
        select new Oddity($"{name} {habits[(int)habit].Does}",
            $"at {oddity.Where} from second {oddity.From / Second} on, for {oddity.Rounds * Round / Second} s");

    /// <summary>After each physics step.</summary>
    public void Step()
    {
        if (!IsThere) return;
        lived++;
        var move = thing.Position - last;
        last = thing.Position;
        if (MathF.Abs(last.X - first.X) > Walk) hasWalked = true;
        if (move.Length() > Unmoved) lastMoved = lived;
        if (Facing != facing) Count(Habit.Turns);
        facing = Facing;
        // Some answer each of his jumps by a turn.
        if (rig.Player.jumpAllowance < jumpsLeft) Count(Habit.Turns, -1);
        jumpsLeft = rig.Player.jumpAllowance;
        if (Twitches(move.X, last.X, ref way.X, ref turnedAt.X) | Twitches(move.Y, last.Y, ref way.Y, ref turnedAt.Y))
            Count(Habit.Trembles);
        if (isEnemy && !hasBegun) LookAtPlace();
        if (lived > Entrance && lived % StepsBetweenLooks == 0) LookRound();
        if (lived % Round == 0) EndRound();
    }

    void Count(Habit habit, int steps = 1) => this.steps[(int)habit] += steps;

    /// <summary>Whether the enemy turns back after a few units.</summary>
    static bool Twitches(float move, float place, ref float way, ref float turnedAt)
    {
        if (MathF.Abs(move) < Unmoved || MathF.Sign(move) == way) return false;
        bool twitches = MathF.Abs(place - turnedAt) < Twitch;
        (way, turnedAt) = (MathF.Sign(move), place);
        return twitches;
    }

    /// <summary>The lower left and the upper right corner of what can be touched of it; null while nothing can.</summary>
    (Vector2 Min, Vector2 Max)? Body => solid.FindAll(part => part.Live) is not [_, ..] body ? null
        : (new(body.Min(part => part.Min.X), body.Min(part => part.Min.Y)),
            new(body.Max(part => part.Max.X), body.Max(part => part.Max.Y)));

    /// <summary>Whether it shares this box with rock.</summary>
    bool IsInRock(Vector2 middle, Vector2 size)
    {
        rig.Scene.Physics.Box(middle, size, near, rig.Scene.Physics.Met(thing.Layer) & ~enemies);
        return near.Exists(other => other is { IsTrigger: false, OneWay: false } && other.Object.Root.Get<Player>() == null
            && !IsPart(other.Object, thing));
    }

    /// <summary>As soon as it has a body.</summary>
    void LookAtPlace()
    {
        if (Body is not var (min, max)) return;
        hasBegun = true;
        if (IsInRock((min + max) / 2, max - min - new Vector2(2 * Touch))) Count(Habit.Begins);
    }

    void LookRound()
    {
        var middle = last;
        if (Body is var (min, max))
        {
            middle = (min + max) / 2;
            if (IsInRock(middle, new Vector2(2))) Count(Habit.Sinks, StepsBetweenLooks);
            // Those that hunt him may crowd round him.
            if (isEnemy && isAlone && rig.Scene.Physics.Box(middle, new Vector2(2), near, enemies) > 0
                && near.Exists(other => !other.IsTrigger && !IsPart(other.Object, thing)))
                Count(Habit.Merges, StepsBetweenLooks);
        }
        var (column, row) = rig.CellAt(middle);
        if (thing.Get<WalkerOnPath>() != null && rig.Scene.Physics.Circle(middle, Legs, near, Layers.Ground) == 0)
            Count(Habit.Hovers, StepsBetweenLooks);
        // Up and down, enemies may hunt him, or leap when he does.
        if (column is < 0 or >= Draft.Width || isEnemy && isAlone && (row < -1 || row > rig.Piece.height))
            Count(Habit.Leaves, StepsBetweenLooks);
    }

    void EndRound()
    {
        if (isEnemy && hasWalked && lived - lastMoved > LongestRest) Count(Habit.Jams);
        for (int i = 0; i < habits.Length; i++)
            if (steps[i] > habits[i].Most && found[i].Rounds++ == 0)
                (found[i].Where, found[i].From) = (rig.Tell(last), born + lived - Round);
        Array.Clear(steps);
    }

    static bool IsPart(SceneObject? item, SceneObject whole) => item != null && (item == whole || IsPart(item.Parent, whole));
}
