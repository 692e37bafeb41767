namespace Plinder.Chunks;

/// <summary>A rig that can go back to any moment that it has seen: by the nearest snapshot, and the taps since.</summary>
sealed class Timeline
{
    /// <summary>A way back that takes more frames ends with a new snapshot.</summary>
    const int FramesWorthASnapshot = 60;
    /// <summary>On the way forth there is one after so many frames, in case that he comes back there.</summary>
    const int LongestWayBack = 240;
    /// <summary>What going back costs of a budget, which must also run out where he dies at once in every try.</summary>
    const int FramesOfARestore = 10;
    /// <summary>Bounds the memory: beyond it, the one that rested longest is let go.</summary>
    const int MostSnapshots = 400;
    /// <summary>When so many objects have changed on the way up a tower, it pays to take a whole snapshot again.</summary>
    const int MostChanges = 4000;

    readonly List<Moment.Saved> snapshots = [];
    Snapshot whole;
    (int, int) cell;

    public Timeline(Rig rig)
    {
        Rig = rig;
        whole = new Snapshot(rig.Scene);
        Now = Start = new Moment(0, null, new Moment.Saved(whole, 0, null), 0);
    }

    public Rig Rig { get; }
    public Moment Start { get; }
    public Moment Now { get; private set; }
    /// <summary>All frames so far, also those on the way back. Budgets are counted in them.</summary>
    public long Played { get; private set; }

    (int, int) Cell
        => ((int)MathF.Floor(Rig.Player.Position.X / TileMap.tileWidth),
            (int)MathF.Floor(Rig.Player.Position.Y / TileMap.tileHeight));

    public void Step(bool tap)
    {
        Rig.Frame(tap);
        Played++;
        var before = cell;
        cell = Cell;
        var lastTap = tap ? new Moment.Tap(Now.Frame, Now.LastTap) : Now.LastTap;
        Now = new Moment(Now.Frame + 1, lastTap, Now.Base, cell == before ? Now.Dwell + 1 : 0);
        if (Now.Frame - Now.Base.Frame > LongestWayBack) Now = Now with { Base = Save(Now.Frame, Now.Base) };
    }

    /// <summary>Afterwards <see cref="Now"/> is that moment, perhaps with a nearer snapshot.</summary>
    public void GoTo(Moment moment)
    {
        var saved = moment.Base;
        while (saved.State == null) saved = saved.Before!;
        saved.State.Restore();
        saved.Used = Played += FramesOfARestore;

        var taps = moment.TapsSince(saved.Frame);
        for (int frame = saved.Frame, next = 0; frame < moment.Frame; frame++, Played++)
        {
            bool tap = next < taps.Count && taps[next] == frame;
            if (tap) next++;
            Rig.Frame(tap);
        }
        if (moment.Frame - saved.Frame > FramesWorthASnapshot) saved = Save(moment.Frame, saved);
        Now = moment with { Base = saved };
        cell = Cell;
    }

    Moment.Saved Save(int frame, Moment.Saved before)
    {
        if (snapshots.Count == MostSnapshots)
        {
            var stale = snapshots.MinBy(saved => saved.Used)!;
            stale.State = null;
            snapshots.Remove(stale);
        }
        var state = whole.TakeAnother();
        if (state.Size > MostChanges) state = whole = new Snapshot(Rig.Scene);
        snapshots.Add(new Moment.Saved(state, frame, before) { Used = Played });
        return snapshots[^1];
    }
}
