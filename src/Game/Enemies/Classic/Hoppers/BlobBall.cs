namespace Plinder;

/// <summary>A splash of the mother blob.</summary>
public sealed class BlobBall : BallParticle;
