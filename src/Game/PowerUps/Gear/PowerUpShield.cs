/*
 * Keeps a count of lives and shows each as a lid circling the player. After the copy is made, init
 * must give it at least one life before Hit is called. Hit takes a life and starts the sinceHit
 * clock, from which FrameStep draws either the red flashing or, after the last life, the breaking
 * dome. A lid that is knocked off leaves both the list and the shield, and flies on by itself.
 */
namespace Plinder;

/// <summary>A glass dome round him, and a pot lid circling it for each blow that it will take.</summary>
public sealed class PowerUpShield() : PlayerGear(offset: new(0, 3), mirrors: false)
{
    public const float invulnerabilityTime = 1.5f;
    private const int mostLives = 9, fps = 15, lastBallFrame = 13;
    private const float _ballDist = 18, _ballSpeed = 400;
    private const float brightGlow = 0.6f, dimGlow = 0.3f, flickerGap = 0.02f, sideThrow = 0.8f;
    private const string normGlow = "shield.glow", redGlow = "shield.glow.red";

    public required SpriteRenderer _sr, overlay;

    private readonly Look[] overlaySprites = Look.All("shield.dome"), destroySprites = Look.All("shield.break");
    private readonly List<PowerUpShieldBall> _balls = [];
    private int _livesAvail;
    private bool _beenHit, _destroy;
    private float sinceHit, _flickerTime, _glowAlpha = brightGlow;

    public static readonly Template Template = new("PowerUpShield", o =>
    {
        var glow = new SpriteRenderer(normGlow, Behind);
        var dome = new SpriteRenderer("shield.dome", InFront);
        o.Add(glow)
            .Add(new SceneObject("overlay").Add(dome))
            .Add(new PowerUpShield { _sr = glow, overlay = dome });
    });

    public int Lives => _livesAvail;
    public bool HaveNoMoreLives() => _livesAvail <= 0;
    /// <summary>
    /// Also true all through the break-up, since only Flash clears _beenHit and it no longer runs
    /// then.
    /// </summary>
    public bool IsInvulnerable() => _beenHit;

    public void init(int livesAvail)
    {
        // Only adds lids. With any still in the list there would be more lids than lives, which is
        // why IncreaseLives clears them first.
        _livesAvail = livesAvail;
        CreateBalls();
    }

    protected override void Started() => SoundManager.instance.playSound("shield_start", 0.8f);

    public void IncreaseLives(int amount)
    {
        removeAllBalls();
        // Eight lives and three more give nine, not eleven.
        init(Math.Min(_livesAvail + amount, mostLives));
    }

    public void Hit()
    {
        if (_beenHit) return;
        Shake.Instance?.DoShakeRotation(duration: 0.1f, strength: 4, vibrato: 100);
        _beenHit = true;
        sinceHit = 0;
        if (Globals.IsTestPowerUpActive()) PingBallWithoutLosing();
        else if (--_livesAvail > 0)
        {
            // The last lid is thrown to the side on which it is circling, and the rest close the
            // gap: of three, two remain, half a circle apart.
            pingBall(_balls[^1].Object.LocalPosition.X);
            resetBallPositions();
        }
        else
        {
            _destroy = true;
            // The last lid stays in the list, hidden, until BreakUp throws it.
            _balls[0].Object.Active = false;
            SoundManager.instance.playSound("shield_end", 1);
            return;
        }
        SoundManager.instance.playSound("shield_hit", 0.6f);
    }

    protected override void FrameStep()
    {
        if (_beenHit) sinceHit += Clock.Delta;
        if (_destroy) BreakUp();
        else if (_beenHit) Flash();
        Flicker();
        foreach (var ball in _balls) Place(ball, ball.ang - _ballSpeed * Clock.Delta);
    }

    /// <summary>Through its pictures once, then to and fro between the last and the one at rest.</summary>
    private void Flash()
    {
        // past counts from the end of the pictures: below 0 they play through, then even values
        // show the picture at rest and odd ones the last.
        int frame = (int)(sinceHit * fps), past = frame - overlaySprites.Length;
        // Set before red is worked out, so the step that ends the invulnerability also restores
        // the resting dome and glow.
        _beenHit = sinceHit < invulnerabilityTime;
        bool red = _beenHit && (past < 0 || past % 2 == 1);
        overlay.Show(overlaySprites[red ? Math.Min(frame, overlaySprites.Length - 1) : 0]);
        _sr.Name = red ? redGlow : normGlow;
    }

    private void BreakUp()
    {
        int frame = (int)(sinceHit * fps * 2);
        // At thirty pictures a second this comes after about 0.43 seconds. The throw empties the
        // list, so it happens once.
        if (frame >= lastBallFrame && _balls.Count > 0) delayPingBall();
        if (frame < destroySprites.Length) overlay.Show(destroySprites[frame]);
        else Object.Destroy();
    }

    private void Flicker()
    {
        _flickerTime += Clock.Delta;
        if (_flickerTime > flickerGap)
        {
            _flickerTime = 0;
            // Comparing floats exactly works here because the field only ever holds one of these
            // two constants.
            _glowAlpha = _glowAlpha == brightGlow ? dimGlow : brightGlow;
        }
        _sr.Alpha = _destroy ? 0 : _glowAlpha;
    }

    // ---- the lids

    private void CreateBalls()
    {
        for (int i = 0; i < _livesAvail; i++) _balls.Add(NewBall(0));
        resetBallPositions();
    }

    private PowerUpShieldBall NewBall(float angle)
    {
        var ball = PowerUpShieldBall.Template.Copy(Object, default).Get<PowerUpShieldBall>()!;
        Place(ball, angle);
        return ball;
    }

    private void resetBallPositions()
    {
        for (int i = 0; i < _balls.Count; i++) Place(_balls[i], 360f / _balls.Count * i);
    }

    private static void Place(PowerUpShieldBall ball, float angle)
    {
        // Brings the angle into -180 to 180, so 270 becomes -90 and the steady turning never lets
        // it grow.
        ball.ang = MathF.IEEERemainder(angle, 360);
        ball.Object.LocalPosition = HalvernUtils.vectorFromAngle(ball.ang, _ballDist, _ballDist);
        ball.FaceOutwards();
    }

    /// <summary>The last one flies off.</summary>
    private void pingBall(float aside)
    {
        // A lid at x = 18 leaves at 14.4 sideways. setVels also unparents it, so it outlives a
        // shield that is destroyed.
        _balls[^1].setVels(aside * sideThrow, Chance.Range(35f, 45f));
        _balls.RemoveAt(_balls.Count - 1);
    }

    /// <summary>A tester loses only a copy.</summary>
    private void PingBallWithoutLosing()
    {
        // The copy goes to the end of the list, where pingBall takes it off again, so the number
        // of lids is unchanged.
        _balls.Add(NewBall(_balls[0].ang));
        pingBall(_balls[^1].Object.LocalPosition.X);
    }

    /// <summary>The very last one has waited out of sight, and springs from the broken dome.</summary>
    private void delayPingBall()
    {
        _balls[0].Object.LocalPosition = default;
        _balls[0].Object.Active = true;
        pingBall(Chance.Range(0f, 10f));
    }

    public void removeAllBalls()
    {
        foreach (var ball in _balls) ball.Object.Destroy();
        // FrameStep would go on placing the destroyed lids if they stayed listed.
        _balls.Clear();
    }
}
