namespace Plinder.Engine;

/// <summary>
/// A note in the score: when, how long (none for a drum, which rings as long as it likes), which pitches, how loud.
/// </summary>
internal readonly record struct Event(int Step, int? Length, int[] Pitches, float Gain);
