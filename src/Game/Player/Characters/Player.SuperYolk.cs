/*
 * Lets the super yolk go on jumping in the air for fruit, and makes the effects for it.
 * SuperYolkJumping charges one fruit for a jump beyond his allowance, then shows a dust dragon and
 * plays the flap. The dragons come from the pool on superYolkGO, so they exist only while his
 * parts are on.
 */
namespace Plinder;

/// <summary>Goldie, the super yolk: he flies on fruit. Each jump beyond the usual two costs one.</summary>
public sealed partial class Player
{
    private const int dustDragons = 4;
    private const float dustDragonTime = 0.5f;
    private static readonly Vector2 dragonDustPoint = new(-4, -12), superYolkFadeFruitPoint = new(0, 12);

    private static readonly Template dustDragon = new("dust dragon", o => o
        .Add(new SpriteRenderer("goldie.dragon", Spawning.EffectOrder))
        .Add(new AnimatedElement("goldie.dragon") { looping = false })
        .Add(new PlayAnimation("Play", dustDragonTime)));

    private static readonly Template superYolkParts = new("superYolkGO", o => o
        .Add(new ObjectPool(dustDragon, dustDragons) { customParentName = "dust dragons" }));

    /// <summary>So long he may fall and still beat his wings.</summary>
    public float superYolkFallingTime = 0.15f;
    public SceneObject? superYolkGO;

    public void ActivateSuperYolk() => superYolkGO =
        PutOn(superYolkParts, SpecialCharactersController.SpecialCharacter.SUPER_YOLK);
    public void DeactivateSuperYolk() => TakeOff(ref superYolkGO);

    public bool IsSuperYolkFalling() => fallingTime > superYolkFallingTime;
    /// <summary>
    /// Up to the falling limit he still counts as ascending: after 0.1 seconds of falling this is
    /// true, after 0.2 it depends on his velocity.
    /// </summary>
    public bool IsSuperYolkVelocityAscending() => !IsSuperYolkFalling() || IsVelocityAscending();
    /// <summary>
    /// Zero is still an ordinary jump; only below it, from -1 on, does a jump cost fruit.
    /// </summary>
    public bool IsJumpSuperYolkOnly() => IsCurrentCharacterSuperYolk() && jumpAllowance < 0;

    private void SuperYolkJumping()
    {
        if (!IsJumpSuperYolkOnly()) return;
        SubtractFruit(1);
        CreateDustDragon();
        SoundManager.instance.playSound("dragon_flap", specialVolume);
    }

    public void CreateDustDragon()
    {
        if (superYolkGO?.Get<ObjectPool>() is not { } dragonDustPool) return;
        var dragon = dragonDustPool.GetObject();
        dragon.Position = Object.ToWorld(dragonDustPoint);
        dragon.LocalScale = Object.LocalScale;
        // A pooled dragon still has its last place, so blending is skipped once it has been moved.
        dragon.SkipBlending();
        // Its animation doesn't loop, so a reused dragon has to start from the first frame again.
        dragon.Get<AnimatedElement>()!.start(0);
        var effect = dragon.Get<PlayAnimation>()!;
        effect.Init(dragonDustPool);
        effect.Play();
    }

    public void CreateFadeFruit()
    {
        // Only a picture is made here; the fruit count is not touched.
        var fruit = FadeFruit.Template.Copy(null, Object.ToWorld(superYolkFadeFruitPoint)).Get<FadeFruit>()!;
        fruit.Init((int)Fruit.GetRandomType());
        fruit.Execute();
    }
}
