namespace Plinder;

/// <summary>Flies straight up, holds on to what it hits and reels him in: a fork on a noodle, or Lick's tongue.</summary>
public sealed class GrapplingHook : Component
{
    private const float reach = 1000, grapplingSpeed = 300, magnetiseRadius = 14;
    /// <summary>The player stops so far below a ceiling, but goes through a cloud until he is so far over it.</summary>
    private const float dropDownOffsetY = 12, overCloud = 12;
    private const float lineStart = 4, fruitSight = 200;
    private const float emptyReach = 32, emptyWay = 0.13f;

    public required SpriteRenderer line;
    public required SceneObject headObject;
    public SceneObject? attachedToObject;
    public Vector2 targetPoint;
    public bool goingUp, targetIsCloudPlatform;
    private float stopHeight;

    public static readonly Template Template = Make("GrapplingHook", "hook.noodle", "hook.fork");
    public static readonly Template Tongue = Make("GrapplingTongue", "hook.tongue", "hook.tongue.tip");

    private static Template Make(string name, string lineSprite, string headSprite) => new(name, o =>
    {
        var line = new SpriteRenderer(lineSprite, PlayerGear.Behind);
        var head = new SceneObject("head")
            .Add(line)
            .Add(new SpriteRenderer(headSprite, PlayerGear.Behind));
        o.Add(head)
            .Add(new GrapplingHook { line = line, headObject = head })
            .Add(new DeathCollider());
    });

    public bool ShouldDropDown() => !goingUp;

    /// <summary>Always false: things that move ask the player what the hook holds. See <see cref="HookRelease"/>.</summary>
    public bool CheckAttachedTarget(SceneObject candidate) => false;

    /// <summary>False when there is nothing above the player. The hook is gone then, and he may try again.</summary>
    public bool PreFire()
    {
        var hit = Scene.Physics.Ray(Position, Vector2.UnitY, reach, Layers.Ground);
        if (hit.Object is not { } target)
        {
            Scene.Log.Line("NOTHING HIT!");
            Object.Destroy();
            return false;
        }
        attachedToObject = target;
        targetPoint = hit.Point;
        targetIsCloudPlatform = IsCloud(target);
        if (Scene.Log.Loud)
        {
            Scene.Log.Line("player at:" + Position);
            Scene.Log.Line("gh hit point:" + targetPoint);
        }
        var over = targetPoint with { Y = hit.Collider!.Max.Y + overCloud };
        stopHeight = targetIsCloudPlatform && !Player.instance!.WouldBeInWall(over) ? over.Y : targetPoint.Y - dropDownOffsetY;
        goingUp = true;
        SetLine();
        SoundManager.instance.playSound("hook_shot", 0.8f);
        Player.instance!.ActivateGrapplingHook();
        return true;
    }

    private bool IsCloud(SceneObject target)
    {
        if (target.Layer != Layers.CloudPlatform) return target.Tag == "Cloud";
        if (target.Get<StickyBlock>() == null) return true;
        Scene.Log.Line("sticky moving block");
        return false;
    }

    protected override void FrameStep()
    {
        if (!goingUp && Scene.Log.Loud && Scene.Physics.Ray(Position, Vector2.UnitY, fruitSight, Layers.Mask(Layers.fruit)))
            Scene.Log.Line("hit");
        if (!goingUp || !Clock.Runs || Player.instance is not { } player) return;
        player.warpDetectFruit(magnetiseRadius);
        if (Position.Y >= stopHeight) return;       // too near to reel in: he hangs until he lets go
        Position = Position with { Y = MathF.Min(Position.Y + grapplingSpeed * Clock.Delta, stopHeight) };
        goingUp = Position.Y < stopHeight;
        if (!goingUp) Scene.Log.Line("GH DROP");
        player.CarryTo(Position);
        SetLine();
    }

    /// <summary>Shoots up from him and comes back with nothing, so that he sees that he tried.</summary>
    public void ComeBackEmpty()
    {
        SoundManager.instance.playSound("tongue", 0.8f);
        Scene.Tweens.Run(this, emptyWay, Stretch).Loop(2, Loops.BackAndForth).InGameTime().Then(Object.Destroy);

        void Stretch(float part)
        {
            targetPoint = Position + new Vector2(0, emptyReach * part);
            SetLine();
        }
    }

    private void SetLine()
    {
        headObject.Position = targetPoint;
        line.Tiles = new Vector2(1, MathF.Max(0, targetPoint.Y - Position.Y - lineStart) / line.Sprite!.Height);
    }

    public void BreakLineAndDestroy()
    {
        Scene.Log.Line("gh destroyandcleanup");
        attachedToObject = null;
        goingUp = false;
        Object.Destroy();
    }
}
