namespace Plinder;

/// <summary>What a kind of room is made of, and where it hangs in its chunk.</summary>
public sealed record BonusRoomData(Level.BONUS_ROOM type, Template template, Vector2 initialPos);
