namespace Plinder.Engine;

/// <summary>Colours of signs and titles: on the picture, then three for paper.</summary>
public enum Ink : byte { White, Yolk, Blue, Red }
