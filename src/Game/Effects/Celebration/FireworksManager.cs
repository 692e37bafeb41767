/*
 * Adds to the bursts a wait for the player's press, which is handed to IngameCog. The press counts
 * only once startFireworks has run its three seconds and ready is set.
 */
namespace Plinder;

/// <summary>Over the finish; then the press that leads on to the calendar.</summary>
public sealed class FireworksManager : Fireworks
{
    private const float touchable = 0.6f;
    public static FireworksManager? instance;

    public static readonly Template Template =
        new("fireworks", o => o.Add(new FireworksManager { fireworkTemplates = [Firework(order: -5, alpha: 1)] }));

    protected override void Created() => instance = this;

    protected override void Destroyed()
    {
        if (instance == this) instance = null;
    }

    public void RequestRating()
        => CalendarPopUpRating.Template.Copy(Scene.Drawing.MainCamera!.Object, default).Get<CalendarPopUpRating>()!.Show();

    protected override void FrameStep()
    {
        // Comes first, since the return below would otherwise stop the bursts.
        base.FrameStep();
        if (!ready || !Scene.Pointer.Pressed || Globals.IsPointerOverUIElement() || Scene.Pointer.Place.Y >= touchable
            || !Globals.canPressCOG || !Globals.IsLeaderboardSubmitComplete()) return;
        Scene.Log.Line("Go Back To Calendar!");
        // Lets one press through; bursts go on, because started stays true.
        ready = false;
        IngameCog.instance?.PressCog();
    }
}
