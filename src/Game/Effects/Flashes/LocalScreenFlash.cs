namespace Plinder;

/// <summary>Over one thing, which its owner holds.</summary>
public sealed class LocalScreenFlash : FlashBase;
