/*
 * Covers a cell with snow until the player touches it, then turns into what the object's name
 * stands for. FrameStep leads through it: DetectMelt starts the Melt routine, which sets _curState
 * to _revealState, and from then on a countdown runs to Reveal, which changes collider, layer and
 * picture. When the player dies, ScheduleRegrowth starts Regrow, which ends in reset, the
 * counterpart of Reveal. A tile laid over real thorns goes another way: it brings them back and is
 * destroyed.
 */
namespace Plinder;

/// <summary>
/// A block of snow that melts at the player's touch and leaves what it hid: nothing, thorns or a fruit. It is back after a death.
/// </summary>
public sealed class SnowTile : Component
{
#pragma warning disable CS8981      // a name in lower case
    public enum state { snow, nothing, spike, fruit }
#pragma warning restore CS8981

    private const float Cell = TileMap.tileWidth, touch = 1, spikeSize = 7, fruitRadius = 6;
    private const float meltDelay = 0.2f, revealDelay = 0.15f, uncoverTime = 1;
    private const float regrowEffectDelay = 0.5f, regrowDelay = 0.8f;
    private const int snowOrder = 10, spikeOrder = 8, backOrder = -3;
    /// <summary>The last kind of thorns fills its cell.</summary>
    private const int kinds = 8, fullSpike = kinds - 2;
    private const string Prefix = "snow_tile_", FruitName = Prefix + "fruit", BackName = Prefix + "back";

    public required Look[] sprites;
    public Look[] bgSprites = Look.All("snowtile.back"), spikeSprites = Look.All("snowtile.thorns");
    public Template resetAnimPF = regrowth;
    public uint playerMask = Layers.Mask(Layers.player);
    /// <summary>
    /// What the tile is now, and what it becomes. _curState stays snow through the melt delay and
    /// while the tile is whole.
    /// </summary>
    public state _curState, _revealState;
    /// <summary>Real thorns that the ice pet has put this tile over.</summary>
    public SceneObject? coveredSpike;

    private BoxCollider _bc = null!;
    private SpriteRenderer? _sr;
    private SpriteRenderer _bg = null!;
    private Area edges;
    private int _spriteIndex, _bgSpriteIndex, _revealSpriteIndex;
    /// <summary>
    /// Each flag keeps a routine from being started twice: _animateTheReset for Regrow, _triggered
    /// for Melt.
    /// </summary>
    private bool _animateTheReset, _triggered;
    private float _timeToReveal = revealDelay;
    private readonly List<Collider> found = [];

    private static readonly Template regrowth = new("snow_regrow", o => o
        .Add(new SpriteRenderer("snowtile.regrow", snowOrder))
        .Add(new BasicAnim { sprites = Look.All("snowtile.regrow") }));

    /// <summary>What a tile hides shows through a little: a leaf, or dark points.</summary>
    public static readonly Template[] Templates =
    [
        Make(Prefix + 1, "snowtile.plain"),
        .. Enumerable.Range(2, kinds - 1).Select(number => Make(Prefix + number, "snowtile.prickly")),
        Make(FruitName, "snowtile.leafy"),
    ];

    private static Template Make(string name, string sprite) => new(name, o => o
        .Tagged("Default").In(Layers.scenery)
        .Add(TileMap.CellBox())
        .Add(new SpriteRenderer(sprite, snowOrder))
        .Add(new SceneObject(BackName).Add(new SpriteRenderer("snowtile.back", backOrder)))
        .Add(new SnowTile { sprites = Look.All(sprite) }));

    protected override void Started()
    {
        _bg = Object.Children.Last(child => child.Name.Contains(BackName)).Get<SpriteRenderer>()!;
        _sr = Get<SpriteRenderer>()!;
        _bc = Get<BoxCollider>()!;
        // Taken once from the full box, a unit wider on each side, because the solid box keeps the
        // player outside it. It stays the same when thorns shrink the collider.
        edges = new Area(_bc.Min.X - touch, _bc.Min.Y - touch, _bc.Max.X + touch, _bc.Max.Y + touch);
        ReadVariant();
        if (_revealState == state.fruit) HideFruit();
        ChooseLook();
        _sr.Show(sprites[_spriteIndex]);
        _bg.Show(bgSprites[_bgSpriteIndex]);
    }

    private void ReadVariant()
    {
        if (Object.Name.Contains(FruitName)) _revealState = state.fruit;
        for (int number = 1; number <= kinds && _revealState == state.snow; number++)
        {
            // snow_tile_1 hides nothing, snow_tile_2 shows thorns 0, and snow_tile_8 shows thorns
            // 6, which is fullSpike. The test is by Contains and the first match wins, so the
            // numbers must keep to one digit: a 10 would be taken for 1.
            if (!Object.Name.Contains(Prefix + number)) continue;
            _revealState = number == 1 ? state.nothing : state.spike;
            _revealSpriteIndex = Math.Max(0, number - 2);
        }
    }

    private void HideFruit()
    {
        if (getChunkNumber() > Globals.unlockedCheckpointNumber)
        {
            // Below the flag that he starts from. It stays away, but belongs to the day's total like any other fruit there.
            if (Player.instance is { } player) player.fruitsTotalCount++;
            return;
        }
        var kind = EnemyInstancer.instance is { } day ? Template.Named(day.getFruitToSpawn())! : Fruit.Templates[0];
        // The fruit is an object of its own, present from the start beneath the snow, so Reveal
        // only has to clear the tile away.
        kind.Copy(null, Position + new Vector2(-1, -2)).Get<CircleCollider>()!.Radius = fruitRadius;
    }

    /// <summary>Two in three are plain, and of the others two in three have a hollow of their own behind them.</summary>
    private void ChooseLook()
    {
        // Of nine tiles about six get picture 2, two get 0 or 4 with their own back, and one gets
        // 1 or 3. So there must be at least five pictures and three backs. The choice is kept, and
        // the tile regrows with the same look.
        if (TwoInThree()) (_spriteIndex, _bgSpriteIndex) = (2, 0);
        else if (TwoInThree()) (_spriteIndex, _bgSpriteIndex) = randomPosOrNeg() > 0 ? (0, 1) : (4, 2);
        else (_spriteIndex, _bgSpriteIndex) = (randomPosOrNeg() > 0 ? 1 : 3, 0);

        static bool TwoInThree() => Chance.Range(0, 30) < 20;
    }

    public int randomPosOrNeg() => Chance.Value > 0.5f ? 1 : -1;
    public int getChunkNumber() => Object.GetInParents<TileMap>()?.chunkNumber ?? 0;
    public void AddCoveredSpike(SceneObject _coveredSpike) => coveredSpike = _coveredSpike;

    protected override void Enabled()
    {
        if (Player.instance?.IsAlive() == false) ScheduleRegrowth();
    }

    protected override void Disabled()
    {
        // Left set, the flag would turn away every later ScheduleRegrowth.
        _animateTheReset = false;       // its routine ends here
        // _sr is null until Started has run, and before that there is no collider or back to reset
        // either.
        if (_sr != null) reset();
    }

    protected override void Destroyed()
    {
        if (coveredSpike.Exists()) coveredSpike.Name = "generic";
        coveredSpike = null;
    }

    protected override void FrameStep()
    {
        if (Player.instance is not { } player) return;
        if (player.dying) ScheduleRegrowth();
        // The countdown reaches Reveal just once, on the frame that crosses zero; after that its
        // first test fails until reset winds it up again.
        if (_curState == state.snow) DetectMelt(player);
        else if (_timeToReveal > 0 && (_timeToReveal -= Clock.Delta) <= 0) Reveal();
    }

    private void DetectMelt(Player player)
    {
        // A drift has a hundred tiles: only those near him ask.
        const float near = 4 * Cell;
        if (_triggered || Vector2.DistanceSquared(player.Position, edges.Middle) > near * near) return;
        // Remembered at once, because _curState is still snow during the melt delay and each frame
        // would otherwise start another Melt.
        _triggered = Scene.Physics.Box(edges.Middle, edges.Size, found, playerMask) > 0;
        if (_triggered) StartRoutine(Melt(player));
    }

    private IEnumerator<Wait> Melt(Player player)
    {
        yield return Wait.Seconds(meltDelay);
        var puff = player.getSnowAnim();
        puff.Position = edges.Middle + new Vector2(-10, 10);        // by the cell, since the pet's tiles may be turned
        puff.Get<BasicAnim>()!.init();
        puff.Active = true;
        // This starts the countdown in FrameStep, so the reveal comes about 0.35 seconds after the
        // touch: 0.2 here and 0.15 there.
        _curState = _revealState;
        if (!coveredSpike.Exists()) yield break;
        coveredSpike.Name = "restoring spike...";
        coveredSpike.Active = true;
        // The tile stays for another second while the real thorns are already active, and
        // Destroyed then renames them.
        After(uncoverTime, Object.Destroy);
    }

    private void Reveal()
    {
        _bg.Visible = false;
        if (_revealState != state.spike)
        {
            _bc.On = _sr!.Visible = false;
            return;
        }
        Object.Tagged("Spike").In(Layers.deadly);
        _sr!.Show(spikeSprites[_revealSpriteIndex]);
        _sr!.Order = spikeOrder;
        // Thorns no longer hold the player up; he passes into them, on the deadly layer.
        _bc.IsTrigger = true;
        if (_revealSpriteIndex != fullSpike) _bc.Size = new Vector2(spikeSize);
    }

    private void ScheduleRegrowth()
    {
        // Called on each frame while the player is dying, so it must do nothing for whole snow or
        // a regrowth under way. A tile over real thorns is destroyed instead of regrown.
        if (_curState == state.snow || _animateTheReset || coveredSpike != null) return;
        _animateTheReset = true;
        StartRoutine(Regrow());
    }

    private IEnumerator<Wait> Regrow()
    {
        yield return Wait.Seconds(regrowEffectDelay);
        resetAnimPF.Copy(null, Position + new Vector2(8, -9)).Get<BasicAnim>()!.ignoreDeath = true;
        // The effect starts at 0.5 seconds and the snow is back at 0.8, so 0.3 are left to wait.
        yield return Wait.Seconds(regrowDelay - regrowEffectDelay);
        reset();
        _animateTheReset = false;
    }

    /// <summary>Makes it snow again.</summary>
    public void reset()
    {
        // Whatever Melt and Reveal change on the tile has to be put back here, or it would carry
        // over into the next life. Disabled calls this too, so it must also work on a tile that
        // never melted.
        _curState = state.snow;
        _triggered = false;
        _timeToReveal = revealDelay;
        Object.Tagged("Default").In(Layers.scenery);
        _bc.Size = new Vector2(Cell);
        if (_bc.IsTrigger) _bc.IsTrigger = false;
        _bc.On = _bg.Visible = _sr!.Visible = true;
        _sr.Order = snowOrder;
        _sr.Show(sprites[_spriteIndex]);
    }
}
