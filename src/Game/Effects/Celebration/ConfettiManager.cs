namespace Plinder;

/// <summary>
/// Throws coloured paper over the view: at the trophy, at a chest, when a machine pays. There are fifty pieces in all.
/// </summary>
public sealed class ConfettiManager : Component
{
    private const int POOL = 50, CALENDAR_OFFSET = 900;
    public static ConfettiManager? instance;

    public Template[] confettiTemplates = [ConfettiParticle.Template];
    /// <summary>Holds the pieces; the object itself when not set.</summary>
    public SceneObject? container;

    protected override void Created() => instance = this;

    protected override void Destroyed()
    {
        if (instance == this) instance = null;
    }

    protected override void Started()
    {
        container ??= Object;
        for (int i = 0; i < POOL; i++)
        {
            var piece = confettiTemplates[Chance.Range(0, confettiTemplates.Length)].Build();
            piece.Active = false;
            container.Add(piece);
        }
    }

    public void explodeConfetti(bool onCalendar) => prewarm(howmany: 90, ignoreOffscreen: false, onCalendar, offsetX: 0);

    public void prewarm(int howmany, bool ignoreOffscreen, bool onCalendar, int offsetX)
    {
        var camera = onCalendar ? CalendarController.instance?.cam : LevelCamera;
        if (camera == null) return;
        Throw(howmany, camera, onCalendar ? CALENDAR_OFFSET : offsetX, width: 640, above: (50, 200), onCalendar);
    }

    public void bonusRoomLightConfetti() => ThrowInRoom(30, -260);
    public void bonusRoomHeavyConfetti() => ThrowInRoom(90, -260);
    public void InitContinuous() => ThrowInRoom(30, 0);

    private void ThrowInRoom(int howmany, float x)
    {
        if (LevelCamera is { } camera) Throw(howmany, camera, x, width: 300, above: (0, 160), onCalendar: false);
    }

    private static Camera? LevelCamera => GameCamera.instance?.Get<Camera>();

    /// <summary>Places those that lie idle just above the view; they fall into it.</summary>
    private void Throw(int howmany, Camera camera, float x, float width, (float From, float To) above, bool onCalendar)
    {
        foreach (var piece in container!.Children)
        {
            if (howmany <= 0) return;
            if (piece.Active || piece.Get<ConfettiParticle>() is not { } paper) continue;
            howmany--;
            piece.Position = new Vector2(x + Chance.Range(0, width), camera.Top + Chance.Range(above.From, above.To));
            piece.SkipBlending();
            paper.Take(onCalendar);
            piece.Active = true;
        }
    }
}
