/*
 * Strikes every enemy with every kind of attack and compares the answers with the table, one test
 * case per name. Ready builds a room with a fresh enemy, Answer strikes it once and Outcome puts
 * its state into one of the table's words. Each attack gets a room of its own, so nothing done by
 * one can colour the next. The eight columns must stand in the order of the Attack values, since
 * cells are looked up by that number.
 */
namespace Plinder.Tests;

/// <summary>What each kind of attack does to each enemy.</summary>
public class AttackTests
{
    // A row is found by the enemy's key, else by the name of its class. "B of a" is what the enemy a sends out.
    // One without a row is reached by nothing.
    // dies: dead at once   flies: dead, and off along the blow   stops: held in place, alive   dazed: dizzy, alive
    // hit: answers in a way of its own, which its own test tells   -: not reached
    // Add a row to the block of its family, so that two who add at once write in different places.
    private const string Table = """
        #                                 Invincible Pet   Bite  FireFruit MuscleStop MuscleHit WeaponStop Weapon
        # standalone
        BigWoolyTrunky                    dies       dies  dies  dies      stops      flies     -          dies
        CandleSoldier                     dies       dies  dies  dies      stops      flies     -          dies
        Cupid                             dies       dies  dies  dies      stops      flies     -          dies
        FruitBat                          dies       dies  dies  dies      stops      flies     -          dies
        FruitMimic                        dies       dies  dies  dies      dies       flies     -          dies
        Ghost                             -          -     -     dies      stops      flies     -          dies
        GiantCrab                         -          -     -     -         stops      dazed     stops      dazed
        GiantCrabBullet of GiantCrab      hit        hit   hit   hit       hit        flies     -          hit
        HomingCloud                       dies       -     dies  dies      stops      flies     stops      dies
        HomingGhost of GhostPotLeft       -          -     -     dies      stops      flies     stops      dies
        HomingMissile of homingcannonUp   -          -     -     -         hit        -         hit        hit
        HornedJumper                      dies       dies  dies  dies      stops      flies     -          dies
        IceBlob                           dies       dies  dies  dies      -          flies     -          dies
        IceCharger                        -          -     -     -         stops      dazed     stops      dazed
        IceDropper                        dies       -     dies  dies      stops      flies     -          dies
        MushroomMan                       dies       -     dies  dies      stops      flies     -          dies
        ValentinesBlob                    dies       dies  dies  dies      stops      flies     -          dies
        WoolyTrunky                       dies       dies  dies  dies      stops      flies     -          dies
        Worm                              dies       dies  dies  dies      stops      flies     -          dies

        # classic walkers
        basic                             dies       dies  dies  dies      stops      flies     -          dies
        bomb                              hit        dies  dies  hit       stops      flies     -          dies
        meleegreen                        dies       dies  dies  dies      stops      flies     -          dies
        meleered                          dies       dies  dies  dies      stops      flies     -          dies
        rotatingblock                     -          -     -     -         -          -         -          -
        runner                            dies       dies  dies  dies      stops      flies     -          dies
        skullsoldier                      dies       dies  dies  dies      stops      flies     -          dies
        spring                            -          -     -     -         -          -         -          -
        tiny                              dies       dies  dies  dies      stops      flies     -          dies
        trunky                            dies       dies  dies  dies      stops      flies     -          dies
        walkerreg                         dies       dies  dies  dies      stops      flies     -          dies
        walkerspike                       dies       -     -     dies      stops      flies     -          dies
        zombie                            dies       hit   hit   dies      stops      flies     -          hit

        # classic fliers
        EnemyFlying                       dies       dies  dies  dies      stops      flies     -          dies
        Asteroid                          hit        hit   hit   hit       hit        hit       -          hit
        AsteroidSmall                     -          -     -     hit       -          -         -          hit
        beast                             dies       dies  dies  dies      stops      flies     -          dies
        chicken                           dies       dies  dies  dies      stops      flies     -          dies
        dinosaur                          hit        dies  dies  hit       stops      flies     -          dies

        # classic hoppers and blobs
        jumper                            dies       dies  dies  dies      stops      flies     -          dies
        MotherBlob                        dies       dies  dies  dies      stops      flies     -          dies
        shroom                            dies       dies  dies  dies      stops      flies     -          dies
        SmallBlob                         dies       dies  dies  dies      stops      flies     -          dies
        SmallMushroom                     dies       dies  dies  dies      stops      flies     -          dies

        # classic path walkers
        ABBlueBot                         dies       dies  dies  dies      stops      flies     -          dies
        ABRedBot                          dies       dies  dies  dies      stops      flies     -          dies
        HomingMud                         dies       dies  dies  dies      stops      flies     -          dies
        MetalTrunky                       dies       dies  dies  dies      stops      flies     -          dies
        TurtleSnail                       dies       dies  dies  dies      stops      flies     -          dies

        # classic plants and machines
        CuckooClock                       -          -     -     -         -          -         -          -
        ManholeMonster                    dies       dies  dies  dies      stops      flies     -          dies
        cactussmall                       dies       dies  dies  dies      stops      flies     -          dies
        cactusmed                         dies       -     -     dies      stops      flies     -          dies
        cactusbig                         dies       -     -     -         stops      flies     -          dies
        CactusTornado                     -          -     -     -         -          -         -          -
        PalmTree                          -          -     -     -         -          -         -          -
        SmallCloud                        dies       dies  dies  dies      stops      flies     -          dies
        WallPlant                         dies       dies  dies  dies      stops      flies     -          dies
        Windmill                          dies       dies  dies  dies      stops      flies     -          dies
        """;

    /// <summary>
    /// A blow to the left. Outcome calls an enemy flying when it moves left faster than 70, so the
    /// 80 here must stay above that limit.
    /// </summary>
    private static readonly Vector2 blow = new(-80, 16);

    /// <summary>
    /// Turns the table into cells by name. The last eight words of a line are the answers and all
    /// before them is the name, so GiantCrabBullet of GiantCrab keeps its spaces. Trimming also
    /// takes away blank lines, which makes line[0] possible, and a name given twice fails when the
    /// dictionary is built.
    /// </summary>
    private static readonly Dictionary<string, string[]> rows = Table
        .Split('\n', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries)
        .Where(line => line[0] != '#')
        .Select(line => line.Split(' ', StringSplitOptions.RemoveEmptyEntries))
        .ToDictionary(words => string.Join(' ', words[..^8]), words => words[^8..]);

    /// <summary>
    /// Cases come from the game's own enemy keys, so an enemy without a row is tested too. Things
    /// that are sent out have no key; their rows are added when the sender has one, as HomingGhost
    /// of GhostPotLeft is if GhostPotLeft is a key.
    /// </summary>
    public static TheoryData<string> Enemies =>
    [
        .. Plinder.Chunks.EnemyCell.Keys,
        .. rows.Keys.Where(name => name.Split(" of ") is [_, var maker] && Plinder.Chunks.EnemyCell.Keys.Contains(maker)),
    ];

    [Theory, MemberData(nameof(Enemies))]
    public void Each_attack_does_what_the_table_says(string name)
    {
        // This enemy is never struck and serves only to learn the class name.
        var sample = Ready(name).Target;
        string? species = sample.Get<StandaloneEnemy>()?.GetType().Name ?? sample.Get<EnemyBase>()?.GetType().Name;
        // The exact name wins over the class, so one key can differ from others of its class. With
        // neither row, eight dashes are expected, meaning that no attack may reach the enemy.
        var row = rows.GetValueOrDefault(name) ?? rows.GetValueOrDefault(species ?? "")
            ?? [.. Enum.GetValues<Attack>().Select(_ => "-")];

        // Where the table says hit, the outcome is not looked at: any strike that lands passes.
        // All other cells, dashes included, ask for the exact word.
        string[] answers = [.. Enum.GetValues<Attack>()
            .Select(attack => Answer(name, attack, inDetail: row[(int)attack] != "hit"))];
        // On a mismatch the message gives the whole row as observed, ready to compare with the
        // table. Cells expected as hit can only show hit or a dash there.
        Assert.True(answers.SequenceEqual(row), $"the row should be: {name} {string.Join(' ', answers)}");
    }

    /// <summary>A fresh enemy that has come out of its puff.</summary>
    private static (EnemyRoom Room, SceneObject Target) Ready(string name)
    {
        var words = name.Split(" of ");
        // The last word is the enemy to place: the sender in a name with of, otherwise the name
        // itself.
        var room = new EnemyRoom(words[^1]);
        var enemy = room.Enemy;
        // With no time for appearing, the half second run below is enough to bring the enemy out.
        // Asteroid keeps this time in its animBase and needs a line of its own.
        if (enemy.Get<AppearDisappear>() is { } puff) puff.appearTime = 0;
        if (enemy.Get<Asteroid>() is { } rock) rock.animBase.appearTime = 0;
        room.Run(0.5f);
        if (words.Length == 1) return (room, enemy);
        // Waits for the sender to act, looking every tenth of a second for up to 200 tries, or 20
        // seconds of game time. The match is on the class name, and only a StandaloneEnemy can be
        // found this way.
        for (int tries = 0; tries < 200; tries++, room.Run(0.1f))
            if (room.Scene.FindAll<StandaloneEnemy>().Find(one => one.GetType().Name == words[0]) is { } sent)
                return (room, sent.Object);
        // Fails loudly, so that a sender that never sends cannot pass for one that is not reached.
        throw new TimeoutException($"no {name} came");
    }

    private static string Answer(string name, Attack attack, bool inDetail)
    {
        var (room, target) = Ready(name);
        // The result is ignored on purpose of the table: IceBlob is not reached by MuscleStop, yet
        // flies from the MuscleHit that follows.
        if (attack == Attack.MuscleHit) target.Strike(Attack.MuscleStop);       // no blow comes without it
        // Strike tells whether the attack reached the target; if not, the state of the target is
        // not examined.
        if (!target.Strike(attack, blow)) return "-";
        // Read at once, before the room runs on, because movement and freezing may change in the
        // following half second.
        string answer = inDetail ? Outcome(target) : "hit";
        room.Run(0.5f);       // what follows meets no fault
        return answer;
    }

    /// <summary>
    /// Checks in order of weight: death first, then dizziness, then standing still. An enemy that
    /// is both dizzy and frozen therefore counts as dazed.
    /// </summary>
    private static string Outcome(SceneObject target)
    {
        var (companion, classic, body) = (target.Get<NewEnemyBase>(), target.Get<EnemyBase>(), target.Get<Body>());
        // Enemies come in two families, and the companion answers when there is one; without it
        // the target must have an EnemyBase. A dead enemy flies only if its body moves left faster
        // than 70 and is free along X. With the blow of -80 taken over in full it flies, while a
        // body held along X only dies.
        if (companion?.dead ?? classic!.dead)
            return body is { Velocity.X: < -70 } && !body.Freeze.HasFlag(Freeze.X) ? "flies" : "dies";
        if (companion?.isDizzy ?? classic!.IsDizzy()) return "dazed";
        // Only a body frozen in every way counts as stopped. No body, or a partly free one, gives
        // hit, which fails the case unless the row says so.
        return body?.Freeze == Freeze.All ? "stops" : "hit";
    }
}
