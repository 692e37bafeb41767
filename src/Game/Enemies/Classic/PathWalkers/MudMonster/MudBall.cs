namespace Plinder;

/// <summary>What a swimming mud monster throws up.</summary>
public sealed class MudBall : BallParticle;
