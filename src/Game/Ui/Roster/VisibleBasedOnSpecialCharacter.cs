/*
 * Switches a group of objects on or off whenever a change of special character is announced, by
 * comparing the newcomer with targetSpecialCharacter.
 */
using static Plinder.SpecialCharactersController;

namespace Plinder;

/// <summary>Shows a group of objects, such as a button or a meter, only while one special character plays.</summary>
public sealed class VisibleBasedOnSpecialCharacter : Component
{
    public required SceneObject[] visibleElements;
    public required SpecialCharacter targetSpecialCharacter;
    private bool isDisplaying;

    /// <summary>
    /// The event is static and would hold on to this component, so each subscription here is undone
    /// in Disabled.
    /// </summary>
    protected override void Enabled() => onChangeSpecialCharacter += OnNewCharacterSelected;
    protected override void Disabled() => onChangeSpecialCharacter -= OnNewCharacterSelected;

    public void OnNewCharacterSelected(SpecialCharacter specialCharacter) => CheckDisplay(specialCharacter);
    public void CheckDisplay(SpecialCharacter specialCharacter) => ToggleDisplay(ShouldDisplay(specialCharacter));
    public bool IsDisplaying() => isDisplaying;

    /// <summary>
    /// NONE is ruled out first: even a target of NONE does not match while no special character
    /// plays.
    /// </summary>
    public bool ShouldDisplay(SpecialCharacter specialCharacter)
        => specialCharacter != SpecialCharacter.NONE && specialCharacter == targetSpecialCharacter;

    public void ToggleDisplay(bool shouldDisplay)
    {
        foreach (var element in visibleElements) element.Active = shouldDisplay;
        isDisplaying = shouldDisplay;
    }
}
