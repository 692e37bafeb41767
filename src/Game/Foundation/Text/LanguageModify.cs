/*
 * Keeps the label's face, position and scale from the start, then sets all three from that copy at
 * each language change heard while enabled, so one language's look does not carry over into the
 * next.
 */
namespace Plinder;

/// <summary>
/// Gives a text another look in some languages, where its words are longer or taller. What is not said stays as built.
/// </summary>
public sealed class LanguageModify(params (Languages.Language Language, LanguageModify.Modifier Modifier)[] modifiers) : Component
{
    public readonly record struct Modifier(Face? Face = null, Vector2? Position = null, Vector2? Scale = null);

    private (Face Face, Vector2 Position, Vector2 Scale) initial;

    protected override void Enabled() => Languages.onLanguageChange += LoadLanguageModifiers;
    protected override void Disabled() => Languages.onLanguageChange -= LoadLanguageModifiers;

    protected override void Started()
    {
        // A language listed twice is only logged; its first entry wins, as Array.Find stops there.
        foreach (var twice in modifiers.CountBy(entry => entry.Language).Where(language => language.Value > 1))
            Scene.Log.Line($"ERROR! The selected language: {twice.Key} already has a modifier for this GO: {Object.Name}");
        // Read before the first modifier is applied, or a changed look would count as the built
        // one.
        initial = (Get<Label>()!.Face, Object.LocalPosition, Object.LocalScale);
        LoadLanguageModifiers(Languages.GetCurrentLanguage());
    }

    public bool ShouldModify(Languages.Language language) => Array.Exists(modifiers, entry => entry.Language == language);

    public void LoadLanguageModifiers(Languages.Language language)
    {
        // With no entry for the language, Find gives a default tuple whose Modifier is all nulls,
        // so the initial values return.
        var modifier = Array.Find(modifiers, entry => entry.Language == language).Modifier;
        Get<Label>()!.Face = modifier.Face ?? initial.Face;
        Object.LocalPosition = modifier.Position ?? initial.Position;
        Object.LocalScale = modifier.Scale ?? initial.Scale;
    }
}
