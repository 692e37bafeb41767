/*
 * Checks that StillLife tells what a deed has changed for good, and keeps quiet about what comes
 * back or is free to move. Each entry of deeds pairs a deed with the one line expected, or with
 * null for none. The test records a lamp, the player and the game, does the deed, and lets frames
 * run until all is back or time is up.
 */
using Plinder.Chunks;

namespace Plinder.Tests;

public class StillLifeTests
{
    /// <summary>Goes on and off by itself.</summary>
    private sealed class Blinker : Component
    {
        /// <summary>
        /// Visible in steps 0 to 19, hidden in 20 to 39, and so on by turns.
        /// </summary>
        protected override void PhysicsStep() => Get<Renderer>()!.Visible = Clock.Steps / 20 % 2 == 0;
    }

    /// <summary>A lamp whose bulb hangs on it, and what remains when somebody was there.</summary>
    private static readonly Dictionary<string, (Action<SceneObject, Scene> Deed, string? Told)> deeds = new()
    {
        ["looks at it"] = ((_, _) => { }, null),
        ["carries it off"] = ((lamp, _) => lamp.Position += new Vector2(40, 0), null),
        ["breaks it"] = ((lamp, _) => lamp.Destroy(), null),
        ["swings it"] = ((lamp, scene)
            => scene.Tweens.MoveLocalY(lamp.Child("bulb")!, 9, 0.2f).Loop(2, Loops.BackAndForth), null),
        ["unscrews the bulb"] = ((lamp, _) => lamp.Child("bulb")!.LocalPosition = new(0, -9),
            "bulb.LocalPosition was <0, -5> and stays <0, -9>"),
        ["puts it out"] = ((lamp, _) => lamp.Child("bulb")!.Get<Renderer>()!.Visible = false,
            "bulb, SpriteRenderer.Visible was True and stays False"),
        ["walks through it"] = ((lamp, _) => lamp.Layer = Layers.passableEnemy, "lamp.Layer was 10 and stays 11"),
        ["hangs on it"] = ((lamp, _) => lamp.Get<Body>()!.Mass = 9, "lamp, Body.Mass was 1 and stays 9"),
        ["eats a fruit"] = ((_, _) => Player.instance!.fruitsPickedUp++, null),
        ["can no longer die"] = ((_, _) => Player.instance!.invulnerable = true,
            "Player, Player.invulnerable was False and stays True"),
        ["turns the music down"] = ((_, scene) => scene.Mixer.Music.CutOff = 250, "the music.CutOff was 22000 and stays 250"),
        ["leaves a sound on"] = ((_, scene) => scene.Mixer.Effects[0].Play(Outside.Sounds.Effect("laser_loop")!, loop: true),
            "a loop was nothing and stays laser_loop"),
        ["locks the buttons"] = ((_, _) => Globals.ignoreRegularButtons = true,
            "Globals.ignoreRegularButtons was False and stays True"),
    };

    public static TheoryData<string> Deeds => [.. deeds.Keys];

    [Theory]
    [MemberData(nameof(Deeds))]
    public void Told_is_what_never_comes_back(string name)
    {
        var stage = new Stage("""
            #....#
            #.P..#
            ######
            """);
        var lamp = new SceneObject("lamp").In(Layers.enemy)
            .Add(new Body { Type = BodyType.Kinematic })
            .Add(new SceneObject("bulb").At(0, -5).Add(new SpriteRenderer("saw")))
            .Add(new SceneObject("warning light").Add(new SpriteRenderer("saw")).Add(new Blinker()));
        stage.Scene.Take(lamp);
        // Fifty steps pass before anything is recorded, so that what happens at the start of a
        // stage is not taken for a change.
        stage.Steps(50);
        var life = new StillLife();
        life.Add(lamp);
        life.Add(stage.Player.Object);
        life.AddGame(stage.Scene);
        stage.Steps(5);
        // Must come after some steps, or nothing would have moved yet, and before the deed, or the
        // deed itself would count as movement.
        life.LeaveOutWhatMoves();

        var (deed, told) = deeds[name];
        deed(lamp, stage.Scene);
        // Ends early once all is back, as with the swinging bulb, whose two loops return it. A
        // lasting change uses up all 300 frames.
        for (int frame = 0; frame < 300 && !life.IsBack(); frame++) stage.Scene.RunFrame();
        // SingleOrDefault throws if there are two changes or more, so a deed may leave no side
        // effect besides the line told.
        Assert.Equal(told, life.Changes.SingleOrDefault());
    }
}
