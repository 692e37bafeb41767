namespace Plinder;

/// <summary>What a chunk is for.</summary>
public enum ChunkRole
{
    /// <summary>Drawn by chance on every day from its release on.</summary>
    Daily,
    /// <summary>A regular chunk that only a fixed day, a Christmas day or a test list names.</summary>
    Named,
    /// <summary>Closes a day, right below the finish.</summary>
    End,
    Start, Checkpoint, Tv, Finish, Boss,
    /// <summary>Small chunks built on top of another one.</summary>
    RewardBox, Poster, Notifications,
    /// <summary>Shows traps or enemies to a tester.</summary>
    Test,
}
