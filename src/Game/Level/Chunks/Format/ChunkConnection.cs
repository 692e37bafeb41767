namespace Plinder;

/// <summary>Joins the objects on two cells, or spans the gas cloud that floats on the first one.</summary>
public sealed record ChunkConnection(int FromX, int FromY, int ToX, int ToY) : ChunkEntry;
