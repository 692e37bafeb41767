namespace Plinder;

/// <summary>The new year's sky is never quiet, but while the King fights: a burst would look like one of his shots.</summary>
public sealed class NewyearFireworks : Fireworks
{
    public static readonly Template Template = new("new year", o => o.Add(new NewyearFireworks
    {
        fireworkTemplates = [Firework(Backgrounds.MOVING, 0.3f)],
    }));

    protected override void FrameStep()
    {
        started = MainCanvas.instance?.kingBattle?.IsKingActive() != true;
        base.FrameStep();
    }
}
