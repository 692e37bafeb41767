namespace Plinder;

/// <summary>Pick moves like everybody, but once he has rolled he does so at every jump.</summary>
public sealed class PlayerAnimatorNewHelmet : PlayerAnimatorRolling;
