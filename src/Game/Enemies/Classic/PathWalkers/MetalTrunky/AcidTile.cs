/*
 * Keeps a deadly trigger on one tile for a short time and then removes it. Created moves it from
 * the tile's corner to the middle, and FrameStep takes one timer through two phases, 1.2 s deadly
 * and 0.4 s fading. While enabled it also listens to the static respawn event, so a respawn clears
 * the puddle early.
 */
namespace Plinder;

/// <summary>A puddle of acid on one tile. It is deadly for a while, then dries up.</summary>
public sealed class AcidTile : Component
{
    /// <summary>From the corner of its tile to the middle.</summary>
    public static readonly Vector2 POS_OFFSET = TileMap.CellMiddle;

    public float activeTime = 1.2f;
    public float fadeTime = 0.4f;
    public bool isFading;
    private float timer;

    public static readonly Template Template = new("AcidTile", o => o
        .Harmful()
        .In(Layers.deadly)
        .Add(new BoxCollider(12, 3, 0, 9.5f) { IsTrigger = true })
        .Add(new SpriteRenderer { Order = EnemyParts.ShotOrder })
        .Add(new Animator()
            .Clip("splash", "acid.splash")
            .Clip("seethe", "acid.puddle")
            .Clip("fade", "acid.fade")
            .Go("splash", "seethe")
            .Go("seethe", "fade", "Fade"))
        .Add(new AcidTile()));

    protected override void Created()
    {
        Position += POS_OFFSET;
        Object.SkipBlending();
    }

    protected override void Enabled() => Player.onRespawnEvent += TileDestroy;
    protected override void Disabled() => Player.onRespawnEvent -= TileDestroy;

    protected override void FrameStep()
    {
        if (!isFading && (timer += Clock.Delta) > activeTime) BeginFade();
        if (isFading && (timer += Clock.Delta) > fadeTime) TileDestroy();
    }

    private void BeginFade()
    {
        // Without this the fade would end in the same frame, as the 1.2 s already counted exceed
        // fadeTime.
        timer = 0;
        isFading = true;
        Get<Animator>()!.Set("Fade", true);
        Get<BoxCollider>()!.On = false;
    }

    public void TileDestroy() => Object.Destroy();
}
