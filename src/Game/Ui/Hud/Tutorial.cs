namespace Plinder;

/// <summary>
/// The hint of the very first climb, without a word. In the first picture he jumps again in the air; once the player has done so
/// too, or is on his way up without it, there is a second one, where he jumps off a wall. It leaves when he has done that.
/// </summary>
public sealed class Tutorial : Component
{
    /// <summary>
    /// The hint waits outside on the left. Whoever has climbed past its place has seen both pictures; further up it would cover
    /// dangers that he may fall back to.
    /// </summary>
    public const int outside = -280, aboveStart = 500;
    private const string key = "first_play";
    private const int inside = 50, margin = 20;
    /// <summary>So far above the start he needs the wall more than a second jump.</summary>
    private const int onHisWay = 150;
    /// <summary>Over time and bar of the climb, which lie in the same place.</summary>
    private const int order = Ui.HUD + 10;
    private const int floor = -14, upperFloor = 8, wall = 58;
    private const float lowArc = 5, highArc = 8, pressLasts = 0.25f;

    // The picture lies on the ground below the start, around the middle of the shaft.
    private static readonly Vector2 onGround = new(112 - inside, -aboveStart - 48);
    /// <summary>How far the picture stays below the middle of the view, and below him.</summary>
    private const float belowView = 152, belowHim = 90;
    private static readonly Vector2 starts = new(-72, floor + 8);
    private static readonly Vector2 leaps = new(-52, floor + 8), again = new(-24, 6), lands = new(34, upperFloor + 8),
        leaves = new(72, upperFloor + 8);
    private static readonly Vector2 leapsAtWall = new(-16, floor + 8), clings = new(wall - 8, 6), slips = new(wall - 8, 0),
        landsOffWall = new(-40, upperFloor + 8), leavesOffWall = new(-72, upperFloor + 8);
    /// <summary>From him to the finger, which goes with him, and to the number of a press.</summary>
    private static readonly Vector2 finger = new(0, -11), below = new(0, -14);

    public bool isShowing;
    private readonly SceneObject hero = HeroPuppet.Make(order + 3), hand = new("hand"), ring = new("ring");
    private readonly SceneObject plate = new SceneObject("plate").At(onGround);
    private readonly SceneObject twoJumps = new("two jumps"), wallJump = new("wall jump");
    private float pressedFor = pressLasts;
    private bool isReadyForWall;

    public static readonly Template Template = new("first hint", o =>
    {
        var hint = new Tutorial();
        Fill(hint.twoJumps, -80, leaps.X + 10, floor, thickness: 2);
        Cloud(hint.twoJumps, 0, cells: 5);
        Fill(hint.wallJump, -80, leapsAtWall.X + 10, floor, thickness: 2);
        Cloud(hint.wallJump, -80, cells: 3);
        Fill(hint.wallJump, wall, wall + 6, 27, thickness: 27 - floor + 2);
        Number(hint.twoJumps, "1", leaps);
        Number(hint.twoJumps, "2", again);
        Number(hint.wallJump, "1", leapsAtWall);
        Number(hint.wallJump, "2", slips);
        Dots(hint.twoJumps, leaps, again, lowArc);
        Dots(hint.twoJumps, again, lands, highArc);
        Dots(hint.wallJump, slips, landsOffWall, highArc);
        hint.hand.Add(new SpriteRenderer("ui.hand", order + 4));
        hint.ring.Add(new SpriteRenderer("fx.ring", order + 2) { Frame = 2, Flash = SpriteSheets.Shared.Palette['s'] });
        o.Add(hint)
            .Add(hint.plate
                .Add(new Panel("ui.panel", 176, 66, order))
                .Add(hint.twoJumps)
                .Add(hint.wallJump)
                .Add(hint.ring)
                .Add(hint.hero)
                .Add(hint.hand));

        static void Fill(SceneObject place, float left, float right, float top, float thickness)
            => place.Add(new SceneObject("ground").At((left + right) / 2, top - thickness / 2)
                .Add(new Plate(right - left, thickness, SpriteSheets.Shared.Palette['5'], order + 1)));

        static void Cloud(SceneObject place, float left, int cells)
        {
            for (int i = 0; i < cells; i++)
            {
                var type = AutotileData.GetCloudPlatType(right: i < cells - 1, left: i > 0);
                var cell = new TerrainRenderer { Order = order + 1 };
                cell.Show(AutotileTextures.Shared.GetCloudPlatSprite(type));
                place.Add(new SceneObject("cloud").At(left + i * AutotileData.TILE_SIZE, upperFloor).Add(cell));
            }
        }

        // Where he is when the button is pressed.
        static void Number(SceneObject place, string number, Vector2 press)
            => place.Add(new SceneObject("number").At(press + below).Add(new Label(number, Face.Sign, Ink.Blue, order + 1)));

        static void Dots(SceneObject place, Vector2 from, Vector2 to, float arc)
        {
            for (float part = 0.2f; part < 0.95f; part += 0.2f)
                place.Add(new SceneObject("dot").At(HeroPuppet.On(from, to, arc, part))
                    .Add(new Plate(2, 2, SpriteSheets.Shared.Palette['r'], order + 1)));
        }
    });

    protected override void Started()
    {
        if (Outside.Prefs.GetInt(key) != 0)
        {
            Object.Active = false;
            return;
        }
        Outside.Prefs.SetInt(key, 1);
        PlayTutorial();
    }

    private bool IsPassed(Player player) => player.Position.Y > Position.Y - margin;

    public void PlayTutorial()
    {
        isShowing = true;
        Scene.Tweens.MoveLocalX(Object, inside, 1);
        ShowNext();
    }

    private void ShowTwoJumps()
    {
        (twoJumps.Active, wallJump.Active) = (true, false);
        Scene.Tweens.Sequence(hero)
            .Append(HeroPuppet.Move(hero, starts, leaps, 0.5f, 0, "hero.run")).Append(Press).Wait(pressLasts)
            .Append(HeroPuppet.Move(hero, leaps, again, 0.5f, lowArc, "hero.jump")).Append(Press).Wait(pressLasts)
            .Append(HeroPuppet.Move(hero, again, lands, 0.5f, highArc, "hero.jump"))
            .Append(HeroPuppet.Move(hero, lands, leaves, 0.4f, 0, "hero.run")).Wait(0.5f)
            .Then(ShowNext);
    }

    private void ShowWallJump()
    {
        (twoJumps.Active, wallJump.Active) = (false, true);
        Scene.Tweens.Sequence(hero)
            .Append(HeroPuppet.Move(hero, starts, leapsAtWall, 0.6f, 0, "hero.run")).Append(Press).Wait(pressLasts)
            .Append(HeroPuppet.Move(hero, leapsAtWall, clings, 0.6f, highArc, "hero.jump"))
            .Append(HeroPuppet.Move(hero, clings, slips, 0.3f, 0, "hero.slide")).Append(Press).Wait(pressLasts)
            .Append(HeroPuppet.Move(hero, slips, landsOffWall, 0.7f, highArc, "hero.jump"))
            .Append(HeroPuppet.Move(hero, landsOffWall, leavesOffWall, 0.3f, 0, "hero.run")).Wait(0.5f)
            .Then(ShowNext);
    }

    private void ShowNext()
    {
        if (!Object.Active) return;
        Scene.Tweens.Kill(hero);
        if (isReadyForWall) ShowWallJump();
        else ShowTwoJumps();
    }

    /// <summary>A short one: nobody jumps higher by holding the button.</summary>
    private void Press()
    {
        pressedFor = 0;
        ring.LocalPosition = hero.LocalPosition + finger;
    }

    protected override void FrameStep()
    {
        pressedFor += Clock.Delta;
        ring.Active = pressedFor < pressLasts;
        hand.LocalPosition = hero.LocalPosition + finger + new Vector2(0, ring.Active ? 3 : -1);
        if (!isShowing || Player.instance is not { } player) return;
        if (!isReadyForWall && (player.jumpAllowance == 0 || player.Position.Y > Position.Y - aboveStart + onHisWay))
        {
            isReadyForWall = true;
            ShowNext();
        }
        if (!IsPassed(player)) return;
        isShowing = false;
        Scene.Tweens.MoveLocalX(Object, outside, 1).Then(() => Object.Active = false);
    }

    /// <summary>The picture goes up with the view, and makes way when he falls. In frame steps it would tremble.</summary>
    protected override void PhysicsStep()
    {
        if (Player.instance is not { } player || GameCamera.instance is not { } view) return;
        float height = MathF.Min(view.Position.Y - belowView, player.Position.Y - belowHim) - Position.Y;
        plate.LocalPosition = onGround with { Y = MathF.Max(onGround.Y, height) };
    }
}
