namespace Plinder;

/// <summary>One to a few fireflies about one place.</summary>
public sealed class FireflyController : Component
{
    public required Template fireflyTemplate;
    public int maxFireflies = 1;

    protected override void Started()
    {
        for (int left = Chance.Range(1, maxFireflies + 1); left > 0; left--) fireflyTemplate.Copy(Object, default);
    }
}
