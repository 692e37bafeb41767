namespace Plinder;

/// <summary>Makes a walker furious after a blow: it roars, runs, smokes and can't be stomped until it has calmed down.</summary>
public sealed class Enrage : Component
{
    private const float RoarDelay = 1.2f, SheenDelay = 1.5f, SmokeDelay = 2;

    /// <summary>Seconds; with 0 or less it never calms down.</summary>
    public float enrageTime = -1;
    public float enrageSpeed = 20;
    public bool deadlyWhenEnraged = true;
    /// <summary>They show at the rate of its calm walk.</summary>
    public required Look[] enragedWalkFrames;
    public int enragedFPS;
    public ConstantParticles[] enragedParticles = [];
    public bool isEnraged;

    private float calmSpeed;
    private Look[] calmFrames = [];
    private int calmFPS;
    private EnemyWalking walker = null!;
    private EnemyAnimWalking controller = null!;

    protected override void Started()
    {
        walker = Get<EnemyWalking>()!;
        controller = Get<EnemyAnimWalking>()!;
        calmSpeed = walker.velocity;
        calmFrames = controller.walkingSprites;
        calmFPS = controller.walkingFPS;
    }

    public void GoEnraged()
    {
        if (isEnraged) return;
        SoundManager.instance.playDelayedSound("dino_roar", RoarDelay);
        SoundManager.instance.playDelayedSound("dino_sheen", SheenDelay);
        SetMood(enraged: true, enragedWalkFrames, enragedFPS, enrageSpeed);
        StartRoutine(Smoke(), restsWhileOff: true);
        if (enrageTime > 0) StartRoutine(Enraged(), restsWhileOff: true);
    }

    public void CalmDown()
    {
        if (!isEnraged) return;
        StopRoutines();     // a short rage is over before its smoke begins
        SetMood(enraged: false, calmFrames, calmFPS, calmSpeed);
        PlaySmoke(false);
    }

    private void SetMood(bool enraged, Look[] frames, int fps, float speed)
    {
        isEnraged = enraged;
        controller.SwapWalkSprites(frames, fps);
        walker.velocity = speed;
        walker.stompable = !enraged;
    }

    private IEnumerator<Wait> Smoke()
    {
        yield return Wait.Seconds(SmokeDelay);
        PlaySmoke(true);
    }

    private IEnumerator<Wait> Enraged()
    {
        yield return Wait.Seconds(enrageTime);
        CalmDown();
    }

    private void PlaySmoke(bool play)
    {
        foreach (var emitter in enragedParticles) emitter.Play(play);
    }
}
