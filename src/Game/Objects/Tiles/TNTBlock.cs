namespace Plinder;

/// <summary>
/// A crate of powder. Struck from below it blows up a moment later: it breaks the blocks round it, lights other crates and kills
/// enemies, but never harms the player.
/// </summary>
public sealed class TNTBlock : BreakBlock
{
    /// <summary>Seconds of real time.</summary>
    private const float fuseTime = 0.2f;
    private const string calmSprite = "tnt";

    /// <summary>For blocks: it reaches the eight cells round it. For enemies it reaches twice as far.</summary>
    public float killRadius = 20;
    public Vector2 offsetForKillRadius = TileMap.CellMiddle;
    public uint destroyMask = Layers.Mask(Layers.scenery);
    public uint killMask = Layers.Mask(Layers.enemy, Layers.passableEnemy, Layers.walkableEnemy);
    public bool exploding;
    private readonly AnimatedElement flicker = new("tnt.lit") { started = false };
    private readonly List<Collider> found = [];

    public static new readonly Template Template = new("tnt_block", o =>
    {
        var tnt = new TNTBlock();
        tnt.Build(o, calmSprite, "tnt.half", "blast");
        tnt.sRenderer.Object.Add(tnt.flicker);
    });

    /// <summary>Lights the fuse.</summary>
    public override void ActivateBlock()
    {
        if (exploding) return;
        exploding = true;
        flicker.start();
        Scene.Log.Line("explosion triggered");
        Scene.Tweens.After(this, fuseTime, Explode).RestingInPause();
    }

    public override void Reset()
    {
        base.Reset();
        exploding = false;
        flicker.stop();
        sRenderer.Show(new Look(calmSprite));
    }

    public void Explode()
    {
        if (!exploding) return;
        Find(killRadius, destroyMask);
        foreach (var collider in found) collider.Object.Get<BreakBlock>()?.ActivateBlock();
        base.ActivateBlock();
        KillEnemiesAround();
    }

    public void KillEnemiesAround()
    {
        Find(2 * killRadius, killMask);
        foreach (var collider in found) Pet.KillEnemy(collider.Object);
    }

    private void Find(float radius, uint layers)
    {
        found.Clear();
        Scene.Physics.Circle(Position + offsetForKillRadius, radius, found, layers);
    }
}
