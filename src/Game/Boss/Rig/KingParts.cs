namespace Plinder;

/// <summary>The pictures that the King is put together from, and what lies before what.</summary>
public static class KingParts
{
    /// <summary>What can hurt: before the tower and its enemies, but behind the player, who must never be lost.</summary>
    public const int Order = 8;
    /// <summary>He himself harms nobody, and flies behind the tower: nothing that counts is lost behind him.</summary>
    public const int BodyOrder = TilePath.Order - 1;

    private const float LooseLife = 4;
    private const int WarningOrder = -5;

    /// <summary>Faint, for it does nothing: it only shows where he will strike.</summary>
    private static readonly Rgba warningColour = SpriteSheets.Shared.Palette['k'].WithAlpha(0.18f);

    /// <summary>From back to front.</summary>
    public enum Ply { Blast, Flame, Tool, Wing, PanBack, Mill, Torso, Pan, Napkin, Head, Face, Crown, Elbow, Fist, Loose }

    public static SceneObject Part(string sprite, Ply ply, float x = 0, float y = 0, bool mirrored = false)
        => new SceneObject(sprite) { Depth = -(int)ply }.At(x, y)
            .Add(new SpriteRenderer(sprite, ply is Ply.Blast or Ply.Loose ? Order : BodyOrder) { FlipX = mirrored });

    /// <summary>Once a tool is out of his pan, it comes before the tower: he strikes with it, or is struck on it.</summary>
    public static void BringOut(SceneObject tool, bool isOut) => tool.Get<SpriteRenderer>()!.Order = isOut ? Order : BodyOrder;

    /// <summary>A part that plays its drawings, from the first each time that it is switched on.</summary>
    public static SceneObject Playing(string sprite, Ply ply, float x = 0, float y = 0, bool mirrored = false, float? fps = null)
        => Part(sprite, ply, x, y, mirrored).Add(new Animator().Clip("plays", sprite, fps));

    /// <summary>Plays one sprite while the value of this name is set, and another while it is not.</summary>
    public static Animator Switch(string name, string off, string on) => new Animator()
        .Clip("off", off)
        .Clip("on", on)
        .Go("off", "on", name)
        .Go("on", "off", "!" + name);

    /// <summary>Something that has come off: it is launched, falls past everything, and is gone.</summary>
    public static Template Loose(string sprite, float gravity = 60, float spin = 0, float drag = 0, float life = LooseLife)
        => new(sprite, o => o
            .Add(new Body { GravityScale = gravity, Spin = spin, Drag = drag })
            .Add(Playing(sprite, Ply.Loose))
            .Add(new DestroyAfterTime { time = life }));

    /// <summary>A piece of a place that he will strike. Those that tell the time fill it up to the blow.</summary>
    public static Plate Warning(float width, float height) => new(width, height, warningColour, WarningOrder);

    /// <summary>Kills the player who touches it.</summary>
    public static SceneObject Hazard(Collider shape)
    {
        shape.IsTrigger = true;
        return new SceneObject("hazard").Tagged("Spike").In(Layers.deadly).Add(shape);
    }

    public static SceneObject Wing(int side) => Playing("pan.wing", Ply.Wing, 32 * side, -50, mirrored: side < 0);

    /// <summary>Nearly all his sounds are equally loud.</summary>
    public static void Sound(string name, float volume = 0.8f) => SoundManager.instance.playSound(name, volume);

    public static void ShakeView(float seconds, float strength, int vibrato = 100)
        => Shake.Instance?.DoShakeRotation(seconds, strength, vibrato);
}
