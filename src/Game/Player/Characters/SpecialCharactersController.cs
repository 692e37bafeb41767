/*
 * Keeps the player's special parts in step with the chosen character. Each frame
 * CheckSpecialCharacters compares the current pack with the last one seen, and passes the kind of
 * a new pack to ChangeActiveSpecialCharacter. That takes the old kind off, raises
 * onChangeSpecialCharacter and puts the new kind on. Activate and Deactivate do the work by
 * calling the matching pair of methods on Player.
 */
namespace Plinder;

/// <summary>Watches the roster, and hands the player over when somebody of another kind is chosen.</summary>
public sealed class SpecialCharactersController : Component
{
    public enum SpecialCharacter { NONE, SUPER_YOLK, ROBOT_YOLK, MUSCLE_YOLK, LICK, HOODIE, MAUL, LENGTH }

    public static bool SPECIAL_CHARACTERS_ENABLE = true;
    /// <summary>Raised when the old kind is gone and the new one has not come yet.</summary>
    public static event Action<SpecialCharacter>? onChangeSpecialCharacter;

    /// <summary>
    /// Starts as NONE, so an ordinary first character changes nothing.
    /// </summary>
    public SpecialCharacter currentSpecialCharacter;
    private CharacterManager.CharacterPack? lastActiveCharacter;
    private Player player = null!;

    public static bool IsSpecialCharacterEnable() => SPECIAL_CHARACTERS_ENABLE;
    /// <summary>
    /// With no manager the left side is null, and the comparison turns that into false.
    /// </summary>
    public static bool IsCurrentCharacterSpecial() => CharacterManager.instance?.GetCurrentCharacter().isSpecialCharacter == true;

    protected override void Created() => player = Get<Player>()!;
    protected override void FrameStep() => CheckSpecialCharacters();

    public void CheckSpecialCharacters()
    {
        // Switching this off only stops the watching; a special character already in play keeps
        // his parts.
        if (!SPECIAL_CHARACTERS_ENABLE) return;
        var character = CharacterManager.instance?.GetCurrentCharacter();
        // With no character yet, nothing is remembered, so the next frame tries again.
        if (character == null || character == lastActiveCharacter) return;
        lastActiveCharacter = character;
        Scene.Log.Line("New current Character name: " + character.characterName);
        ChangeActiveSpecialCharacter(character.specialCharacter);
    }

    public void ChangeActiveSpecialCharacter(SpecialCharacter kind)
    {
        // Two packs can share a kind. Changing between them keeps the parts, and the counts and
        // states that go with them.
        if (kind == currentSpecialCharacter)
        {
            Scene.Log.Line("Current Special Character is equal to New Special Character");
            return;
        }
        // Must come before the kind is overwritten, since it needs the old one, and before
        // Activate, so that two sets of parts are not on together.
        Deactivate(currentSpecialCharacter);
        currentSpecialCharacter = kind;
        Scene.Log.Line("New Special Character: " + kind);
        // Listeners already see the new kind in currentSpecialCharacter, but the player has none
        // of its parts yet.
        onChangeSpecialCharacter?.Invoke(kind);
        Activate(kind);
    }

    private void Activate(SpecialCharacter kind)
    {
        // NONE and LENGTH have no case and put nothing on. Note that HOODIE is the magic yolk and
        // MAUL the new helmet.
        switch (kind)
        {
            case SpecialCharacter.SUPER_YOLK: player.ActivateSuperYolk(); break;
            case SpecialCharacter.ROBOT_YOLK: player.ActivateRobotYolk(); break;
            case SpecialCharacter.MUSCLE_YOLK: player.ActivateMuscleYolk(); break;
            case SpecialCharacter.LICK: player.ActivateLick(); break;
            case SpecialCharacter.HOODIE: player.ActivateMagicYolk(); break;
            case SpecialCharacter.MAUL: player.ActivateNewHelmet(); break;
        }
    }

    private void Deactivate(SpecialCharacter kind)
    {
        // Has to list the same kinds as Activate; one missing here would leave its parts and state
        // on the player after a change.
        switch (kind)
        {
            case SpecialCharacter.SUPER_YOLK: player.DeactivateSuperYolk(); break;
            case SpecialCharacter.ROBOT_YOLK: player.DeactivateRobotYolk(); break;
            case SpecialCharacter.MUSCLE_YOLK: player.DeactivateMuscleYolk(); break;
            case SpecialCharacter.LICK: player.DeactivateLick(); break;
            case SpecialCharacter.HOODIE: player.DeactivateMagicYolk(); break;
            case SpecialCharacter.MAUL: player.DeactivateNewHelmet(); break;
        }
    }
}
