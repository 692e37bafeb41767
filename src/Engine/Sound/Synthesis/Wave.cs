namespace Plinder.Engine;

/// <summary>The shapes that a layer can sound in.</summary>
internal enum Wave { Sine, Tri, Saw, Pulse, Noise }
