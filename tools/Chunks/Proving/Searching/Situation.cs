namespace Plinder.Chunks;

/// <summary>Where he is and what he can do, so roughly that a search meets the same situation again.</summary>
/// <param name="Dwell">Counts up while something holds him in one cell: in a turning cannon, each moment is another.</param>
/// <param name="Beat">The time within a round of some seconds, or 0 where the search does not care.</param>
readonly record struct Situation(short Column, short Row, byte Jumps, Situation.Facts Is, short OpenDoors, byte Dwell, byte Beat)
{
    const int FramesPerDwell = 12, LongestDwell = 40;
    const int FramesPerBeat = 30, Beats = 16;

    [Flags]
    public enum Facts : byte { None = 0, RunningRight = 1, Touching = 2, Rising = 4, BlocksSwapped = 8, Held = 16 }

    public static Situation Of(Rig rig, Moment now)
    {
        var player = rig.Player;
        var facts = Facts.None;
        if (player.currentHorizontalVelocity > 0) facts |= Facts.RunningRight;
        if (player.bottomColliding || player.leftColliding || player.rightColliding) facts |= Facts.Touching;
        if (player.rb.Velocity.Y > 0) facts |= Facts.Rising;
        if (player.isABSolid) facts |= Facts.BlocksSwapped;
        if (IsHeld(player)) facts |= Facts.Held;
        var at = player.Position;
        return new Situation(
            (short)MathF.Floor(at.X / TileMap.tileWidth),
            (short)MathF.Floor(at.Y / TileMap.tileHeight),
            (byte)player.jumpAllowance,
            facts,
            (short)rig.OpenDoors,
            (byte)Math.Min(now.Dwell / FramesPerDwell, LongestDwell),
            rig.Beat);
    }

    /// <summary>The same, told apart by its time: what runs on a clock of its own stands elsewhere at each beat.</summary>
    public Situation Timed(Moment now) => this with { Beat = (byte)(1 + now.Frame / FramesPerBeat % Beats) };

    /// <summary>Something other than his legs moves him, or keeps him.</summary>
    public static bool IsHeld(Player player)
        => player.IsHeld || player.stuck || player.inBubble || player.isOnTornado || player.IsInCable()
            || player.rb is not { On: true, Type: BodyType.Dynamic, GravityScale: > 0 };

    /// <summary>The player flies without a jump left: no tap changes anything.</summary>
    public static bool IsHelpless(Player player) => player.jumpAllowance == 0 && player.rb.Velocity.Y != 0 && !IsHeld(player);
}
