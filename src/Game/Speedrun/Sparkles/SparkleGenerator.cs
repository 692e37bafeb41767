namespace Plinder;

/// <summary>The stars that the prince sends to the bar of the climb: a trail on the way, then a line to each side.</summary>
public sealed class SparkleGenerator : Component
{
    /// <summary>The lines begin so long before the flight ends.</summary>
    private const float FORWARD_TIME = 0.2f;
    private const float SPARKLE_SEPARATION_VALUE = 10, lineDelay = 0.03f;
    private const int sparklesInLine = 10;

    public float playTimeDelay = 0.03f, moveTime = 0.75f;
    public Func<float, float> moveCurve = Ease.InOutCubic;
    /// <summary>Where a trial flight goes.</summary>
    public SceneObject? barPosition;

    private readonly SceneObject particlesParent = new("sparkles");
    private List<SparkleParticle> sparkles = [];
    private float timer;
    private int currentIndex;
    private bool isPlaying = true;

    public static readonly Template Template = new("sparkle generator", o =>
    {
        var generator = new SparkleGenerator();
        Vector2[] places =
        [
            new(0, 0), new(-9, 4), new(8, 6), new(-3, 11), new(11, -3), new(-12, -4),
            new(3, -10), new(-6, -8), new(15, 8), new(-16, 9), new(5, 14), new(5, -2),
        ];
        for (int i = 0; i < places.Length; i++)
        {
            var sparkle = new SceneObject("sparkle").At(places[i]);
            generator.particlesParent.Add(SparkleParticle.Dress(sparkle, i % 3 == 0 ? "run.sparkle" : "run.sparkle.small"));
        }
        o.Add(generator.particlesParent).Add(generator);
    });

    private static readonly Template smallSparklePrefab = new("bar sparkle", o => SparkleParticle.Dress(o, "run.sparkle.small"));

    protected override void Created()
    {
        sparkles = Object.GetAll<SparkleParticle>();
        HalvernUtils.shuffle(sparkles);
    }

    protected override void Started()
    {
        foreach (var sparkle in sparkles) sparkle.Init(Object);
        particlesParent.SetParent(null);
    }

    protected override void FrameStep()
    {
        if (!isPlaying || (timer += Clock.Delta) <= playTimeDelay) return;
        timer = 0;
        sparkles[currentIndex].Play();
        currentIndex = (currentIndex + 1) % sparkles.Count;
    }

    /// <summary>To a place in the world. If it hangs below something that moves, that place and the lines move along.</summary>
    public void Move(Vector2 targetPos)
    {
        Scene.Tweens.MoveLocal(Object, Object.Parent?.ToLocal(targetPos) ?? targetPos, moveTime).Ease(moveCurve).InGameTime();
        After(moveTime - FORWARD_TIME, () =>
        {
            StartRoutine(Line(Vector2.UnitX));
            StartRoutine(Line(-Vector2.UnitX));
            Stop();
        });
    }

    /// <summary>The flight without the prince and his talk, to tune it.</summary>
    public void TestMove()
    {
        if (barPosition != null) Move(barPosition.Position);
    }

    public void Stop() => isPlaying = false;

    private IEnumerator<Wait> Line(Vector2 direction)
    {
        for (int i = 0; i < sparklesInLine; i++)
        {
            var place = Position + direction * SPARKLE_SEPARATION_VALUE * i;
            smallSparklePrefab.CopyInWorld(Object.Parent, place).Get<SparkleParticle>()!.Play();
            yield return Wait.Seconds(lineDelay);
        }
    }
}
