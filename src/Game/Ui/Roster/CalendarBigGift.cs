/*
 * Plays the opening of one present in a window, from the rocking egg to the prize. Build lays out
 * the scene and must run before a press, since it stores the panel and button that Reveal changes.
 * Started loops the rocking until Open, by tap or direct call, replaces it with the burst, whose
 * last step calls Reveal. Reveal swaps the egg for the prize and goes by present.type to
 * ShowSelfie or ShowCharacter, so present has to be set by then.
 */
namespace Plinder;

/// <summary>
/// The wrapped egg in the present's window. It rocks until it is pressed, strains and cracks; then the shell flies apart, the
/// window turns white, and out of the confetti comes the newcomer or the selfie.
/// </summary>
public sealed class CalendarBigGift : Component
{
    /// <summary>
    /// Open stops this sound but nothing here starts it, so whoever does must use this same name.
    /// </summary>
    public const string STRETCH_SOUND = "gift_stretch";

    /// <summary>
    /// Layers count up from here: backing and rays, egg (+1), cracks and shell halves (+2),
    /// picture, texts and hand (+3), confetti (+7).
    /// </summary>
    private const int order = Ui.WINDOW + 1;
    private const float burstTime = 0.45f, raysTurn = 160, rocks = 5, shellFlies = 0.7f, shellArc = 70;
    private static readonly Vector2 middle = Ui.At(108, 156), eggMiddle = Ui.At(108, 188);
    private static readonly Vector2 eggFoot = Ui.At(108, 234), handPlace = Ui.At(140, 238);

    /// <summary>What it holds; told when the window is opened, whatever is won meanwhile.</summary>
    public CharacterManager.Winnings present;
    /// <summary>
    /// Never reset here, so one instance opens one present.
    /// </summary>
    public bool pressedAlready;
    /// <summary>He sees what it held and how that is called, and may go on.</summary>
    public bool IsSeen => titleRenderer.Object is { Active: true, LocalScale.X: >= 1 };

    public readonly SpriteRenderer picture = new() { Order = order + 3, Alpha = 0 };
    public readonly Label titleRenderer = NamePlate.Make(order + 3);
    /// <summary>Below its name: how the newcomer plays, or where a selfie can be seen again.</summary>
    private readonly Label words = Line();
    /// <summary>Below the egg, to who does not know yet what presents bring, or what brings them.</summary>
    private readonly Label invitation = Line();
    private readonly SpriteRenderer rays = new("gift.rays.amber", order);
    private readonly SpriteRenderer cracks = new("gift.cracks", order + 2) { Visible = false };
    private readonly SceneObject egg = new("egg"), hand = new("hand");
    /// <summary>
    /// Both stay null until Build fills them.
    /// </summary>
    private Panel plate = null!;
    private SceneObject okButton = null!;

    /// <summary>The whole window takes the press: nobody should have to aim at a present.</summary>
    public SceneObject Build(Panel window, SceneObject ok)
    {
        (plate, okButton) = (window, ok);
        // Raised by half its height, the picture stands on the egg's origin, so squashing and
        // turning pivot at the foot and not at the middle.
        var wrapped = new SceneObject("wrapped").At(0, SpriteSheets.Shared["gift.big"].Height / 2)
            .Add(new SpriteRenderer("gift.big", order + 1))
            .Add(cracks);
        // The plate is fully transparent and only gives the object the window's size. The words
        // hang under the title, so they are hidden and scaled along with it.
        return new SceneObject("gift")
            .Add(new Plate(window.Size.X, window.Size.Y, Rgba.White.WithAlpha(0), order))
            .Add(this)
            .Add(new SceneObject("rays").At(eggMiddle).Add(rays))
            .Add(egg.At(eggFoot).Add(wrapped))
            .Add(hand.At(handPlace).Add(new SpriteRenderer("ui.hand", order + 3)).Add(new Breathing(2)))
            .Add(new SceneObject("picture").At(middle).Add(picture).Off())
            .Add(Ui.Piece(108, 272, invitation))
            .Add(Ui.Piece(108, 208, titleRenderer).Off().Add(new SceneObject("words").At(0, -24).Add(words)));
    }

    private static Label Line() => new("", order: order + 3) { Wrap = 150, Balanced = true };

    public void Invite(string text, params object[] values) => invitation.Text = Texts.Get(text, values);

    /// <summary>
    /// Meaningful only for a character: for a selfie, the index is a position in selfieShots.
    /// </summary>
    public CharacterManager.CharacterPack GetGiftCharacter() => CharacterManager.Get().GetCharacterWithIndex(present.index);

    /// <summary>Something in it wants out.</summary>
    protected override void Started()
    {
        var tweens = Scene.Tweens;
        // A joined tween runs beside the one appended before it, so a round lasts 0.2 + 0.12 +
        // 0.16 + 0.12 + 0.4 = 1 second.
        tweens.Sequence(egg)
            .Append(tweens.Scale(egg, new Vector2(1.06f, 0.94f), 0.2f))
            .Append(tweens.Scale(egg, new Vector2(0.96f, 1.06f), 0.12f))
            .Join(tweens.TurnLocal(egg, rocks, 0.12f))
            .Append(tweens.TurnLocal(egg, -rocks, 0.16f).Ease(Ease.InOutSine))
            .Append(tweens.TurnLocal(egg, 0, 0.12f))
            .Join(tweens.Scale(egg, 1, 0.12f))
            .Wait(0.4f)
            .Loop();
    }

    /// <summary>
    /// The picture is switched on by Reveal, and with that the speed goes from 16 to 160.
    /// </summary>
    protected override void FrameStep()
        => rays.Object.LocalAngle += (picture.Object.Active ? raysTurn : raysTurn / 10) * Clock.Frame;

    protected override void Tapped() => Open();

    /// <summary>Once only: it bursts, and shows what it held.</summary>
    public void Open()
    {
        Scene.Log.Line("GIFT TOUCHED");
        if (pressedAlready) return;
        pressedAlready = true;
        SoundManager.instance.stopSound(STRETCH_SOUND);
        SoundManager.instance.playSound("gift_burst", 0.8f);
        hand.Active = invitation.Visible = false;
        cracks.Visible = true;
        var tweens = Scene.Tweens;
        // The endless rocking would go on pulling at scale and angle during the burst. It may stop
        // in mid-tilt, hence the angle is set back.
        tweens.Kill(egg);
        egg.LocalAngle = 0;
        // Squash, shake and cracks share the first 0.3375 seconds; the stretch takes the other
        // 0.1125 before Reveal.
        tweens.Sequence(egg)
            .Append(tweens.Scale(egg, new Vector2(1.22f, 0.8f), burstTime * 0.75f))
            .Join(tweens.ShakePosition(egg, new Vector2(3, 0), burstTime * 0.75f, vibrato: 40, randomness: 0, fades: false))
            .Join(tweens.Run(egg, burstTime * 0.75f, part => cracks.Frame = (int)(part * cracks.Sprite!.Frames.Length))
                .Ease(Ease.Linear))
            .Append(tweens.Scale(egg, new Vector2(0.85f, 1.25f), burstTime * 0.25f).Ease(Ease.InQuad))
            .Then(Reveal);
    }

    private void Reveal()
    {
        Scene.Log.Line("FINISHED");
        plate.Name = "ui.panel";
        // The look for a character; ShowSelfie replaces it with the blue one within the same call.
        rays.Name = "gift.rays";
        rays.Object.LocalPosition = middle;
        egg.Active = false;
        // Without a flash screen the reveal simply goes on.
        CalendarScreenFlash.instance?.flashScreen();
        SoundManager.instance.playSound("gift_reveal", 0.8f);
        ThrowShell("shell.top", Ui.At(108, 160), Ui.At(48, 274), spin: 360);
        ThrowShell("shell.low", Ui.At(108, 208), Ui.At(168, 274), spin: -360);
        Object.Add(new SceneObject("confetti").At(middle).Add(new GiftConfetti { Order = order + 7 }));

        picture.Object.Active = titleRenderer.Object.Active = true;
        // IsSeen waits for the title's scale to reach 1, so starting from zero keeps it false
        // until the delayed tween below has grown it.
        picture.Object.LocalScale = titleRenderer.Object.LocalScale = Vector2.Zero;
        if (present.type == CharacterManager.PresentType.SELFIE) ShowSelfie();
        else ShowCharacter();
        Scene.Tweens.Scale(titleRenderer.Object, 1, 0.3f).Delay(shellFlies).Ease(Ease.OutBack);      // the shell falls past it

        okButton.Active = true;
        okButton.LocalScale = Vector2.Zero;
        // Not delayed like the title, so the button is full-sized while IsSeen is still false.
        Scene.Tweens.Scale(okButton, 1, 0.2f).Ease(Ease.OutBack);
    }

    private void ShowCharacter()
    {
        var pack = GetGiftCharacter();
        picture.Show(pack.portrait);
        titleRenderer.ShowName(pack);
        words.Text = pack.Words;
        // The rays are already showing, so they must be cleared first for the fade to be seen.
        rays.Alpha = 0;
        Scene.Tweens.Fade(rays, 1, 1);
        Scene.Tweens.Fade(picture, 1, 1).Ease(Ease.OutCubic);
        Scene.Tweens.Scale(picture.Object, 1, 0.5f).Ease(Ease.OutBack);
        // Starting at one end of the swing lets the back-and-forth loop rock evenly between -5 and
        // 5.
        picture.Object.LocalAngle = -rocks;
        Scene.Tweens.TurnLocal(picture.Object, rocks, 0.5f).Ease(Ease.InOutSine).Loop(loops: Loops.BackAndForth);
    }

    private void ShowSelfie()
    {
        // Two lookups: the present's index finds the selfie, whose characterRef finds the one to
        // name in the words.
        var selfie = CharacterManager.Get().selfieShots[present.index];
        var who = CharacterManager.Get().GetCharacterWithIndex(selfie.characterRef);
        picture.Show(selfie.image);
        titleRenderer.Text = Texts.Get("gift.selfie");
        words.Text = Texts.Get("gift.selfie.how", who.characterName);
        titleRenderer.Ink = Ink.White;
        rays.Name = "gift.rays.blue";
        rays.Alpha = 0;
        Scene.Tweens.Fade(rays, 1, 0.5f);
        Scene.Tweens.Fade(picture, 1, 0.5f);
        Scene.Tweens.Scale(picture.Object, 1, 0.25f).Ease(Ease.OutBack);
    }

    private void ThrowShell(string sprite, Vector2 from, Vector2 to, float spin)
    {
        var half = new SceneObject("shell").At(from).Add(new SpriteRenderer(sprite, order + 2));
        Object.Add(half);
        // The path's own X is overwritten. Halfway through, OutQuart gives 1 - 0.5^4 = 0.9375, so
        // a half has already covered about 56 of its 60 units sideways.
        Scene.Tweens.Run(half, shellFlies, part =>
        {
            // Sideways first, so that it is out of the newcomer's way.
            half.LocalPosition = HeroPuppet.On(from, to, shellArc, part) with
            {
                X = float.Lerp(from.X, to.X, Ease.OutQuart(part)),
            };
            // A spin of 360 either way is one whole turn, so the half lands upright for the final
            // punch.
            half.LocalAngle = spin * part;
        }).Ease(Ease.Linear).Then(() => Scene.Tweens.PunchScale(half, new(0.15f, -0.2f), 0.3f));
    }
}
