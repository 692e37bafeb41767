/*
 * Holds the written texts of all languages against each other and against the room they have on
 * screen, and tests how labels and objects follow a change of language. Most tests run once per
 * language over Texts.In, which gives key and text, and measure with a real Label. Chinese is
 * measured by counting signs instead, because its letters come from the player's system. The
 * current language is static state and is reset before each test.
 */
using System.Globalization;
using System.Text;
using System.Text.RegularExpressions;

namespace Plinder.Tests;

public partial class TextTests
{
    public TextTests() => Statics.Reset();

    public static TheoryData<Languages.Language> All => new(Texts.Written);

    /// <summary>
    /// Texts.Has refuses Chinese here, yet Texts.In still gives its texts, so the tests below can
    /// check them.
    /// </summary>
    [Fact]
    public void Chinese_is_offered_only_with_letters_to_write_it()
    {
        Assert.Equal(7, All.Count);
        Assert.False(Texts.Has(Languages.Language.CHINESE));
    }

    [Theory, MemberData(nameof(All))]
    public void Every_text_stands_in_every_language(Languages.Language language)
    {
        var english = Texts.In(Languages.Language.ENGLISH);
        var texts = Texts.In(language);
        // Both sides are sorted, so a missing key and a surplus one both show.
        Assert.Equal(english.Keys.Order(), texts.Keys.Order());
        foreach (var (key, text) in texts)
        {
            // Placeholders are compared with their format and their number but not their order: a
            // translation may turn {0} and {1} round, but may not drop one or write {0:00} for
            // {0}.
            Assert.Equal(
                Values().Matches(english[key]).Select(m => m.Value).Order(), Values().Matches(text).Select(m => m.Value).Order());
            Assert.DoesNotMatch(" [!?:;]", text);      // a line could begin with that sign
            if (language == Languages.Language.CHINESE) continue;      // its letters come from the player's system
            // Counts the letters the label should show. Splitting "Ä" into A and its mark and
            // leaving out the mark gives one. The label gets the text with its markup still in,
            // and a letter without a picture makes its count smaller.
            var letters = Markup().Replace(Values().Replace(text, ""), "").Normalize(NormalizationForm.FormD)
                .Count(c => CharUnicodeInfo.GetUnicodeCategory(c) != UnicodeCategory.NonSpacingMark);
            Assert.True(letters == new Label(Values().Replace(text, "")).CharacterCount,
                $"{language}, {key}: a letter has no picture");
        }
    }

    /// <summary>Without those of an old phone and of a toy that is no longer sold.</summary>
    [Theory, MemberData(nameof(All))]
    public void No_title_that_a_player_can_meet_shrinks(Languages.Language language)
    {
        var titles = Texts.In(language)
            .Where(text => text.Key.EndsWith(".title") && text.Key is not ("check.system.title" or "check.toy.title"));
        // Seven Chinese signs give 147 and fit, eight give 168 and do not. In other languages a
        // title fits if Ui.Title leaves it in Face.Title.
        Assert.All(titles, title => Assert.True(Fits(title.Value), $"{title.Key} = {title.Value}"));

        // Chinese letters come from the player's system: 22 wide, with one edge in common.
        bool Fits(string title)
            => language == Languages.Language.CHINESE ? title.Length * 21 < 160 : Ui.Title(title).Face == Face.Title;
    }

    /// <summary>Above them stand his selfies, below them the button.</summary>
    [Theory, MemberData(nameof(All))]
    public void Two_lines_say_who_a_friend_is(Languages.Language language)
    {
        // A float, so that the division keeps its fraction: 13 signs give 1.08 and are rounded up
        // to two lines, where whole numbers would give one.
        const float chineseSignsALine = 12;
        var friends = Texts.In(language).Where(text => text.Key.StartsWith("friend.") || text.Key.StartsWith("special."));
        Assert.All(friends.Select(friend => friend.Value), text =>
        {
            // Each line as written is wrapped by itself, so a line of 13 signs and a short one
            // after it already make three.
            int lines = language == Languages.Language.CHINESE
                ? text.Split('\n').Sum(line => (int)MathF.Ceiling(line.Length / chineseSignsALine))
                : new Label(text) { Wrap = 150, Balanced = true }.LineCount;
            Assert.True(lines <= 2, text);
        });
    }

    [Theory, MemberData(nameof(All))]
    public void The_words_over_the_cup_keep_off_the_walls(Languages.Language language)
        => Assert.InRange(new Label(Texts.In(language)["trophy.fruit"], Face.Sign).Size.X, 0, 184);

    /// <summary>Left to the label, they would break in the middle of a word.</summary>
    [Theory]
    [InlineData("prince.", 12)]
    [InlineData("checkpoints.", 12)]
    [InlineData("achievement.", 10)]
    [InlineData("power.", 16)]
    public void Chinese_lines_are_broken_by_who_wrote_them(string texts, int signsALine)
    {
        var lines = Texts.In(Languages.Language.CHINESE).Where(text => text.Key.StartsWith(texts))
            .SelectMany(text => text.Value.Split('\n'));
        // Both ends are allowed, so a line of exactly signsALine signs passes.
        Assert.All(lines, line => Assert.InRange(line.Length, 0, signsALine));
    }

    /// <summary>
    /// A digit must follow the brace, and the match ends at the first closing one: {0} and {0:00}
    /// are found singly, {name} is not.
    /// </summary>
    [GeneratedRegex(@"\{\d.*?\}")]
    private static partial Regex Values();

    /// <summary>
    /// Stops at the first closing bracket, so the words between two tags remain.
    /// </summary>
    [GeneratedRegex("<.*?>")]
    private static partial Regex Markup();

    [Fact]
    public void Texts_follow_the_language_and_take_values()
    {
        // NONE is not taken as a language: German stays in force. A key without a text comes back
        // as itself.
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
        // French changes only the place and German only the face, so whatever one language leaves
        // behind is seen under the next.
        var modify = new LanguageModify(
            (Languages.Language.FRENCH, new(Position: new(5, 5))), (Languages.Language.GERMAN, new(Face.Sign)));
        scene.Take(new SceneObject().At(1, 2).Add(label).Add(modify));
        Languages.ChangeLanguage(Languages.Language.FRENCH);
        // The language was changed before the object had run a frame. This first one puts French
        // in force; the later events work at once.
        scene.RunFrame();
        Assert.Equal((new Vector2(5, 5), Face.Text), (label.Object.LocalPosition, label.Face));
        // German names no place, so the label must return to (1, 2), its own, and not stay where
        // French put it. The unknown name "Klingon" gives back both place and face.
        Languages.LanguageChangeEvent("German");
        Assert.Equal((new Vector2(1, 2), Face.Sign), (label.Object.LocalPosition, label.Face));
        Languages.LanguageChangeEvent("Klingon");
        Assert.Equal((new Vector2(1, 2), Face.Text), (label.Object.LocalPosition, label.Face));
    }

    /// <summary>
    /// The same letters are painted once as single characters and once split into letter and mark,
    /// and the pictures are compared pixel by pixel.
    /// </summary>
    [Fact]
    public void A_marked_letter_is_set_as_its_bare_letter_and_its_mark()
    {
        const string marked = "ÀÈÌÒÙàèìòùÁÉÍÓÚÝáéíóúýÂÊÎÔÛâêîôûÃÑÕãñõЙйÄËÏÖÜŸäëïöüÿЁёÇç";
        Assert.Equal(Painted(marked.Normalize(NormalizationForm.FormD)), Painted(marked));

        static Rgba[] Painted(string text)
        {
            var scene = new Scene();
            scene.Take(new SceneObject().Add(new Camera()));
            // One label begins at the left edge and the other ends at the right, so both ends of
            // the long text are in the picture. They stand at different heights so as not to cover
            // each other.
            scene.Take(new SceneObject().Add(new Label(text) { Pivot = new(0, 0) }).At(-100, 0));
            scene.Take(new SceneObject().Add(new Label(text) { Pivot = new(1, 0) }).At(100, 20)); // too long to be seen at once
            return Screen.Paint(scene, 1).Pixels;
        }
    }

    [Fact]
    public void Chinese_breaks_between_any_signs_but_before_a_full_stop()
    {
        // Builds a one-letter sheet for a sign, since the test needs pictures for just these two.
        string[] Sign(char c) => [$"@ text.{c} 10x1 pivot=0,0", "00000000.."];
        var sheets = new SpriteSheets(Content.Files("sprites"), [.. Sign('一'), .. Sign('。')]);
        var scene = new Scene { Drawing = { Sheets = sheets } };
        var label = new Label("一一一一。一 一一") { Wrap = 20 };
        scene.Take(new SceneObject().Add(label));
        var lines = label.Letters.ToArray()
            .GroupBy(letter => letter.Line, letter => letter.Character)
            .Select(line => string.Concat(line));
        // Lines break between signs without a space, the full stop stays with the sign before it,
        // and the space remains at the end of its line.
        Assert.Equal(["一一一", "一。一 ", "一一"], lines);
    }
}
