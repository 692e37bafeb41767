/*
 * Runs the rocket suit through three phases, chosen in FrameStep by two flags. Created records
 * where each piece belongs and moves it far aside; Assemble pulls the pieces in until they have
 * met twice, and Complete then swaps them for one whole picture with flames. A call to disperse
 * swaps the pieces back in, and FallApart drops them until the countdown destroys the object. The
 * same Part list serves the first and last phases, so a piece's Step is reused with a new meaning.
 */
namespace Plinder;

/// <summary>
/// The kettle in which he flies: its pieces slam together round him, it lifts off on its steam, and in the end it falls apart.
/// The flight itself is the player's.
/// </summary>
public sealed class PowerUpRocketSuit : Component
{
    /// <summary>
    /// It has to be a class: the foreach loops change Step and Spin in place.
    /// </summary>
    private sealed class Part(SceneObject piece)
    {
        public readonly SceneObject Piece = piece;
        /// <summary>
        /// Taken in the constructor, so a Part must be made before its piece is moved aside.
        /// </summary>
        public readonly Vector2 Home = piece.LocalPosition;
        /// <summary>Units and degrees a frame.</summary>
        public Vector2 Step = new(0, Chance.Range(3f, 7f));
        public float Spin;

        /// <summary>
        /// -1 for a left piece and 1 for a right one. Multiplying by it lets one formula serve both
        /// sides; a piece at home on x = 0 would get 0 and never be pulled.
        /// </summary>
        public float Side => MathF.Sign(Home.X);
    }

    private const float startsAside = 128, pull = 30, rebound = -0.2f, scatter = 2;
    private const float disperseTime = 2, partsGoAt = 0.5f, volume = 0.8f;

    private static readonly Template SuitMegaBoostPF = Steam("SuitMegaBoost", "kettle.steam");
    private static readonly Template SuitBoostPF = Steam("SuitBoost", "kettle.steam.small");

    private readonly List<Part> _parts = [];
    private readonly List<SceneObject> flames = [];
    private bool _suitComplete, _seperate, _canBounce = true;
    private float _countDown = disperseTime;

    public static readonly Template Template = new("PowerUpRocketSuit", o => o
        .Add(new SpriteRenderer("kettle.start", PlayerGear.InFront) { Visible = false })
        .Add(new AnimatedElement("kettle.start") { started = false })
        .Add(Piece("kettle.top.left", -1, 8))
        .Add(Piece("kettle.top.right", 1, 8))
        .Add(Piece("kettle.foot.left", -1, -18))
        .Add(Piece("kettle.foot.right", 1, -18))
        .Add(new PowerUpRocketSuit()));

    private static SceneObject Piece(string sprite, float x, float y)
        => new SceneObject("piece").At(x, y).Add(new SpriteRenderer(sprite, PlayerGear.InFront));

    private static Template Steam(string name, string sprite) => new(name, o => o
        .Add(new SpriteRenderer(sprite, PlayerGear.Behind))
        .Add(new AnimatedElement(sprite)));

    protected override void Created()
    {
        // The pieces are the only children at this point; the flames join later and must not
        // become parts.
        foreach (var piece in Object.Children) _parts.Add(new Part(piece));
        foreach (var part in _parts) part.Piece.LocalPosition += new Vector2(part.Side * startsAside, 0);
        SoundManager.instance.playSound("ironsuit_start", volume);
    }

    protected override void FrameStep()
    {
        if (!Clock.Runs) return;
        // Tested first, because _suitComplete stays true after a finished suit is dispersed.
        if (_seperate) FallApart();
        else if (_suitComplete) Shake.Instance?.DoShakeRotation(duration: 0.1f, strength: 3, vibrato: 100);
        else Assemble();
    }

    /// <summary>The pieces bounce off each other once, and lock when they meet again.</summary>
    private void Assemble()
    {
        bool met = false;
        foreach (var part in _parts)
        {
            part.Step.X -= part.Side * pull * Clock.Frame;
            // Positive while the piece would still be on its own side. A left piece at -5 with a
            // step of 12 would reach 7, and 7 * -1 is below zero: it stays at -5 and its step
            // becomes -2.4, a slow drift outwards until the pull turns it round.
            if ((part.Piece.LocalPosition.X + part.Step.X) * part.Side >= 0)
                part.Piece.LocalPosition += new Vector2(part.Step.X, 0);
            else
            {
                met = true;
                part.Step.X *= rebound;
            }
        }
        // The pieces start equally far out and feel the same pull, so they meet in the same frame.
        if (!met) return;
        if (!_canBounce)
        {
            Complete();
            return;
        }
        _canBounce = false;
        Shake.Instance?.DoShakeRotation(duration: 0.05f, strength: 4, vibrato: 100);
        SoundManager.instance.playSound("ironsuit_impact", volume);
    }

    private void Complete()
    {
        _suitComplete = true;
        // They stopped short of the middle; disperse later shows them again from here, so they
        // must sit exactly at home.
        foreach (var part in _parts) part.Piece.LocalPosition = part.Home;
        ShowWhole(true);
        // The template leaves the animation unstarted, so that it begins with the finished suit.
        Get<AnimatedElement>()!.start();
        addBoostAnims();
        Shake.Instance?.DoShakeRotation(duration: 0.1f, strength: 4, vibrato: 100);
        SoundManager.instance.playSound("ironsuit_thrust", volume);
    }

    private void addBoostAnims()
    {
        flames.Add(SuitMegaBoostPF.Copy(Object, new Vector2(0, -53)));
        flames.Add(SuitBoostPF.Copy(Object, new Vector2(-18, -33.5f)));
        flames.Add(SuitBoostPF.Copy(Object, new Vector2(18, -33.5f)));
    }

    private void ShowWhole(bool whole)
    {
        Get<SpriteRenderer>()!.Visible = whole;
        foreach (var part in _parts) part.Piece.Active = !whole;
    }

    public void disperse()
    {
        _seperate = true;
        // The list is empty if the suit is dispersed before it was complete.
        foreach (var flame in flames) flame.Destroy();
        foreach (var part in _parts)
        {
            // Replaces what is left of the inward speed with a steady drift outwards. Step.Y still
            // holds its random 3 to 7 upwards, so each piece hops before it falls.
            part.Step.X = part.Side * scatter;
            part.Spin = part.Step.X * Chance.Value;
        }
        ShowWhole(false);
        SoundManager.instance.playSound("ironsuit_end", volume);
    }

    private void FallApart()
    {
        _countDown -= Clock.Delta;
        foreach (var part in _parts)
        {
            part.Step.Y -= pull * Clock.Frame;
            part.Piece.LocalPosition += part.Step;
            part.Piece.LocalAngle -= part.Spin;
            // The countdown runs from 2, so the pieces show for 1.5 seconds and the object lives
            // on unseen for the last half.
            part.Piece.Active = _countDown >= partsGoAt;
        }
        if (_countDown <= 0) Object.Destroy();
    }
}
