namespace Plinder;

/// <summary>
/// The puff in which an enemy comes, and in which it goes when the player continues after a death. While it hides the enemy,
/// the player passes through. <see cref="EnemyAnimBase"/> is that of the classic family, <see cref="AppearDisappear"/> the other.
/// </summary>
public abstract class EnemyPuff : Component
{
    public enum EFFECT_STATE
    {
        FINISHED, APPEARING_NOT_VISIBLE, APPEARING_VISIBLE,
        DISAPPEARING_VISIBLE, DISAPPEATING_NOT_VISIBLE
    }

    protected const float UsualAppearTime = 1.5f;
    /// <summary>The frames at which the two puffs are thick enough to hide the change.</summary>
    private const int ShowsAtFrame = 2, HidesAtFrame = 6;
    private const uint PlayersLayers = 1u << Layers.player | 1u << Layers.death | 1u << Layers.squasher;
    /// <summary>Behind the terrain, so that nobody stands on a line.</summary>
    private const int OutlineOrder = 0;
    private static readonly Rgba outlineColour = SpriteSheets.Shared.Palette['m'].WithAlpha(0.6f);

    public bool shouldPlayAppear;
    /// <summary>It hurts nobody, so it needs no outline.</summary>
    public bool isFriendly;
    /// <summary>Comes without a sound.</summary>
    public bool silent;
    /// <summary>Seconds of game time from its start until the puff.</summary>
    public float appearTime = UsualAppearTime;
    public Look[] appearingSprites = [], disappearingSprites = [];
    public int appearingFPS, disappearingFPS;
    /// <summary>Once it has gone, its path begins anew for the enemy that takes its place.</summary>
    public bool restartsPath;

    public readonly FrameAnimation appearing = new(), disappearing = new();
    /// <summary>The enemy's own picture.</summary>
    public SpriteRenderer? spriteRenderer;
    /// <summary>When it began to appear.</summary>
    public float sTime;

    protected EFFECT_STATE phase;
    private HalvernPath? leftPath;
    /// <summary>Its colliders, as long as they let the player through.</summary>
    private List<Collider> harmless = [];

    protected EnemyPuff() => LargePuff = false;

    /// <summary>Set it for bodies of more than 24 units.</summary>
    public bool LargePuff
    {
        init
        {
            (appearingSprites, appearingFPS) = Frames(value ? "enemy.appear.large" : "enemy.appear");
            (disappearingSprites, disappearingFPS) = Frames(value ? "enemy.disappear.large" : "enemy.disappear");
        }
    }

    /// <summary>Neither still to come nor gone already.</summary>
    public bool IsVisible => phase is not (EFFECT_STATE.APPEARING_NOT_VISIBLE or EFFECT_STATE.DISAPPEATING_NOT_VISIBLE);

    public bool IsLeaving => phase is EFFECT_STATE.DISAPPEARING_VISIBLE or EFFECT_STATE.DISAPPEATING_NOT_VISIBLE;

    /// <summary>It has come and is not yet going: only now may it begin anything.</summary>
    public bool IsPresent => IsVisible && !IsLeaving;

    /// <summary>What shows the puff.</summary>
    protected abstract SpriteRenderer PuffPicture { get; }

    /// <summary>The dead go without a puff.</summary>
    protected abstract bool IsDead { get; }

    /// <summary>
    /// A sprite's frames and rate, as its sheet gives them. A name that the sheets lack is reported when it is shown.
    /// </summary>
    public static (Look[] Sprites, int FPS) Frames(string sprite)
        => (Look.All(sprite), (int)(SpriteSheets.Shared.Find(sprite)?.Fps ?? 1));

    public bool isStillInvisible() => Clock.Process - sTime < appearTime;

    public bool IsAppearingHalfway() => appearing.IsHalfway();

    /// <summary>Takes the enemy's own picture away.</summary>
    public abstract void clearRenderer();

    public virtual void appear()
    {
        sTime = Clock.Process;
        appearing.Reset();
        Hide(EFFECT_STATE.APPEARING_NOT_VISIBLE);
    }

    /// <summary>The enemy goes up in a puff, and is destroyed at its end.</summary>
    public virtual void disappear()
    {
        phase = EFFECT_STATE.DISAPPEARING_VISIBLE;
        disappearing.Reset();
        // The enemy's successor rides the same path from now on: two riders would run the path's clock twice as fast.
        if (Get<OnPath>() is { path: not null } rider) (leftPath, rider.path) = (rider.path, null);
    }

    protected override void Started()
    {
        spriteRenderer = Get<SpriteRenderer>();
        appearing.Init(appearingSprites, appearingFPS, loop: false);
        disappearing.Init(disappearingSprites, disappearingFPS, loop: false);
        if (shouldPlayAppear && !IsLeaving) appear();
        clearRenderer();
        if (!isFriendly) SetOffFromGround();
    }

    /// <summary>
    /// A pale line tells it from the ground: ink is lost on a night sky, and violet on a violet one. Winds and flames, which have
    /// other orders, go without.
    /// </summary>
    private void SetOffFromGround()
    {
        foreach (var part in Object.GetAll<SpriteRenderer>(alsoInactive: true))
            if (part.Order is EnemyParts.BodyOrder or EnemyParts.BodyOrder - 1)
                part.Object.Add(new Outline(part, outlineColour, OutlineOrder));
    }

    /// <summary>A dead one may fall out of the game while it leaves, and nobody would wake it to finish.</summary>
    protected override void Disabled()
    {
        if (IsLeaving && !Object.Active) Object.Destroy();
    }

    protected override void PhysicsStep()
    {
        if (isStillInvisible())
        {
            appearing.Reset();
            disappearing.Reset();
        }
        else if (IsLeaving) StepDisappearing();
        else if (phase != EFFECT_STATE.FINISHED) StepAppearing();
        if (IsPresent) BecomeSolid();
    }

    private void StepAppearing()
    {
        Draw(appearing, PuffPicture);
        if (appearing.index == ShowsAtFrame)
        {
            phase = EFFECT_STATE.APPEARING_VISIBLE;
            if (!silent) SoundManager.instance.playSoundInRange("enemy_respawn", Position);
        }
        if (!appearing.IsFinished()) return;
        phase = EFFECT_STATE.FINISHED;
        PuffPicture.Show(default(Look));
    }

    private void StepDisappearing()
    {
        if (!IsDead)
        {
            Draw(disappearing, PuffPicture);
            if (disappearing.IsFinished() && restartsPath) leftPath?.resetStartTime();
        }
        if (disappearing.index == HidesAtFrame)
        {
            clearRenderer();
            Hide(EFFECT_STATE.DISAPPEATING_NOT_VISIBLE);
        }
        if (disappearing.IsFinished()) Object.Destroy();
    }

    private void Hide(EFFECT_STATE hidden)
    {
        if (phase == hidden) return;
        phase = hidden;
        harmless = Object.GetAll<Collider>(alsoInactive: true);
        foreach (var collider in harmless) collider.Spares = PlayersLayers;
    }

    /// <summary>One that comes out right where he is spares him until they have parted.</summary>
    private void BecomeSolid()
    {
        foreach (var collider in harmless)
            if (Scene.Physics.Touches(collider, PlayersLayers)) return;
        foreach (var collider in harmless) collider.Spares = 0;
        harmless.Clear();
    }

    /// <summary>
    /// Shows the list's frame of the moment, also the first one of a one-shot, and also after another list was shown.
    /// </summary>
    protected static void Draw(FrameAnimation list, SpriteRenderer renderer)
    {
        if (list.sprites.Length == 0) return;
        list.UpdateAnimation(renderer);
        list.Animate(renderer, list.index);
    }
}
