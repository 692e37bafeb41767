/*
 * Checks wrapping, balancing, tags and letter pictures of text labels, then a button and a text
 * field. Tests hang components on scene objects, hand them to the scene with Take, and read the
 * result from the component or from the drawing. Measures of a label can be read without running a
 * frame. Input only takes effect through RunFrame, so the pointer and key tests alternate between
 * feeding input and running frames. The scene is shared by nothing: xUnit makes a new instance for
 * each test.
 */
namespace Plinder.Tests;

public class LabelTests
{
    private readonly Scene scene = new();

    private Label Add(Label label)
    {
        scene.Take(new SceneObject().Add(label));
        return label;
    }

    [Fact]
    public void A_text_breaks_at_blanks_and_keeps_its_layout_while_it_is_revealed()
    {
        var label = Add(new Label("Jeden Tag ein neuer Turm,\nfür alle derselbe.") { Wrap = 100 });
        Assert.Equal(3, label.LineCount);
        Assert.Equal(44, label.CharacterCount);                             // ü is one
        Assert.All(Enumerable.Range(0, 3), line => Assert.InRange(label.LineWidth(line), 1, 100));
        Assert.Equal("f", string.Concat(label.Letters.ToArray().Where(l => l.Line == 2).Select(l => l.Character))[..1]);

        scene.Take(new SceneObject().Add(new Camera()));
        label.VisibleCharacters = 0;
        Assert.Empty(scene.Drawing.Seen);
        label.VisibleCharacters = 6;
        scene.RunFrame();
        // Six characters are revealed, "Jeden" and the blank after it, which gives five quads.
        Assert.Equal(5, Assert.Single(scene.Drawing.Seen).QuadCount);       // the blank has no picture
        // Revealing must not wrap the text anew, or words would jump between lines while they
        // appear.
        Assert.Equal(3, label.LineCount);
    }

    [Theory]
    [InlineData("Your progress stays on this device.", 2)]
    [InlineData("Your progress stays on this device, and nobody else gets to see it.", 3)]
    public void Balanced_lines_are_as_many_as_before_and_leave_no_stub(string text, int lines)
    {
        var plain = Add(new Label(text) { Wrap = 140 });
        var balanced = Add(new Label(text) { Wrap = 140, Balanced = true });
        Assert.Equal((lines, lines), (plain.LineCount, balanced.LineCount));
        // Keeps the test meaningful: the plain wrapping has to end in a line shorter than half the
        // block, or balancing would have nothing to mend.
        Assert.True(plain.LineWidth(lines - 1) < plain.Size.X / 2);
        Assert.InRange(balanced.LineWidth(lines - 1), balanced.Size.X / 2, plain.Size.X);
    }

    [Fact]
    public void Each_paragraph_is_balanced_by_itself()
    {
        const string first = "Your progress stays on this device.";
        const string second = "By playing you accept our terms and how we treat data.";
        // Gives the number of letters in each line. The newline is left out because the joined
        // text has one that the two separate texts lack.
        int[] Breaks(string text) => [.. Add(new Label(text) { Wrap = 150, Balanced = true }).Letters.ToArray()
            .GroupBy(letter => letter.Line, (_, line) => line.Count(letter => letter.Character != '\n'))];
        // Balancing both paragraphs to one common width would move the breaks of at least one of
        // them away from what it has when alone.
        Assert.Equal([.. Breaks(first), .. Breaks(second)], Breaks(first + "\n" + second));
    }

    [Fact]
    public void Tags_colour_letters_or_note_a_colour_and_are_not_text()
    {
        // The mark tag leaves its colour on the letter "b" alone, the bold tag disappears from the
        // text, and a "<" that opens no tag stays a character.
        var label = Add(new Label("a<mark=#ff0000>b</mark>c <b>d</b> 1 < 2"));
        Assert.Equal("abc d 1 < 2", string.Concat(label.Letters.ToArray().Select(l => l.Character)));
        Assert.Equal([null, new Rgba(255, 0, 0), null], label.Letters[..3].ToArray().Select(l => l.Mark));
    }

    [Fact]
    public void Every_letter_of_the_six_languages_has_its_picture()
    {
        const string letters =
            "ABCDEFGHIJKLMNOPQRSTUVWXYZ abcdefghijklmnopqrstuvwxyz 0123456789 .,:;!?'()+-*/%&\" ÁÉÍÓÚÜÑ áéíóúüñ¿¡ ÄÖÜß äöü „“ "
            + "ÀÂÇÈÊËÎÏÔÙÛ àâçèêëîïôùûœŒ «» ÃÕ ãõ АБВГДЕЁЖЗИЙКЛМНОПРСТУФХЦЧШЩЪЫЬЭЮЯ абвгдеёжзийклмнопрстуфхцчшщъыьэюя …–";
        // The string's Length can serve as the expected count because these characters are one
        // UTF-16 unit each and the string holds no "<" that could start a tag.
        Assert.Equal(letters.Length, Add(new Label(letters)).CharacterCount);
        string capitals = "ABCDEFGHIJKLMNOPQRSTUVWXYZ 0123456789 .,:!?¡¿'-%/+ ÁÉÍÓÚÜÑÄÖÀÂÇÈÊËÎÏÔÙÛÃÕ "
            + "АБВГДЕЁЖЗИЙКЛМНОПРСТУФХЦЧШЩЪЫЬЭЮЯ";
        Assert.Equal(capitals.Length, Add(new Label(capitals, Face.Title, Ink.Red)).CharacterCount);
        Assert.Equal(158, Add(new Label("Segunda-feira", Face.Title)).Size.X);      // windows are planned for it
    }

    [Fact]
    public void A_button_answers_at_once_and_clicks_when_released_over_it()
    {
        int clicks = 0;
        var button = new UiButton();
        button.Clicked += () => clicks++;
        var icon = new SceneObject().Add(new SpriteRenderer("icon.again", 1));
        var picture = new SpriteRenderer("ui.round.blue");
        scene.Take(new SceneObject().Add(new Camera()));
        scene.Take(new SceneObject().Add(picture).Add(button).Add(icon));
        scene.RunFrame();

        scene.Pointer.Press(0.5f, 0.5f);
        scene.RunFrame();
        // While held, the button shows frame 1 and its icon sits 2 lower, but the click has not
        // been counted yet.
        Assert.Equal((1, -2f, 0), (picture.Frame, icon.LocalPosition.Y, clicks));
        scene.Pointer.Release();
        for (int i = 0; i < 3; i++) scene.RunFrame();
        Assert.Equal((0, 0f, 1), (picture.Frame, icon.LocalPosition.Y, clicks));

        button.Grey = true;
        // Grey swaps only the picture's name. The button has to remember the old one, since
        // switching grey off below must bring blue back.
        Assert.Equal("ui.round.grey", picture.Name);
        scene.Pointer.Press(0.5f, 0.5f);
        scene.Pointer.Release();
        for (int i = 0; i < 3; i++) scene.RunFrame();
        Assert.Equal((0, 1), (picture.Frame, clicks));
        // A grey button ignores the click and stays on frame 0, yet it still takes the press for
        // itself.
        Assert.True(scene.Pointer.Swallowed);
        button.Grey = false;
        Assert.Equal("ui.round.blue", picture.Name);
    }

    [Fact]
    public void A_text_field_takes_what_is_typed_from_a_press_on_it_to_one_elsewhere()
    {
        var field = new TextField(longest: 6);
        var entered = new List<string>();
        field.Entered += entered.Add;
        scene.Take(new SceneObject().Add(new Camera()));
        scene.Take(new SceneObject().Add(new Panel("ui.panel", 96, 48)).Add(field).Add(new SceneObject().Add(new Label())));
        Press(0.5f);
        // Backspace removes the first "k", so the text grows to "Yölks " with the blank as sixth
        // character. "12" no longer fits and is dropped. The newline reports the text through
        // Entered but does not end the typing, so the keys stay taken.
        Type("Yölk\bks 12\n");
        Assert.Equal(("Yölks ", true), (field.Text, scene.Keys.Taken));
        Assert.Equal(["Yölks "], entered);
        // At 0.95 the press falls beside the panel, which gives the keys back, so the "x" changes
        // nothing.
        Press(0.95f);
        Type("x");
        Assert.Equal(("Yölks ", false), (field.Text, scene.Keys.Taken));

        // Press and release arrive together between two frames, and the frames after them let the
        // field react before anything is typed.
        void Press(float x)
        {
            scene.RunFrame();
            scene.Pointer.Press(x, 0.5f);
            scene.Pointer.Release();
            for (int i = 0; i < 3; i++) scene.RunFrame();
        }

        void Type(string text)
        {
            scene.Keys.Type(text);
            scene.RunFrame();
            scene.RunFrame();
        }
    }
}
