/*
 * Hangs a cloud where it was made and kills enemies that come under it, looking for one in each
 * FrameStep. Strike kills at once, while the bolt comes from a frame of the strike clip and the
 * thunder from a short timer. The static instanceList holds the clouds that are not yet dying, and
 * Started uses it to retire the oldest. Death only starts the vanish clip, whose end destroys the
 * object.
 */
namespace Plinder;

/// <summary>
/// A dollop of cream that hangs in the air and strikes whoever passes below with lightning. Three hang at most.
/// </summary>
public sealed class StaticPetCloud : Component
{
    private const int mostClouds = 3, boltFrame = 1;
    private const float detectionWidth = 48, detectionHeight = 80, growTime = 0.5f, thunderDelay = 0.1f;
    private static readonly Vector2 thunderOffset = new(0, -6);
    private static readonly Template thunderPF = Spawning.OneShot("CloudThunder", "cream.bolt");

    /// <summary>The oldest first.</summary>
    public static readonly List<StaticPetCloud> instanceList = [];

    private readonly List<Collider> found = [];
    private bool dying;

    public static readonly Template Template = new("StaticPetCloud", o => o
        .Add(new SpriteRenderer("cream.wisp", PlayerGear.Behind))
        .Add(new StaticPetCloud())
        .Add(new Animator()
            .Clip("hang", "cream.wisp")
            .Clip("strike", "cream.cloud.strike").OnFrame<StaticPetCloud>(boltFrame, cloud => cloud.SpawnThunder())
            .Clip("vanish", "pet.puff").OnEnd<StaticPetCloud>(cloud => cloud.CloudDestroyAndCleanup())
            .Go("strike", "hang")
            .Go("*", "vanish", "Vanish")));

    public static void ClearCloudInstances() => instanceList.Clear();

    protected override void Started()
    {
        Object.LocalScale = new Vector2(0.3f);
        Scene.Tweens.Scale(Object, 1, growTime).Ease(Ease.OutBack);
        instanceList.Add(this);
        // Death takes the oldest off the list at once, so a fourth cloud brings the count back to
        // three without waiting for the puff.
        if (instanceList.Count > mostClouds) instanceList[0].Death();
        SoundManager.instance.playSoundInRange(Chance.Value < 0.5f ? "cloud_spawn" : "cloud_spawn2", Position, 0.4f);
    }

    /// <summary>
    /// Covers a cloud destroyed without Death; after Death the second removal finds nothing and
    /// does no harm.
    /// </summary>
    protected override void Destroyed() => instanceList.Remove(this);

    protected override void FrameStep()
    {
        if (Player.instance is { dying: true }) Death();
        if (!dying && Clock.Runs && PreyBelow(Object, found) is { } enemy) Strike(enemy);
    }

    /// <summary>The first enemy whom the lightning of a cloud would reach.</summary>
    public static SceneObject? PreyBelow(SceneObject cloud, List<Collider> found)
    {
        // The circle is only a first, wider search; the test below narrows it to a column.
        cloud.Scene.Physics.Circle(cloud.Position, detectionHeight, found, Pet.PreyLayers);
        foreach (var enemy in found)
        {
            var away = cloud.Position - enemy.Position;
            // With the cloud at (0, 100), an enemy at (10, 40) is 10 aside and 60 below, and is
            // hit; one at (30, 40) is beyond the 24 allowed aside.
            bool below = MathF.Abs(away.X) < detectionWidth / 2 && away.Y is > 0 and < detectionHeight;
            if (below && enemy.Object.IsOpenTo(Attack.Pet)) return enemy.Object;
        }
        return null;
    }

    private void Strike(SceneObject enemy)
    {
        // Comes before the check on the clip, so an enemy passing during a strike dies too, only
        // without a second bolt and thunder.
        Pet.KillEnemy(enemy);
        var anim = Get<Animator>()!;
        if (anim.State == "strike") return;
        anim.Play("strike");
        Scene.Tweens.After(this, thunderDelay, Thunder);
    }

    private void Thunder() => SoundManager.instance.playSoundInRange("thunder", Position);

    public void SpawnThunder() => thunderPF.Copy(null, Position + thunderOffset);

    public void Death()
    {
        // FrameStep calls this again in every frame while the player is dying, and the vanish must
        // start only once.
        if (dying) return;
        dying = true;
        // Changes instanceList, so don't call Death from a foreach over that list.
        instanceList.Remove(this);
        Get<Animator>()!.Trigger("Vanish");
        Scene.Log.Line("Vanish");
    }

    public void CloudDestroyAndCleanup()
    {
        Scene.Log.Line("Cloud destroy");
        Object.Destroy();
    }
}
