/*
 * Builds the two cactus templates from one recipe: each fills in a component and hands it to
 * Build, which puts the body, the animation, the thorns and the whirl round it. Build starts with
 * the pieces of the whirl, because the component's arrays and the renderers of EnemyAnimClips are
 * both picked from them. The whirl begins hidden and switched off, and the component's states
 * bring it out when a stomp has made the cactus angry.
 */
namespace Plinder;

/// <summary>One that walks and one in a pot. Nothing kills them, since a piece may have no other way up.</summary>
public sealed partial class CactusTornado
{
    private const int Pieces = 8;
    private const float PieceHeight = 16, WhirlWidth = 36;

    public static readonly Template Walking = new("CactusTornado", o => Build(o, "twister", new CactusTornado
    {
        velocity = 27,
        halfWidth = 9,
        shouldJumpOffCliffs = false,
    }));

    public static readonly Template Potted = new("CactusTornadoStatic", o => Build(o, "twister.pot", new CactusTornado
    {
        isStaticVariant = true,
    }));

    private static void Build(SceneObject o, string sprites, CactusTornado cactus)
    {
        const float height = Pieces * PieceHeight;
        cactus.Indestructible();
        cactus.stompable = cactus.canBeDisabled = true;
        cactus.cactusTornadoPieces = [.. Enumerable.Range(0, Pieces).Select(Piece)];
        // Taken from the pieces in the same order, so that one index finds a piece and its sway.
        cactus.cactusTornadoBreathe = [.. cactus.cactusTornadoPieces.Select(piece => piece.Get<MoveBreathe>()!)];
        // The box stands on the cactus's feet: 8 pieces of 16 make it 128 high, and its centre
        // lies half of that above them.
        cactus.tornadoColl = new BoxCollider(WhirlWidth, height, 0,
            height / 2 - ClassicBodies.Feet)
        { IsTrigger = true, On = false };
        cactus.deadlyGO = new SceneObject("thorns").Off()
            .In(Layers.deadly)
            .Harmful()
            .Add(new BoxCollider(12, 16) { IsTrigger = true });
        o.WithStandingBody(width: 16, height: 19)
            .Add(cactus)
            .Add(new EnemyAnimClips([.. cactus.cactusTornadoPieces.Select(piece => piece.Get<SpriteRenderer>()!)])
            {
                puffOffset = new(0, 3),
            })
            .Add(new Animator { KeepsState = true }
                .Clip("wait", sprites + ".walk", fps: 0)
                .Clip("walk", sprites + ".walk")
                .Clip("stomped", sprites + ".stomped")
                .Clip("spin", sprites + ".spin")
                .Clip("calm", sprites + ".calm")
                .Go("wait", "walk", "Init")
                .Go("walk", "stomped", "Stomp")
                .Go("stomped", "spin", "Angry")
                .Go("spin", "calm", "CalmDown")
                .Go("calm", "walk", "!CalmDown")
                .Declare("Death"))
            .Add(cactus.deadlyGO)
            .Add(new SceneObject("whirl")
                .In(Layers.IgnoreRaycast)
                .Add(cactus.tornadoColl)
                .Add(new TornadoHitbox()));
        foreach (var piece in cactus.cactusTornadoPieces) o.Add(piece);
    }

    /// <summary>The funnel widens and sways more towards its top.</summary>
    private static SceneObject Piece(int index)
    {
        // Whole-number division pairs the pieces: 0 and 1 share sprite 0 and an amplitude of 1, 6
        // and 7 share sprite 3 and an amplitude of 4. The odd one of a pair is mirrored. A scale
        // of zero hides each until ShowPieces grows it.
        string sprite = "twister.whirl." + index / 2;
        return new SceneObject("whirl piece") { LocalScale = Vector2.Zero }
            .At(0, index * PieceHeight)
            .Add(new SpriteRenderer(sprite, EnemyParts.BodyOrder - 1) { FlipX = index % 2 == 1 })
            .Add(new AnimatedElement(sprite))
            .Add(new MoveBreathe
            {
                startOnBoot = false,
                targetAxis = Vector2.UnitX,
                amplitude = 1 + index / 2,
                period = 0.2f,
            });
    }
}
