namespace Plinder;

/// <summary>
/// Lick: his head turns after the fruit that his <see cref="LickTongue"/> takes. The same tongue is his grappling hook.
/// </summary>
public sealed partial class Player
{
    private const int headDirections = 8;

    private static readonly Template lickParts = new("lickHeadObject", o =>
    {
        var head = CharacterHead.Make();
        o.Add(head)
            .Add(LickTongue.Make(head));
    });

    public SceneObject? lickHeadObject;
    /// <summary>The open mouth that faces the tongue.</summary>
    public Look? lickCurrentHeadSprite;

    public void ActivateLick()
    {
        Scene.Log.Line("Activate Special Lick");
        lickHeadObject = PutOn(lickParts, SpecialCharactersController.SpecialCharacter.LICK);
    }

    public void DeactivateLick()
    {
        TemporaryEndGrapplingHook(shouldDropDown: true);
        TakeOff(ref lickHeadObject);
    }

    public bool ShouldLickHeadDisappear() => !IsAlive() || beaming || pipeStuck || IsInCable();

    /// <summary>Which of eight ways an angle points: 0 is up, 2 left, 4 down, 6 right.</summary>
    public static int GetHeadFrame(float angle)
    {
        const float sector = 360f / headDirections;
        return (int)((angle + 360 + sector / 2) / sector) % headDirections;
    }

    public Look? GetCorrectLickHead(float angle) => IsAlive() ? new Look("lick.head.open", GetHeadFrame(angle)) : null;
}
