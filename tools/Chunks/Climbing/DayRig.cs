using Vector2 = System.Numerics.Vector2;

namespace Plinder.Chunks;

/// <summary>
/// A whole day in the level scene as the program runs it. Talks are clicked away, and take no frames of a climb.
/// </summary>
public sealed class DayRig : Rig
{
    const int FramesBetweenClicks = 15, LongestTalk = 5 * 60 * 60, FramesPerBeat = 30;

    readonly Level level = Level.instance!;
    readonly Collider[][] doors;

    /// <param name="scene">A level that is running; the climb begins where he is now.</param>
    public DayRig(Scene scene) : base(scene)
    {
        doors = [.. level.chunks.Select(DoorsOf)];
        Battle = scene.Find<KingBattle>(alsoInactive: true);
        Top = scene.Find<Trophy>(alsoInactive: true)?.Position.Y ?? Level.LEVEL_OFFSET + Level.lastHeight;
    }

    /// <summary>Starts the game on this day, as the program's <c>--day</c> does.</summary>
    /// <param name="today">What the wall clock shows; the day itself, unless told.</param>
    /// <param name="grade">Of all pieces; else each has that of its place.</param>
    /// <param name="flag">The checkpoint at which the day is taken up, counted from the bottom.</param>
    public static DayRig Start(DateTime day, GameLog log, DateTime? today = null, int flag = 0,
        string language = "en", Grade? grade = null)
    {
        var scene = NewScene(today ?? day, log);
        Outside.Language = language;
        Level.triedGrade = grade;
        if (flag > 0) Outside.Prefs.SetInt(Globals.DayKey(day) + "c", flag);
        Game.Start(scene, LevelScene.Name, day);
        scene.RunFrame();
        return new DayRig(scene);
    }

    /// <summary>Ends the climb before the cup. It is asked in every frame of a search, so it must change nothing.</summary>
    public Func<bool>? Until { get; init; }

    /// <summary>Each press, also those in talks, before the frame in which it counts.</summary>
    public event Action<Vector2>? Pressed;

    public override float Top { get; }
    public override bool IsUp => Until?.Invoke() ?? Player.beaming;
    public override int OpenDoors => CountOpen(doors[ChunkAt(Player.Position)]);

    /// <summary>None but on the King's day.</summary>
    public KingBattle? Battle { get; }

    public override byte Beat => Battle?.IsKingActive() == true ? (byte)(Scene.Clock.Frames / FramesPerBeat) : default;

    bool IsTalking => !DialogManager.CanUpdateInput() || Globals.IS_CUTSCENE_ACTIVE || IsAppearing;

    /// <summary>After the King's opening scene he comes in as after a death.</summary>
    bool IsAppearing => Player.forceRespawnGraphics || Player.respawning && level.deathsPerDay == 0;

    public override void Frame(bool tap)
    {
        base.Frame(tap);
        for (int frame = 1; IsTalking && !IsUp && frame < LongestTalk; frame++)
        {
            if (frame % FramesBetweenClicks == 0) Tap(LastAnswer() ?? Thumb);
            Scene.RunFrame();
        }
    }

    public override string Tell(Vector2 place)
    {
        int index = ChunkAt(place);
        var (column, row) = CellOf(level.chunks[index], place);
        return $"{column},{row} of piece {index}, {level.chunks[index].Object.Name}";
    }

    /// <summary>Where to press for a place of the picture on top: the calendar lies over the tower.</summary>
    public Vector2 InWindow(Vector2 place)
    {
        var camera = Scene.Drawing.Cameras[^1];
        return new Vector2(0.5f) + (place - camera.Position) / new Vector2(Camera.Width, camera.HalfHeight * 2);
    }

    protected override void Tap(Vector2 place)
    {
        Pressed?.Invoke(place);
        base.Tap(place);
    }

    int ChunkAt(Vector2 place)
    {
        int index = 0;
        while (index + 1 < level.chunks.Count && level.chunks[index + 1].Object.LocalPosition.Y + Level.LEVEL_OFFSET <= place.Y)
            index++;
        return index;
    }

    /// <summary>Where in the window the last button of a question is.</summary>
    Vector2? LastAnswer()
    {
        if (DialogManager.Instance?.Object.GetAll<UiButton>() is not [.., var button]) return null;
        return InWindow(button.Position);
    }
}
