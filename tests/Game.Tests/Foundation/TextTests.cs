using System.Globalization;
using System.Text;
using System.Text.RegularExpressions;

namespace Plinder.Tests;

public partial class TextTests
{
    public TextTests() => Statics.Reset();

    public static TheoryData<Languages.Language> All => new(Enum.GetValues<Languages.Language>().Where(Texts.Has));

    [Fact]
    public void The_game_speaks_six_languages() => Assert.True(All.Count >= 6);

    [Theory, MemberData(nameof(All))]
    public void Every_text_stands_in_every_language(Languages.Language language)
    {
        var english = Texts.In(Languages.Language.ENGLISH);
        var texts = Texts.In(language);
        Assert.Equal(english.Keys.Order(), texts.Keys.Order());
        foreach (var (key, text) in texts)
        {
            Assert.Equal(Values().Matches(english[key]).Select(m => m.Value).Order(), Values().Matches(text).Select(m => m.Value).Order());
            var letters = Markup().Replace(Values().Replace(text, ""), "").Normalize(NormalizationForm.FormD)
                .Count(c => CharUnicodeInfo.GetUnicodeCategory(c) != UnicodeCategory.NonSpacingMark);
            Assert.True(letters == new Label(Values().Replace(text, "")).CharacterCount, $"{language}, {key}: a letter has no picture");
        }
    }

    [GeneratedRegex(@"\{\d.*?\}")]
    private static partial Regex Values();

    [GeneratedRegex("<.*?>")]
    private static partial Regex Markup();

    [Fact]
    public void Texts_follow_the_language_and_take_values()
    {
        Languages.ChangeLanguage(Languages.Language.GERMAN);
        Assert.Equal("Sonntag", Texts.Get("weekday.0"));
        Assert.Equal("Level 07", Texts.Get("calendar.level", 7));
        Languages.ChangeLanguage(Languages.Language.NONE);
        Assert.Equal(Languages.Language.GERMAN, Languages.GetCurrentLanguage());
        Assert.Equal("no.such.text", Texts.Get("no.such.text"));
    }

    [Fact]
    public void A_text_keeps_its_place_unless_its_language_wants_another()
    {
        var scene = new Scene();
        var label = new Label("Hi");
        var modify = new LanguageModify((Languages.Language.FRENCH, new(Position: new(5, 5))), (Languages.Language.GERMAN, new(Face.Sign)));
        scene.Take(new SceneObject().At(1, 2).Add(label).Add(modify));
        Languages.ChangeLanguage(Languages.Language.FRENCH);
        scene.RunFrame();
        Assert.Equal((new Vector2(5, 5), Face.Text), (label.Object.LocalPosition, label.Face));
        Languages.LanguageChangeEvent("German");
        Assert.Equal((new Vector2(1, 2), Face.Sign), (label.Object.LocalPosition, label.Face));
        Languages.LanguageChangeEvent("Klingon");
        Assert.Equal((new Vector2(1, 2), Face.Text), (label.Object.LocalPosition, label.Face));
    }
}
