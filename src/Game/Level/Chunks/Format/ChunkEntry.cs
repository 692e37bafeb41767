namespace Plinder;

/// <summary>One thing that a chunk file lists: a layer, a connection or an enemy.</summary>
public abstract record ChunkEntry;
