/*
 * Steers a head after the player and lays a chain of separate pieces on the trail it leaves. The
 * cauldron calls setup right after copying the template, which makes the pieces and fills the
 * trail that LiveStep relies on. There are two ways out: sequenceDeath swaps the pieces for bones,
 * which FrameStep pops one by one, while a muscle yolk hit stops the chase and starts a timer.
 * Both finish in the cauldron's removeGhost, which destroys this object, and Destroyed then clears
 * any pieces or bones that remain.
 */
namespace Plinder;

/// <summary>
/// A serpent of a ghost that follows the player through walls, its chain of vertebrae on the trail of its head. A log ends it,
/// and so does his death, his win, or a scene in which he could not flee: it turns to bones, which pop one by one.
/// </summary>
public sealed class HomingGhost : StandaloneEnemy
{
    public enum HomingGhostState { norm, hit, waiting, none }

    /// <summary>
    /// Counted in steps of the trail: between two pieces, and by how much less at the neck and towards the tail.
    /// </summary>
    private const int _bodyGapSize = 18, taper = 3;
    private const int framesToFirstPop = 15, framesBetweenPops = 2;
    private const float straightTime = 0.5f, turnShare = 0.1f, pitchPerBone = 0.1f, fliesOffTime = 3;

    /// <summary>Units a step.</summary>
    public float minSpeed = 0.9f, maxSpeed = 1, accel = 0.05f;
    public HomingGhostState _state;
    public bool _dying { get; private set; }
    /// <summary>The muscle yolk has knocked it away.</summary>
    public bool IsDead { get; private set; }

    private readonly FrameAnimation normAnimation = FrameAnimation.Of("wyrm.head");
    private readonly List<SceneObject> _bodyParts = [], _skeletonParts = [];
    /// <summary>Where its head has been, and at which angle; the oldest first.</summary>
    private readonly List<(Vector2 Place, float Angle)> _posList = [];
    private HomingGhostCauldron _cauldron = null!;
    private Vector2 _vels, _startDir;
    private float _straightTime;
    private int numVertebrae, _counter;

    private static readonly Template SpineTopPF = ChainPiece("HomingGhostSpineTop", "wyrm.arms", radius: 5);
    private static readonly Template SpinePF = ChainPiece("HomingGhostSpine", "wyrm.spine", radius: 5);
    private static readonly Template SpineBtmPF = ChainPiece("HomingGhostSpineBtm", "wyrm.hip", radius: 4);
    private static readonly Template TailPF = ChainPiece("HomingGhostTail", "wyrm.tail", radius: 2);
    private static readonly Template SkeletonHeadPF = Bone("HomingGhostSkull", "wyrm.bone.head");
    private static readonly Template SkeletonBodyPF = Bone("HomingGhostRibs", "wyrm.bone.ribs");
    private static readonly Template SkeletonTailPF = Bone("HomingGhostTailBone", "wyrm.bone.tail");
    private static readonly Template PopAnimPF = Spawning.OneShot("HomingGhostPop", "wyrm.pop");

    public static readonly Template Template = new("HomingGhost", o => o
        .In(Layers.enemy)
        .Harmful()
        .Add(new Body { Type = BodyType.Kinematic })
        .Add(new CircleCollider(7) { IsTrigger = true })
        .Add(new SpriteRenderer("wyrm.head", EnemyParts.ShotOrder + 1))
        .Add(new NewEnemyBase())
        .Add(new HomingGhost { deadSprite = new("wyrm.dead") }));

    private static Template ChainPiece(string name, string sprite, float radius) => new(name, o => o
        .In(Layers.melee)
        .Harmful()
        .Add(new CircleCollider(radius) { IsTrigger = true })
        .Add(new SpriteRenderer(sprite, EnemyParts.ShotOrder))
        .Add(new AnimatedElement(sprite)));

    private static Template Bone(string name, string sprite)
        => new(name, o => o.Add(new SpriteRenderer(sprite, EnemyParts.ShotOrder)));

    public void setup(HomingGhostCauldron cauldron, Vector2 dir, int numVert)
    {
        _cauldron = cauldron;
        numVertebrae = numVert;
        _startDir = dir;
        _straightTime = straightTime;
        Object.LocalAngle = Steering.Heading(dir);
        AddPiece(SpineTopPF);
        for (int i = 0; i < numVert; i++) AddPiece(SpinePF);
        AddPiece(SpineBtmPF);
        AddPiece(TailPF);
        // Needs the final piece count, so it comes after the last AddPiece. The trail starts full
        // of the start place, which gives moveParts an entry for each piece from the first step
        // and lets the chain unroll out of one point. One vertebra makes 4 pieces and 72 entries;
        // seven make 10 and 180.
        _posList.AddRange(Enumerable.Repeat((Position, Object.LocalAngle), _bodyParts.Count * _bodyGapSize));
    }

    private void AddPiece(Template template)
    {
        // Without a parent the piece does not move with the head: moveParts has to place it, and
        // Destroyed has to remove it.
        var piece = template.CopyInWorld(null, Position, Object.LocalAngle);
        piece.Depth = _bodyParts.Count;     // each lies behind the one before it
        _bodyParts.Add(piece);
    }

    protected override void Destroyed()
    {
        DestroyAll(_bodyParts);
        DestroyAll(_skeletonParts);
    }

    private static void DestroyAll(List<SceneObject> parts)
    {
        // Parts that are gone already are passed over, and the emptied list makes a second call
        // harmless.
        foreach (var part in parts)
            if (part.Exists()) part.Destroy();
        parts.Clear();
    }

    // ---- the chase

    protected override void LiveStep()
    {
        if (_dying || Player.instance is not { } player) return;
        if (!player.TakesOrders) sequenceDeath();
        else if (_state == HomingGhostState.norm)
        {
            // The head moves first, then its new place replaces the oldest entry. The trail so
            // keeps its length, on which the indices in moveParts depend.
            moveManager(player);
            _posList.RemoveAt(0);
            _posList.Add((Position, Object.LocalAngle));
            moveParts();
            normAnimation.UpdateAnimation(sr);
        }
    }

    private void moveManager(Player player)
    {
        var wish = _straightTime > 0 ? _startDir : player.Position - Position;
        if (_straightTime > 0) _straightTime -= Clock.Step;
        // The push of 0.05 is small against a speed held between 0.9 and 1, so it bends the course
        // in wide curves. On the first step 0.05 is raised straight to 0.9.
        _vels = (_vels + wish.Normalized() * accel).Between(minSpeed, maxSpeed);
        Position += _vels;
        Object.TurnTowards(_vels, turnShare);
    }

    private void moveParts()
    {
        // Walks back from the newest entry. The gap shrinks only for the last two pieces, hip and
        // tail. With one vertebra and 72 entries, the start is 69 and the pieces take entries 51,
        // 33, 18 (gap 15) and 6 (gap 12).
        int index = _posList.Count - taper, gap = _bodyGapSize;
        for (int i = 0; i < _bodyParts.Count; i++)
        {
            if (i > numVertebrae) gap -= taper;
            index = Math.Max(0, index - gap);
            (_bodyParts[i].Position, _bodyParts[i].LocalAngle) = _posList[index];
        }
    }

    // ---- the bones

    protected override void TriggerEntered(Collider other)
    {
        if (_dying || Dead || other.Object.Get<EnemyBlocker>() == null) return;
        sequenceDeath();
        SoundManager.instance.playSoundInRange("enemy_hit3", Position);
    }

    /// <summary>
    /// Can run only once, because it empties _bodyParts and yet needs its last piece; both callers
    /// here check _dying first. The bones copy the places of the pieces, so they must be made
    /// before the pieces are destroyed.
    /// </summary>
    public void sequenceDeath()
    {
        _dying = true;
        _counter = framesToFirstPop;
        Object.Tag = "Default";
        SwitchOffAllColliders();
        AddBone(SkeletonHeadPF, Object);
        // The hip, last but one, leaves no bone. Four pieces thus give a skull, two ribs and a
        // tail bone, in the order in which they will pop.
        for (int i = 0; i < _bodyParts.Count - 2; i++) AddBone(SkeletonBodyPF, _bodyParts[i]);
        AddBone(SkeletonTailPF, _bodyParts[^1]);
        sr.Visible = false;
        DestroyAll(_bodyParts);
    }

    private void AddBone(Template bone, SceneObject part)
        => _skeletonParts.Add(bone.CopyInWorld(null, part.Position, part.Angle));

    protected override void FrameStep()
    {
        // An empty list means that it is not dying, or that all has popped. The countdown rests
        // while the clock does: the first bone goes on the 15th running frame, each later one two
        // frames after.
        if (_skeletonParts.Count == 0 || !Clock.Runs || --_counter > 0) return;
        _counter = framesBetweenPops;
        var bone = _skeletonParts[0];
        PopAnimPF.CopyInWorld(null, bone.Position);
        // The pitch climbs as bones run out: with four left it is 0.6, and the last one sounds at
        // 0.9.
        float pitch = 1 - pitchPerBone * _skeletonParts.Count;
        SoundManager.instance.playPitchedSoundInRangeWithoutCooldown("fruit_collect", Position, pitch);
        bone.Destroy();
        _skeletonParts.RemoveAt(0);
        // The head has only been hidden until now. This destroys it and leaves the cauldron free
        // to fire again.
        if (_skeletonParts.Count == 0) _cauldron.removeGhost();
    }

    // ---- attacks

    public override bool IsOpenTo(Attack attack)
        => !_dying && !Dead && attack is not (Attack.Invincible or Attack.Pet or Attack.Bite);

    public override void MuscleYolkStop()
    {
        base.MuscleYolkStop();
        // LiveStep chases only in the norm state, so any other value halts the head and the trail,
        // and the pieces with them.
        _state = HomingGhostState.none;
    }

    /// <summary>Its chain goes wherever its head is thrown.</summary>
    public void GroupParts()
    {
        foreach (var part in _bodyParts) part.SetParent(Object);
    }

    protected override void EndLife()
    {
        // Grouped before the base ends its life, so that the chain is already attached when the
        // head is moved. The pieces stay listed in _bodyParts for Destroyed to clear.
        GroupParts();
        base.EndLife();
        SwitchOffAllColliders();
    }

    public override void DieByMuscleYolkAttack(Vector2 hitVector)
    {
        IsDead = true;
        base.DieByMuscleYolkAttack(hitVector);
        // No bones are made on this way out, so FrameStep has nothing to count down and the timer
        // must release the cauldron instead.
        Scene.Tweens.After(this, fliesOffTime, removeMe).RestingInPause();
    }

    public void removeMe()
    {
        EnemyEffects.LastSound();
        _cauldron.removeGhost();
    }
}
