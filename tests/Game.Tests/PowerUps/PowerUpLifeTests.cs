/*
 * Takes the kinds of power-up through their whole life and checks that the player ends up as he
 * was. The first tests start one kind, or many at once, and end them by death, by time or by
 * RemoveAllPowerups; AssertPlain then looks for leftovers. The last test sends pairs of kinds
 * through Play, where a Giver hands them out while random taps steer him round a Playground full
 * of things that hold him. Play must stop the Giver before it clears up, since new gifts would
 * spoil the check.
 */
using static Plinder.Player;
using static Plinder.Tests.PowerUpStage;

namespace Plinder.Tests;

/// <summary>All kinds, alone and together, from their start to their end.</summary>
public class PowerUpLifeTests
{
    public static TheoryData<Power> All => [.. Kinds];

    [Theory]
    [MemberData(nameof(All))]
    public void It_lasts_for_its_deaths_and_leaves_him_as_he_was(Power kind)
    {
        string name = kind.ToString();
        bool lasting = name.EndsWith("_dd");
        // One with hearts takes the place of its plain twin, and is not replaced by it.
        Power[] twin = lasting ? [Enum.Parse<Power>(name[..^3])] : [];
        // For pet_ice_dd this gives pet_ice, pet_ice_dd and pet_ice again, and the number of
        // deaths below shows which one won. A plain kind is given once. Enum.Parse throws when a
        // _dd name has no plain twin, so the names must stay in pairs.
        var stage = With([.. twin, kind, .. twin]);
        stage.Seconds(1);
        // The hook with hearts survives one death, the others with hearts two, and a plain kind
        // none. A kind with another number of lives needs its own case here.
        for (int deaths = kind == Power.grappling_hook_dd ? 2 : lasting ? 3 : 1; deaths > 0; deaths--)
        {
            Assert.True(stage.Player.IsAnyPowerupActive());
            stage.DieAndPay();
        }
        stage.AssertPlain();
    }

    /// <summary>Without the flight, which ends at a flag.</summary>
    public static TheoryData<Power> Mortal
        => [.. Kinds.Where(kind => kind != Power.ironsuit && !kind.ToString().EndsWith("_dd"))];

    [Theory]
    [MemberData(nameof(Mortal))]
    public void Its_words_tell_whether_only_a_death_ends_it(Power kind)
    {
        var stage = With(kind);
        // Runs one second longer than MAGNET_TIME and hits his shield each second, so that what
        // time or hits can end is over. Whatever is still active then should be ended only by a
        // death.
        for (int second = 0; second <= MAGNET_TIME; second++)
        {
            stage.Player.HitShield();
            stage.Seconds(1);
        }
        var words = new PowerUpWords();
        stage.Scene.Take(new SceneObject("plate").Add(words));
        // Looks up the selection type from the power. First throws if no type leads to this kind.
        words.Tell(Enum.GetValues<FruitMachineWheelItem.SelectionType>().First(type => EmptySlot.PowerOf(type) == kind));
        var said = words.Object.GetInChildren<Label>()!.Text;
        // Checked both ways: the sentence about the end must be there if the kind is still active,
        // and must be missing if it is not.
        Assert.True(
            stage.Player.IsAnyPowerupActive() == said.Contains(Texts.Get("power.ends")), $"\"{said}\": see {nameof(PowerUpWords)}");
    }

    [Fact]
    public void At_the_trophy_all_that_he_wears_goes()
    {
        // The flight and the pets are left out, save for one pet with hearts, and all the rest are
        // worn together.
        var stage = With(
            [.. Kinds.Where(kind => kind != Power.ironsuit && !kind.ToString().Contains("pet")), Power.cloud_pet_dd]);
        stage.JumpTwice();
        stage.Steps(10);
        stage.Player.RemoveAllPowerups(playerDied: false);
        stage.Seconds(1);
        stage.AssertPlain();
    }

    /// <summary>Hands him two kinds again and again, at any moment at which the slot would.</summary>
    private sealed class Giver(Power[] kinds, Vector2 start) : Component
    {
        protected override void FrameStep()
        {
            var player = instance!;
            bool flies = player.IsPowerupActive(Power.ironsuit);
            // The stage has no flag, so the flight is ended by hand once he is more than 2 above
            // its start. He is put back first. As flies was read before, nothing new is given in
            // this same frame.
            if (flies && player.Position.Y > player.ironSuitStart.Y + 2)
            {
                player.Position = start;
                player.EndIronsuitPowerup();
            }
            // The upper bound is exclusive, so a gift comes in one frame of 30 on average while he
            // is held and in one of 120 otherwise. More gifts during a hold make the risky overlap
            // more frequent.
            if (flies || player.dying || !Clock.Runs || Chance.Range(0, player.IsHeld ? 30 : 120) > 0) return;
            player.triggerPowerUp(kinds[Chance.Range(0, kinds.Length)]);
        }
    }

    private static Stage Playground()
    {
        var stage = new Stage("""
            ##############
            #C...........#
            #..SS....f...#
            #............#
            #====........#
            #..f.......A.#
            #............#
            #B...4.......#
            #.........2..#
            #............#
            #..P..M..S..t#
            ##############
            """,
            ('S', TrackStage.Plain("sticky_block")),
            ('2', TrackStage.Plain("trap_yolk_cannon_2")),
            ('4', TrackStage.Plain("trap_yolk_cannon_4")),
            ('M', TrackStage.Plain("wall_flower_evil_up")),
            ('f', TrackStage.Plain("fruit0")),
            ('t', TrackStage.Plain("generic")),
            ('C', TrackStage.Along("cable", (6, 5), (8, 5), (8, 7), (6, 7), (6, 5))),
            ('A', TrackStage.Plain("pipe_left")),
            ('B', TrackStage.Plain("pipe_up")));
        // Each pipe becomes the far end of the other, so the order in which the scene lists them
        // does not matter. The map must keep two pipes for this.
        var ends = stage.Scene.FindAll<Pipe>().Select(pipe => pipe.onConnectionComponent!).ToArray();
        (ends[0].other, ends[1].other) = (ends[1], ends[0]);
        return stage;
    }

    /// <returns>How often he was held.</returns>
    public static int Play(Power one, Power other, int frames)
    {
        var stage = Playground();
        stage.PressFrames = 15;
        var giver = stage.Scene.Take(new SceneObject("giver").Add(new Giver([one, other], stage.Player.Position)));
        // Kinds 3 and 7 give the seed 307. Pairs keep seeds of their own as long as the values
        // stay below 100.
        int holds = stage.TapAtRandom(seed: (int)one * 100 + (int)other, frames);

        // The order matters: no more gifts, then wait until he lives, free him, and only then take
        // the power-ups. The pets are destroyed separately before the check, which accepts none.
        giver.Active = false;
        stage.StepsUntil(stage.Player.IsAlive);
        stage.Player.BreakHold();
        stage.Player.RemoveAllPowerups(playerDied: false);
        foreach (var pet in stage.Scene.FindAll<Component>().Where(thing => thing is Pet or PowerUpPet)) pet.Object.Destroy();
        stage.Seconds(2.1f);
        stage.AssertPlain();
        return holds;
    }

    [Fact]
    public void Among_holders_deaths_and_pauses_no_pair_locks_or_hides_him()
    {
        Power[] carriers = [Power.ironsuit, Power.invincible_bubble, Power.grappling_hook_dd];
        // Kind 4 is paired with carrier 4 % 3 = 1, the bubble. The lower bound of 50 holds makes
        // the test fail if the random play hardly ever gets him held, as it would then prove
        // little.
        Assert.InRange(Kinds.Sum(kind => Play(kind, carriers[(int)kind % carriers.Length], frames: 1200)), 50, int.MaxValue);
    }
}
