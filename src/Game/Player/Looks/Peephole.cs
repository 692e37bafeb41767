namespace Plinder;

/// <summary>Where the player looks out of something that holds him, whoever he is just now: his face is in its middle.</summary>
public sealed class Peephole(SpriteRenderer picture) : Component
{
    public static SceneObject Make(int order, Mask hole)
    {
        var he = new SpriteRenderer { Order = order, Masking = Masking.Inside };
        return new SceneObject("peephole").Add(hole).Add(new Peephole(he)).Add(new SceneObject("he").Add(he));
    }

    /// <summary>Also while the climb rests, for then another may be chosen.</summary>
    protected override void LateStep()
    {
        if (Player.instance is not { } player) return;
        picture.Show(player.currentPlayerAnimator.SpritesOf(player.jump)[0]);
        picture.Object.LocalPosition = -picture.Sprite!.Face;
    }
}
