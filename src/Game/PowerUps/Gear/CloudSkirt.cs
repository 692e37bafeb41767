/*
 * Wears a cream skirt whose size shows its state. It starts at nothing and grows to full size, and
 * each later change goes through Resize. Hide and Show shrink and regrow it, while TakeOff shrinks
 * it and destroys it. SpawnNewCloud leaves a separate cloud object behind at his feet.
 */
namespace Plinder;

/// <summary>A ring of whipped cream round his middle. Each jump in the air leaves a dollop of it hanging there.</summary>
public sealed class CloudSkirt() : WornPowerUp(offset: new(0, -4))
{
    private const float growTime = 0.5f, shrinkTime = 0.15f, lastSize = 0.5f;
    private const int backOrder = 7, backOrderInMud = 11;

    public required SceneObject objectToScale;
    public required SpriteRenderer backRenderer;

    public static readonly Template Template = new("CloudSkirt", o =>
    {
        var back = new SpriteRenderer("cream.skirt.back", backOrder);
        var cream = new SceneObject("cream") { LocalScale = Vector2.Zero }
            .Add(new SpriteRenderer("cream.skirt", InFront))
            .Add(new AnimatedElement("cream.skirt"))
            .Add(new SceneObject("back").Add(back));
        o.Add(cream)
            .Add(new CloudSkirt
            {
                objectToScale = cream,
                backRenderer = back,
                heartsController = PowerUpHeartsController.AddTo(o, rowHeight: 32, badgePlace: new(0, 18)),
            });
    });

    protected override void Started() => Resize(1, growTime);

    protected override void FrameStep()
    {
        // Set anew in each frame, as he can get into mud and out of it while he wears the skirt.
        backRenderer.Order = player.mudStuck ? backOrderInMud : backOrder;
        base.FrameStep();
    }

    public void SpawnNewCloud() => StaticPetCloud.Template.Copy(null, player.Position - new Vector2(0, 4));

    private Tween Resize(float size, float seconds)
    {
        // A resize that is still running would pull the same scale towards its old size.
        Scene.Tweens.Kill(objectToScale);
        return Scene.Tweens.Scale(objectToScale, size, seconds);
    }

    protected override void Hide()
    {
        // The death-defying one shrinks to nothing but stays, so that Show can grow it again. The
        // plain one shrinks to half, ends its power and only then destroys itself.
        if (deathDefying) Resize(0, shrinkTime);
        else Resize(lastSize, shrinkTime).Then(EndPower).Then(Object.Destroy);
    }

    protected override void Show() => Resize(1, shrinkTime);

    /// <summary>
    /// Unlike Hide on the plain one, this does not call EndPower; it only removes the skirt.
    /// </summary>
    public override void TakeOff()
    {
        On = false;
        Resize(lastSize, shrinkTime).Then(Object.Destroy);
    }

    /// <summary>After a first death the one with three lives stands in his list as the plain one.</summary>
    protected override void EndPower()
    {
        player.EndPetCloudDD();
        player.EndPetCloud();
    }
}
