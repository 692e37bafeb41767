/*
 * Moves its object 100 units up over 1.5 seconds, counted from where it was placed, then destroys
 * it; whoever copies the template fills in txt.
 */
namespace Plinder;

/// <summary>A text that floats up and is gone.</summary>
public sealed class TextPopUp : Component
{
    private const float rises = 100, seconds = 1.5f;

    public readonly Label txt = new("", Face.Sign, order: Ui.HUD);

    public static readonly Template Template = new("rising text", o =>
    {
        var popUp = new TextPopUp();
        o.Add(popUp.txt).Add(popUp);
    });

    protected override void Started() => Scene.Tweens.Move(Object, new(0, rises), seconds).Relative().Then(Object.Destroy);
}
