namespace Plinder.Tests;

/// <summary>The trial of everything that holds or throws the player.</summary>
public sealed partial class Stage
{
    /// <summary>Frames for which a holder may keep him from jumping, and the freed may stay without input.</summary>
    private const int LongestHold = 900, Aftermath = 30;

    /// <summary>How long a random press lasts on average.</summary>
    public int PressFrames { get; set; } = 4;

    private bool IsCarried
        => Player.IsHeld || Player.IsHalted || Player.inBubble || Player.usingGrapplingHook
            || Player.IsPowerupActive(Player.Power.ironsuit);

    /// <summary>
    /// Taps at random, and now and then kills him, pauses the game or sends the holders to sleep, mostly while he is held.
    /// Fails when he is held for good, is freed without his body or input, stands in a wall or leaves the stage.
    /// </summary>
    /// <param name="sleepers">What goes to sleep as with a chunk; whoever holds him should be among or below them.</param>
    /// <returns>How often he was taken hold of: assert that the trial met the thing at all.</returns>
    public int TapAtRandom(int seed, int frames, params SceneObject[] sleepers)
    {
        var luck = new Random(seed);
        Chance.Source = new Random(seed);
        var start = Player.Position;
        int holds = 0, heldFor = 0, freeFor = 0, wakeAt = -1, resumeAt = -1;
        for (int frame = 0; frame < frames || frame <= Math.Max(wakeAt, resumeAt); frame++)
        {
            if (luck.Next(25) == 0) Scene.Pointer.Press(new Vector2(0.5f, 0.3f));
            else if (luck.Next(PressFrames) == 0) Scene.Pointer.Release();

            if (frame == resumeAt) Pause(false);
            if (frame == wakeAt) Wake(true);
            if (frame < frames && Scene.Clock.Runs && luck.Next(Player.IsHeld ? 100 : 500) == 0)
                switch (luck.Next(3))
                {
                    case 0: Player.StartDeath(true); break;
                    case 1: Pause(true); resumeAt = frame + luck.Next(1, 120); break;
                    default: Wake(false); wakeAt = frame + luck.Next(1, 60); break;
                }

            Scene.RunFrame();
            if (Player.respawning) Player.Position = start;
            if (!Scene.Clock.Runs) continue;
            if (Player.IsHeld && heldFor == 0) holds++;
            (heldFor, freeFor) = IsCarried ? (heldFor + 1, 0) : (0, Player.IsAlive() ? freeFor + 1 : 0);
            if (Trouble(heldFor, freeFor) is { } trouble)
                Assert.Fail($"seed {seed}, frame {frame}, at {Player.Position}: {trouble}");
        }
        Scene.Pointer.Release();
        return holds;

        void Wake(bool awake)
        {
            foreach (var sleeper in sleepers) sleeper.Active = awake;
            // In a tower he is far away when a chunk wakes; here he may be where a sleeper's wall comes back.
            if (awake && !Player.IsHeld
                && Scene.Physics.Box(Player.Position, Player.deathCollider.Size, [], Layers.Mask(Layers.scenery)) > 0)
                Player.Position = start;
        }
    }

    /// <summary>What the cog and the way back from the calendar do.</summary>
    public void Pause(bool paused)
    {
        if (paused) Scene.Clock.Hold(CalendarController.Pause);
        else Scene.Clock.LetGo(CalendarController.Pause);
        Player.AllowInput = !paused;
    }

    private string? Trouble(int heldFor, int freeFor)
    {
        var (x, y) = (Player.Position.X, Player.Position.Y);
        if (!(x > 0 && x < Size.X && y > 0)) return "outside the shaft";
        if (heldFor > LongestHold) return "held for good";
        if (freeFor > 0
            && Scene.Physics.At(Player.Position, Layers.Mask(Layers.scenery)) is { IsTrigger: false, OneWay: false } wall)
            return "inside " + wall.Object.Name;
        if (freeFor < Aftermath) return null;
        return !Player.AllowInput ? "free, but without input"
            : Player.stuck || Player.pipeStuck || Player.flowerEat || Player.IsInCable() ? "free, but marked as held"
            : Player.rb is not { Type: BodyType.Dynamic, Freeze: Freeze.Angle }
            || Player.Object.Parent != null ? "free, but his body is not"
            : Player.invulnerable || !Player.deathCollider.On ? "free, but out of reach"
            : Player.playerRenderer is not { Visible: true, Masking: Masking.None } ? "free, but hidden"
            : Vector2.Abs(Player.Object.LocalScale) != Vector2.One ? "free, but not of his size"
            : null;
    }
}
