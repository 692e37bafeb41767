namespace Plinder;

/// <summary>A key for each language, to see texts in all of them. No player's game has one.</summary>
public sealed class LanguageTester(params LanguageTester.InputTest[] testInputs) : Component
{
    public readonly record struct InputTest(Languages.Language language, string keyCode);

    public static LanguageTester? instance;

    protected override void Created() => this.KeepFirst(ref instance);
    protected override void FrameStep() => ControlInput();

    private void ControlInput()
    {
        foreach (var (language, keyCode) in testInputs)
            if (Scene.Keys.Pressed(keyCode)) Languages.ChangeLanguage(language);
    }
}
