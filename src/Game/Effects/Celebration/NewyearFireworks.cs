namespace Plinder;

/// <summary>The new year's sky is never quiet.</summary>
public sealed class NewyearFireworks : Fireworks
{
    public static readonly Template Template = new("new year", o => o.Add(new NewyearFireworks
    {
        fireworkTemplates = [Firework(Backgrounds.MOVING, 0.4f)],
        started = true,
    }));
}
