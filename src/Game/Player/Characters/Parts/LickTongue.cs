namespace Plinder;

/// <summary>Shoots from Lick's head to the nearest fruit in reach, and takes it.</summary>
public sealed class LickTongue : Component
{
    private const float speed = 2000, retractTime = 0.1f, upwardReach = 200, upwardSpeed = 1500;
    /// <summary>Behind his head, whose open mouth shows the root. In a jump he is one picture: in front of it.</summary>
    private const int behindHead = 9, inFrontOfFace = 11;

    public static bool tongueShooting;
    /// <summary>Degrees from straight up, positive to the left.</summary>
    public static float tongueAngle;
    /// <summary>False while he hangs by it.</summary>
    public static bool tongueAllowed;

    public required SceneObject head, tongueObject, line, tip;
    public float pickFruitRadius = 48;
    public uint onlyFruitMask = Layers.Mask(Layers.fruit);
    /// <summary>From the corner that a fruit hangs by to its middle.</summary>
    public Vector2 smallFruitOffset = new(9, -9);
    private readonly List<Collider> inReach = [];
    private Collider? collidingFruit;

    public static SceneObject Make(SceneObject head)
    {
        var line = new SceneObject("line").Add(new SpriteRenderer("lick.tongue", behindHead));
        var tip = new SceneObject("tip").Add(new SpriteRenderer("lick.tongue.tip", behindHead));
        var tongue = new SceneObject("tongueObject").Off().Add(line).Add(tip);
        return new SceneObject("tongue")
            .Add(tongue)
            .Add(new LickTongue { head = head, tongueObject = tongue, line = line, tip = tip });
    }

    protected override void Enabled() => tongueShooting = false;
    protected override void Disabled() => tongueShooting = false;

    protected override void FrameStep()
    {
        if (Player.instance is not { } player) return;
        Object.LocalPosition = head.LocalPosition;
        Object.LocalScale = player.Object.LocalScale;       // mirrored twice, it points where it is told
        if (tongueShooting || !tongueAllowed || !Clock.Runs || player.ShouldLickHeadDisappear()) return;
        collidingFruit = NearestFruit();
        if (collidingFruit != null) Shoot(player, collidingFruit.Position + smallFruitOffset - Position, speed);
    }

    /// <summary>A slower, longer lick at the first fruit straight above him. He does not do this by himself.</summary>
    public void CheckFruits()
    {
        if (tongueShooting || Player.instance is not { } player) return;
        var hit = Scene.Physics.Ray(Position, Vector2.UnitY, upwardReach, onlyFruitMask);
        if (!hit) return;
        Scene.Log.Line("hit");
        collidingFruit = hit.Collider;
        Shoot(player, hit.Point - Position, upwardSpeed);
    }

    private Collider? NearestFruit()
    {
        Scene.Physics.Circle(Position, pickFruitRadius, inReach, onlyFruitMask);
        Collider? nearest = null;
        foreach (var fruit in inReach)
            if (nearest == null || WayTo(fruit) < WayTo(nearest)) nearest = fruit;
        return nearest;

        float WayTo(Collider fruit) => Vector2.Distance(fruit.Position, Position);
    }

    private void Shoot(Player player, Vector2 diff, float pace)
    {
        tongueShooting = true;
        tongueAngle = float.RadiansToDegrees(MathF.Atan2(-diff.X, diff.Y));
        int direction = Player.GetHeadFrame(tongueAngle);
        if (Scene.Log.Loud) Scene.Log.Line($"TongueAngle:{tongueAngle}, frame:{direction}");
        player.lickCurrentHeadSprite = player.GetCorrectLickHead(tongueAngle);

        float length = diff.Length();
        tongueObject.LocalPosition = PlayerAnimatorLick.tongueOffsets[direction];
        tongueObject.LocalAngle = tongueAngle;
        tongueObject.Active = true;
        Stretch(0);
        Scene.Tweens.Run(this, length / pace, part => Stretch(length * part)).Then(() => HideTongue(player, length));
    }

    private void HideTongue(Player player, float length)
    {
        if (collidingFruit.Exists() && collidingFruit.Live) player.CollideWithFruit(collidingFruit);
        collidingFruit = null;
        Scene.Tweens.Run(this, retractTime, part => Stretch(length * (1 - part)))
            .Then(() => tongueShooting = tongueObject.Active = false);
    }

    private void Stretch(float length)
    {
        float toFace = tongueObject.LocalPosition.Length();
        line.LocalPosition = new Vector2(0, -toFace);
        line.LocalScale = new Vector2(1, length + toFace);
        tip.LocalPosition = new Vector2(0, length);
        line.Get<SpriteRenderer>()!.Order = tip.Get<SpriteRenderer>()!.Order
            = Player.instance?.head?.sprite == null ? inFrontOfFace : behindHead;
    }
}
