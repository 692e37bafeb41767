using Vector2 = System.Numerics.Vector2;

namespace Plinder.Chunks;

/// <summary>
/// What he leaves behind. Before and after some visits he is at home with nothing in his hands, the camera stays with the
/// piece, and all has to come to rest as it was.
/// </summary>
public sealed partial class RandomPlay
{
    const int LongestUnrest = 30 * Second;

    void VisitAndRest(TileMap piece)
    {
        if (Player.IsAnyPowerupActive()) DieIn(piece);
        WatchFromHome(piece);
        Wait(2 * Second);       // the enemies come out of their puffs
        WaitFor(() => Player.AllowInput, LongestUnrest);        // he may just be growing
        var (enemies, others) = (new StillLife(), new StillLife());
        foreach (var enemy in piece.enemiesInThisChunk) enemies.Add(enemy);
        if (!piece.chunkNameContainsCheckpoint) others.Add(piece.Object);       // what he opens there stays open
        others.Add(Player.Object);
        others.Add(GameCamera.instance!.Object);
        others.AddGame(Scene);
        LeaveOutWhatMoves(enemies, others);

        Player.invulnerable = true;         // a death would take away all enemies that he has touched
        Visit(piece);
        Player.invulnerable = false;
        if (Player.beaming || !piece.Exists()) return;
        WatchFromHome(piece);
        if (!Player.IsInvincible()) ComeToRest(enemies, piece.Position);        // else they let him through
        DieIn(piece);           // brings back what was broken, and other enemies
        WatchFromHome(piece);
        ComeToRest(others, piece.Position);
    }

    /// <summary>He wins, perhaps with fruit on its way to him.</summary>
    void WinAndRest()
    {
        var finish = Level.instance!.chunks[^1];
        if (Player.beaming || finish.Object.GetInChildren<Trophy>(alsoInactive: true) is not { } cup) return;
        ChooseCharacter();
        WatchFromHome(finish);
        Wait(2 * Second);
        var before = new StillLife();
        before.Add(finish.Object);
        LeaveOutWhatMoves(before);
        PutAt(finish.Position + new Vector2(112, TileMap.tileHeight));
        for (int frame = 0; frame < 2 * Second; frame++) Frame(tap: frame % 20 == 0);
        PutAt(cup.Position + new Vector2(16, 10));
        WaitFor(() => Player.beaming, 2 * Second);
        if (!Player.beaming) Note("no cup");
        ComeToRest(before, cup.Position);
    }

    /// <summary>
    /// He presses here and there in the calendar, but turns no page and no switch, and closes all windows again.
    /// </summary>
    void LookRound()
    {
        Close(() => CalendarPopUp.popupBeingDisplayed);
        if (CalendarController.instance is not { } calendar) return;
        var before = new StillLife();
        before.Add(calendar.Object);
        before.AddGame(Scene);
        LeaveOutWhatMoves(before);
        for (int presses = chance.Next(1, 5); presses > 0 && !IsLeaving(); presses--)
        {
            var buttons = Scene.FindAll<Component>().FindAll(part => part is Button or CalendarDay
                && part.Object.Name is not ("icon.up" or "icon.set" or "icon.again") && calendar.cam!.View.Holds(part.Position));
            Scene.Pointer.Press(rig.InWindow(buttons[chance.Next(buttons.Count)].Position));
            Wait(2);
            Scene.Pointer.Release();
            Wait(Second / 2);
        }
        Close(() => CalendarPopUp.popupBeingDisplayed);
        if (!IsLeaving()) ComeToRest(before, Player.Position);

        bool IsLeaving() => !calendar.Exists() || calendar.ignoreButtons;
    }

    void LeaveOutWhatMoves(params StillLife[] all)
    {
        Wait(Second / 2);
        foreach (var one in all) one.LeaveOutWhatMoves();
    }

    void ComeToRest(StillLife before, Vector2 place)
    {
        WaitFor(before.IsBack, LongestUnrest);
        foreach (var change in before.Changes) Note(change, place);
    }

    void WaitFor(Func<bool> test, int longest)
    {
        for (int frame = 0; frame < longest && !test(); frame++) Frame(tap: false);
    }

    void WatchFromHome(TileMap piece)
    {
        PutAt(new Vector2(100, Level.MIN_Y_POS));
        for (int frame = 0; frame < 10 * Second && !Player.firstJump; frame++) Frame(tap: true);
        var middle = piece.Position + new Vector2(0, piece.StackedHeight / 2);
        GameCamera.instance!.MoveCameraTo(middle, moveTime: 0, Ease.Linear);
        GameCamera.instance.PlaceBelow(middle.Y);
    }

    /// <summary>Until he has lost all power-ups: some have three lives.</summary>
    void DieIn(TileMap piece)
    {
        for (int deaths = 0; deaths == 0 || deaths < 9 && Player.IsAnyPowerupActive(); deaths++)
        {
            PutAt(piece.Position + new Vector2(112, TileMap.tileHeight));
            Player.StartDeath(forceDeath: true);
            WaitFor(() => Player.IsAlive() && !Player.IsAnyPowerupActive(), 5 * Second);
        }
    }
}
