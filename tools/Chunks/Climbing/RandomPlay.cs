using Vector2 = System.Numerics.Vector2;

namespace Plinder.Chunks;

/// <summary>
/// Everything at once, on one day: somebody is put into piece after piece and taps without looking, with any character,
/// power-up and checkpoint mode, and pauses and starts anew in between. The same day always gives the same game.
/// </summary>
public sealed partial class RandomPlay
{
    const int FramesOfAVisit = 700, Second = 60;
    /// <summary>A moving block may cover him for a moment; a talk or a ride may keep him in one place for a while.</summary>
    const int LongestInWall = 2 * Second, LongestInOnePlace = 10 * Second, LongestUnseen = 5 * Second;

    readonly Random chance;
    readonly GameLog log = new();
    readonly List<string> troubles = [];
    DateTime day;
    DayRig rig;

    RandomPlay(DateTime day)
    {
        this.day = day;
        chance = new Random(day.Year * 400 + day.DayOfYear);
        rig = DayRig.Start(day, log);
        SoundManager.instance.toggleSound();
        SoundManager.instance.toggleMusic();
    }

    Scene Scene => rig.Scene;
    Player Player => rig.Player;

    /// <summary>What went wrong, a line each.</summary>
    /// <param name="visits">The pieces into which he is put. With none, the day is only started.</param>
    public static List<string> Of(DateTime day, int visits)
    {
        var play = new RandomPlay(day);
        if (visits > 0) play.Play(visits);
        play.Scene.Unload();
        return [.. play.troubles.Concat(play.log.Faults).Concat(play.log.Warnings).Distinct()];
    }

    /// <summary>
    /// Plays one day after the other in one run of the game, with pictures, and hands the scene out after each.
    /// </summary>
    public static IEnumerable<Scene> DayAfterDay(IReadOnlyList<DateTime> days, int visits)
    {
        var play = new RandomPlay(days[0]);
        play.Scene.Drawing.EachFrame = true;
        foreach (var day in days)
        {
            play.day = day;
            play.Play(visits);
            yield return play.Scene;
        }
    }

    void Play(int visits)
    {
        PremiumCheckpoint.ChangeCheckpointMode((PremiumCheckpoint.MODE)chance.Next(3));
        StartAnew();
        for (int visit = 0; visit < visits; visit++)
        {
            int flag = Outside.Prefs.GetInt(Globals.DayKey(day) + "c"), cups = Outside.Prefs.GetInt(Globals.DayKey(day));
            // A flag is saved when he comes near. Who was put there and died short of it is back far below.
            if (Player.Position.Y < Level.checkpoints[flag].height + Level.LEVEL_OFFSET) flag = 0;
            bool startsAnew = chance.Next(6) == 0;
            if (startsAnew) StartAnew();
            if (chance.Next(2) == 0) ChooseCharacter();
            var pieces = Level.instance!.chunks;
            var piece = pieces[1 + (visit * (pieces.Count - 3) + chance.Next(pieces.Count - 3)) / visits];
            if (startsAnew || (visits - visit) % 4 == 1) VisitAndRest(piece);
            else Visit(piece);
            if (Outside.Prefs.GetInt(Globals.DayKey(day) + "c") < flag || Outside.Prefs.GetInt(Globals.DayKey(day)) < cups)
                Note("progress is lost");
        }
        WinAndRest();
    }

    void StartAnew()
    {
        Globals.lastPlayedDay = Globals.lastClickedDay = day;
        Globals.RefreshSeed(day);
        Scene.Load(LevelScene.Name);
        Scene.RunFrame();
        rig = new DayRig(Scene);
        Wait(Second);
    }

    void ChooseCharacter()
    {
        // The few who play differently are as likely as all others together.
        int[] special = [1, 56, 57, 58, 59, 60];
        var roster = CharacterManager.Get();
        roster.SetCurrentCharacter(
            chance.Next(2) == 0 ? special[chance.Next(special.Length)] : chance.Next(Cast.All.Count), save: false);
        roster.SetupAnims(Player);
    }

    void Visit(TileMap piece)
    {
        PutAt(piece.Position + new Vector2(112, TileMap.tileHeight));      // every piece begins with two empty rows
        var (last, resting, inWall, unseen) = (Player.Position, 0, 0, 0);
        for (int frame = 0; frame < FramesOfAVisit && !Player.beaming; frame++)
        {
            if (chance.Next(500) == 0) UsePowerUp();
            if (chance.Next(1500) == 0) Pause();
            Frame(tap: chance.Next(20) == 0);
            resting = Vector2.Distance(last, Player.Position) < 1 ? resting + 1 : 0;
            if (resting == 0) last = Player.Position;
            inWall = Player.CanBeHeld && IsInWall() ? inWall + 1 : 0;
            unseen = Scene.Drawing.MainCamera!.View.Holds(Player.Position) ? 0 : unseen + 1;
            if (resting == LongestInOnePlace) Note("he gets nowhere");
            if (unseen == LongestUnseen) Note("the camera has lost him");
            if (inWall == LongestInWall) Note("he lives in a wall");
            if (Player.invulnerable && inWall + unseen > 0) return;     // a block would have crushed him, or has pushed him out
        }
    }

    bool IsInWall()
        => Scene.Physics.BoxCast(Player.Position, Vector2.One, Vector2.UnitY, 0, Layers.Mask(Layers.scenery)).Collider
            is { IsTrigger: false };

    void PutAt(Vector2 place)
    {
        GameCamera.instance!.MoveCameraToPlayer();
        for (int frame = 0; frame < 20 * Second && !Player.CanBeHeld && !Player.beaming; frame++) Frame(tap: frame % 20 == 0);
        if (Player.beaming || !Player.CanBeHeld) return;
        Player.Position = place;
        GameCamera.instance.PlaceBelow(place.Y);
    }

    void UsePowerUp()
    {
        var kinds = Enum.GetValues<FruitMachineWheelItem.SelectionType>()
            .Where(kind => EmptySlot.PowerOf(kind) != Player.Power.none)
            .ToArray();
        EmptySlot.instance!.addPowerUp(kinds[chance.Next(kinds.Length)], preDelay: 0);
        Wait(Second);
        Scene.Pointer.Press(0.125f, 0.88f);
        Scene.Pointer.Release();
    }

    void Pause()
    {
        SpecialCharactersPopup.SetDone();
        PremiumCheckpoint.DisableFirstCheckpointMode();
        Scene.Pointer.PressBack();
        Wait(2 * Second);
        if (chance.Next(3) == 0) LookRound();
        Close(() => CalendarController.instance.Exists());
        if (CalendarController.instance.Exists()) Note("the calendar does not close");
        if (Globals.lastPlayedDay != day) StartAnew();
        else if (Player != Player.instance) rig = new DayRig(Scene);
    }

    /// <summary>Space opens and closes presents, the back key all other windows and then the calendar.</summary>
    void Close(Func<bool> isOpen)
    {
        for (int tries = 0; tries < 20 && isOpen(); tries++)
        {
            if (tries % 2 == 0) Scene.Pointer.PressBack();
            else Scene.Pointer.PressKey();
            Scene.Pointer.Release();
            Wait(2 * Second);
        }
    }

    void Wait(int frames)
    {
        for (int frame = 0; frame < frames; frame++)
        {
            Scene.RunFrame();
            EndShortSounds();
        }
    }

    void Frame(bool tap)
    {
        rig.Frame(tap);
        EndShortSounds();
    }

    /// <summary>Nobody pulls the mixer here, so they would keep their channels.</summary>
    void EndShortSounds()
    {
        foreach (var channel in Scene.Mixer.Effects)
            if (!channel.Loop) channel.Stop();
    }

    void Note(string what) => Note(what, Player.Position);

    void Note(string what, Vector2 place)
    {
        var powers = Enum.GetValues<Player.Power>().Where(Player.IsPowerupActive);
        troubles.Add($"{what} at {rig.Tell(place)}, as {Player.specialCharacter} with [{string.Join(' ', powers)}]");
    }
}
