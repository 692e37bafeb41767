namespace Plinder;

/// <summary>What the templates of hoppers share, in both families.</summary>
public static class HopperParts
{
    /// <summary>Enough friction to end a hop where it lands.</summary>
    public const float Grip = 0.6f;

    /// <summary>A standing body that does not slide on after a hop.</summary>
    public static SceneObject WithHoppingBody(this SceneObject enemy, float width, float height)
    {
        enemy.WithStandingBody(width, height).Get<BoxCollider>()!.Friction = Grip;
        return enemy;
    }

    /// <summary>
    /// Adds the dust that a dive throws up from the floor, 16 below the origin. It shows once after each start.
    /// </summary>
    public static AnimatedElement AddImpactDust(this SceneObject enemy)
    {
        var dust = new AnimatedElement("impact.dust")
        {
            started = false,
            resetAtEnd = true,
            disableOnFinish = true,
            disableSpriteRenderererWhenNotActive = true,
        };
        enemy.Add(new SceneObject("impact dust")
            .At(0, -16)
            .Add(new SpriteRenderer("impact.dust", Spawning.EffectOrder))
            .Add(dust));
        return dust;
    }

    /// <summary>Goes over to other frames, and shows the first at once unless the enemy is hidden.</summary>
    /// <param name="then">Called at the end of frames that don't loop.</param>
    public static void SwitchTo(this AnimatedElement frames, Look[] sprites, float fps, bool looping = false, Action? then = null)
    {
        frames.init(sprites, fps, looping);
        frames.cb = then;
        if (frames.On) frames.anim.Restart(frames.sr!);
    }
}
