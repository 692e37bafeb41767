namespace Plinder.Tests;

/// <summary>A real day in the level scene, with what a test of its times needs: the player is carried, not played.</summary>
public sealed class TimedClimb
{
    public readonly Scene Scene;
    public readonly DateTime Day;

    /// <param name="prepare">Runs on fresh saved data, before the game starts.</param>
    /// <param name="timeAtFlag">He goes on from the lowest flag, with so many seconds.</param>
    public TimedClimb(Action? prepare = null, DateTime? day = null, float? timeAtFlag = null)
    {
        Statics.Reset();
        Scene = new Scene { Log = { Strict = true, Write = _ => { } } };
        Day = day ?? new DateTime(2022, 9, 14);
        Outside.Clock = new StoppedClock(Day.AddHours(12));
        Outside.Prefs.SetInt("sfx enabled", 0);
        Outside.Prefs.SetInt("music enabled", 0);
        Outside.Prefs.SetInt("first_play", 1);
        TutorialSystem.SetAllTutorialsCompleted(true);
        PremiumCheckpoint.DisableFirstCheckpointMode();
        SpecialCharactersPopup.SetDone();
        if (timeAtFlag is { } seconds)
        {
            PlayerPrefsUtil.SetInt(Globals.DayKey(Day) + "c", 1);
            Speedrun.SetCurrentTime(Day, seconds);
        }
        prepare?.Invoke();
        Game.Start(Scene, LevelScene.Name, Day);
        Until(() => Globals.canPressCOG);
    }

    /// <summary>What the clock at the lower edge shows, seen or not.</summary>
    public TimeLabel Clock => SpeedrunCanvas.instance!.Object.GetInChildren<TimeLabel>(alsoInactive: true)!;
    public float Seconds => Clock.Seconds;

    public void Run(int frames)
    {
        for (int i = 0; i < frames; i++) Scene.RunFrame();
    }

    public void Until(Func<bool> test)
    {
        for (int frames = 0; !test(); frames++)
        {
            if (frames == 600) throw new TimeoutException("not within ten seconds");
            Scene.RunFrame();
        }
    }

    public void Jump() => Tap(Pointer.LowerMiddle);

    public void Tap(SceneObject item)
    {
        var camera = Scene.Drawing.Cameras[^1];
        var middle = item.GetInChildren<Renderer>()!.Bounds.Middle - camera.Position;
        Tap(middle / new Vector2(Camera.Width, camera.HalfHeight * 2) + new Vector2(0.5f));
    }

    /// <summary>Presses the button that carries this sign, and waits for the window that it may open.</summary>
    public void Press(string icon)
    {
        Tap(Scene.Find(icon)!);
        Run(30);
    }

    public void Tap(Vector2 place)
    {
        Scene.Pointer.Press(place);
        Run(2);
        Scene.Pointer.Release();
        Run(1);
    }

    public void CarryTo(Vector2 place)
    {
        Player.instance!.Position = place;
        Player.instance.ClearVelocity();
        GameCamera.instance!.PlaceBelow(place.Y);
    }

    public void SaveFlag(int index) => Level.instance!.unlockCheckpoint(Level.checkpoints[index].height + Level.LEVEL_OFFSET);

    public void Die()
    {
        Player.instance!.StartDeath(forceDeath: true);
        Until(Player.instance.IsAlive);
    }

    public void Finish()
    {
        CarryTo(Scene.Find<Trophy>(alsoInactive: true)!.Position + new Vector2(16, 60));
        Until(() => Player.instance!.beaming);
    }

    public void Reload()
    {
        Level.Restart();
        Until(() => Globals.canPressCOG);
    }

    public void OpenCalendar()
    {
        IngameCog.instance!.PressCog();
        Until(() => CalendarController.instance != null && Globals.canPressCOG);
        Run(30);
    }

    public void OpenDay()
    {
        OpenCalendar();
        Tap(Scene.FindAll<CalendarDay>().Single(day => day.date == Day).Object);
        Run(30);
    }

    public void Back()
    {
        Scene.Pointer.PressBack();
        Run(45);
    }

    public bool Shows(string text) => Scene.FindAll<Label>().Exists(label => label.Text == text);
}
