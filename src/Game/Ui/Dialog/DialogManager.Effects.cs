/*
 * Sets shift and scale of the written letters anew in each frame. UpdateFX keeps an age for each
 * visible letter in startTimers, PopIn turns that age into a look, and MoveMarked then replaces
 * the shift of marked letters. InitStartFX and InitWaveFX belong to the start of a line: without
 * them its letters would take over the ages of the last one and appear without popping in.
 */
namespace Plinder;

/// <summary>
/// Letters that move. Each pops in as it is written; those in <c>&lt;mark=#ff0000&gt;</c> go on shaking, and those in
/// <c>&lt;mark=#0000ff&gt;</c> ride a wave.
/// </summary>
public sealed partial class DialogManager
{
    public enum StartFX { NONE, STAMP, DROP }

    private const float timerTime = 0.1f, dropSize = 0.7f;
    private const float shakeAmount = 1, waveArc = 0.05f, period = 0.12f, amplitude = 1.5f;

    private static readonly Rgba shakeColor = new(255, 0, 0), waveColor = new(0, 0, 255);
    private static readonly Vector2 _initialScaleStamp = new(2), _targetScaleStamp = Vector2.One;
    private static readonly Vector2 _initialPosDrop = new(0, 4), _targetPosDrop = Vector2.Zero;
    private static readonly Func<float, float> _stampCurveFX = Ease.OutQuad, _dropCurveFX = Ease.Linear;

    /// <summary>With none, marked letters stand still too.</summary>
    public StartFX currentStartFX = StartFX.DROP;

    private readonly List<float> startTimers = [];
    private bool lineHasEffects;
    private float waveTimer;

    public bool IsAnyStartFXActive() => currentStartFX != StartFX.NONE;
    public bool IsActiveStampFX() => currentStartFX == StartFX.STAMP;
    public bool IsActiveDropFX() => currentStartFX == StartFX.DROP;

    private void InitStartFX() => startTimers.Clear();

    private void InitWaveFX(LineAsset line)
    {
        lineHasEffects = line.HaveEffects();
        waveTimer = 0;
    }

    private void UpdateFX()
    {
        // A finished line has int.MaxValue as its visible count, so the true number of letters
        // must bound the loop.
        int visible = Math.Min(textComponent.VisibleCharacters, textComponent.CharacterCount);
        while (startTimers.Count < visible) startTimers.Add(0);
        waveTimer += Clock.Delta;
        var letters = textComponent.Letters;
        for (int i = 0; i < visible; i++)
        {
            // Held at 0.1, so the part passed on ends at exactly 1 and the letter rests in its
            // final look. After 0.05 seconds it is 0.5.
            startTimers[i] = MathF.Min(timerTime, startTimers[i] + Clock.Frame);
            PopIn(ref letters[i], startTimers[i] / timerTime);
            // Comes after PopIn and overwrites its shift: a marked letter doesn't drop, but still
            // grows to full size.
            if (lineHasEffects && IsActive) MoveMarked(ref letters[i], i);
        }
    }

    private void PopIn(ref Label.Letter letter, float part)
    {
        if (IsActiveStampFX())
        {
            letter.Shift = default;
            letter.Scale = Vector2.Lerp(_initialScaleStamp, _targetScaleStamp, _stampCurveFX(part));
        }
        else if (IsActiveDropFX())
        {
            // Half way, a letter is 2 above its place and 0.85 of its size.
            float way = _dropCurveFX(part);
            letter.Shift = Vector2.Round(Vector2.Lerp(_initialPosDrop, _targetPosDrop, way));
            letter.Scale = new Vector2(float.Lerp(dropSize, 1, way));
        }
    }

    /// <summary>By whole pixels, or the thin letters would smear.</summary>
    private void MoveMarked(ref Label.Letter letter, int index)
    {
        // A full swing takes 0.12 * 2π, about 0.75 seconds, and each letter is 0.05 ahead of the
        // one before, so one wave spans some 15 letters. Rounding leaves heights from -2 to 2.
        if (letter.Mark == waveColor)
            letter.Shift = new Vector2(0, MathF.Round(amplitude * MathF.Sin((waveTimer + index * waveArc) / period)));
        else if (letter.Mark == shakeColor)
        {
            // A new random point within a circle of radius 1 in each frame. The root spreads the
            // points evenly, as without it they would crowd at the middle.
            var (sin, cos) = MathF.SinCos(Chance.Value * MathF.Tau);
            letter.Shift = Vector2.Round(new Vector2(cos, sin) * MathF.Sqrt(Chance.Value) * shakeAmount);
        }
    }
}
