namespace Plinder;

/// <summary>One step of running, turning, sliding and falling.</summary>
public sealed partial class Player
{
    // Contact lasts this many steps before a runner turns round: at a right wall he is quicker.
    private const int rightTurnDelay = 2, leftTurnDelay = 4;
    private const int refillSteps = 3;
    /// <summary>He climbs out of clouds so far a step, unless he falls faster than this.</summary>
    private const float climbStep = 2, climbableFall = 100;
    /// <summary>He reaches so far up on to a cloud: his feet may be a little below its picture.</summary>
    private const float climbReach = 12;
    /// <summary>So far below the top of a ledge his feet may be, and he still steps up.</summary>
    private const float stepHeight = 6;
    private static readonly uint inTheWayOfAStep = Layers.Ground
        | Layers.Mask(Layers.deadly, Layers.enemy, Layers.walkableEnemy, Layers.melee, Layers.missile);
    /// <summary>So wide a part of his head may be under a ledge, and he slips past its end: more if he flies that way.</summary>
    private const float slipWidth = 8, slipWidthOnHisWay = 12;
    /// <summary>He slips so far a step, but all the way at once if he would hit the ledge in this one.</summary>
    private const float slipStep = 4;
    /// <summary>He sees the ledge so many steps before he meets it.</summary>
    private const int slipForesight = 3;
    /// <summary>So much of his speed a wall takes in a step.</summary>
    private const float wallGrip = 0.2f;
    private const float vacuumPull = 80;

    /// <summary>Steps still to skip after leaving a bubble or a cannon.</summary>
    public int jumpedOutOfBubble;
    private int bottomCollidedTime, collidingTime, sideCollidedTime, slidingTime;
    private bool beltSpeed;
    private bool bounced;
    private readonly List<Collider> atFeet = [];
    /// <summary>What has borne him since his last step.</summary>
    private Collider? footing;
    /// <summary>What has stood in his way since then.</summary>
    private Collider? hindrance;
    /// <summary>The wall that he slides down, or has just left, began at his head and not at his feet.</summary>
    private bool metLowerEnd;
    private bool _iceSliding, _iceSkid;
    private float _iceBoost;
    private float fallingTime;

    public bool iceSliding => _iceSliding;
    private bool AnySide => leftColliding || rightColliding;
    /// <summary>Where something has stood in his way: -1 or 1, or 0 for nowhere.</summary>
    private int HinderedWay => hindrance == null ? 0 : MathF.Sign(currentHorizontalVelocity);

    private void UpdatePhysics()
    {
        if (jumpedOutOfBubble >= 1)
        {
            jumpedOutOfBubble--;
            return;
        }
        bottomColliding = IsGrounded(GroundedCollisionCheck.NORMAL);
        bottomCollidedTime = bottomColliding ? bottomCollidedTime + 1 : 0;
        if (mudStuck)
        {
            bottomColliding = true;
            rb.Velocity = new Vector2(Math.Clamp(rb.Velocity.X, -mudVelocity, mudVelocity), Math.Clamp(rb.Velocity.Y, -5, 200));
        }
        if (pipeStuck || IsRidingCable)
        {
            rb.Velocity = default;
            return;
        }
        var down = VerticalCollision(way: -1, length: 6);
        topColliding = IsTopColliding();
        var left = SideCollision(-1);
        var right = SideCollision(1);
        string walls = bottomColliding && !jumped ? "Default bouncepin" : "Default";
        leftColliding = IsLeftSideColliding(walls);
        rightColliding = IsRightSideColliding(walls);
        if (flowerJumpNoGravity && (bottomColliding || AnySide || !FliesLevel)) DisableFlowerNoGravity();
        if (!IsAlive()) return;     // no wall turns or moves who dies

        if (!IsOnConveyor())
        {
            slowed = quickened = false;
            currentHorizontalVelocity = cachedHorizontalVel * SignOf(currentHorizontalVelocity);
        }
        int cushion = jumped ? 0 : MeetRubberWalls();
        bool clearsBasket = hindrance?.Body?.Object.Get<HotAirBalloon>() != null
            && Position.Y - halfHeight > hindrance.Max.Y;
        int brushed = oldRightColliding ? 1 : oldLeftColliding ? -1 : HinderedWay;
        RefillJumps();
        bool steps = StepUp();
        // A cloud that he rises through is no floor to run on: it would throw him back from a wall or the end of a ledge.
        bool flies = !bottomColliding || footing == null && !mudStuck && rb.Velocity.Y > 0;
        bool runs = !flies && !steps;
        TurnAtWalls(cushion, runs);
        if (runs) KeepPace();
        MarkIce(down, left, right);
        if (AnySide && !bottomColliding && !steps && !jumped && !IsAnyStopFlagOn() && !IsMuscleYolkTransforming())
            SlideDownWall(left, right);
        if (!AnySide && flies)
        {
            slidingTime = 0;
            if (brushed != 0) RunOnPastLedge(brushed, clearsBasket);
        }
        if (!bottomColliding) ClimbOutOfCloud();
        if (flies && !AnySide) SlipPastCorner();
        if (rb.Velocity.Y < -cappedVelocity) SetSpeedY(-cappedVelocity);
        if (bottomColliding && !oldBottomColliding && rb.Velocity.Y < 0) Land();
        if (!bottomColliding && rb.Velocity.Y > 0 && FindRubber(VerticalCollision(way: 1, length: 10)) is { } ceiling)
            HitRubber(ceiling);

        if (!jumped && (AnySide || bottomColliding && IsJumpAllowanceAtMax())) currentPlayerAnimator.EndRolling();
        (oldLeftColliding, oldRightColliding, oldBottomColliding) = (leftColliding, rightColliding, bottomColliding);
        jumped = false;
        fallingTime = rb.Velocity.Y > 0 ? 0 : fallingTime + Clock.Step;
    }

    /// <summary>
    /// On the ground he runs. Who was thrown runs on as fast as he landed, but what a belt gives or takes lasts until the next
    /// firm ground.
    /// </summary>
    private void KeepPace()
    {
        bool belt = slowed || quickened;
        // A flipper throws him between two steps, while he still counts as standing on it.
        if (impulseFlipperActive || IsHalted) return;
        if (!belt && !beltSpeed && MathF.Abs(rb.Velocity.X) >= HorizontalVelocity)
        {
            // His next jump goes that way too. While he still rises past a ledge, it is a jump off its side.
            if (rb.Velocity.Y <= 0) currentHorizontalVelocity = HorizontalVelocity * SignOf(rb.Velocity.X);
            return;
        }
        SetSpeedX((quickened ? 1.5f : slowed ? 0.5f : 1) * cachedHorizontalVel * SignOf(currentHorizontalVelocity));
        beltSpeed = belt;
    }

    private void SetSpeedX(float x) => rb.Velocity = rb.Velocity with { X = x };
    private void SetSpeedY(float y) => rb.Velocity = rb.Velocity with { Y = y };

    private bool IsOnConveyor()
    {
        foreach (var collider in collidersToDisable)
            if (collider.Object.Layer == Layers.heels && Scene.Physics.Touches(collider, Layers.Mask(Layers.conveyor)))
                return true;
        return false;
    }

    // ---- rubber

    /// <summary>Rubber walls take his jumps, and in the air they throw him back.</summary>
    /// <returns>The side on which he has met one: -1 or 1, or 0 for none.</returns>
    private int MeetRubberWalls()
    {
        float vx = rb.Velocity.X;
        int side = Meet(1) ? 1 : Meet(-1) ? -1 : 0;
        if (bottomColliding) return side;
        currentHorizontalVelocity = HorizontalVelocity * SignOf(Object.LocalScale.X);
        SetSpeedX(vx);
        return side;

        bool Meet(int way)
        {
            var (lower, upper) = SideCollision(way);
            return Bounce(lower, -way) | Bounce(upper, -way);
        }

        bool Bounce(Hit hit, int away)
        {
            if (hit.Collider is not { Tag: "Rubber" } rubber) return false;
            jumpAllowance = 0;
            bounced = true;
            vx = away * HorizontalVelocity;
            HitRubber(rubber);
            return true;
        }
    }

    private static Collider? FindRubber((Hit First, Hit Second) hits)
        => hits.First.Collider?.Tag == "Rubber" ? hits.First.Collider
        : hits.Second.Collider?.Tag == "Rubber" ? hits.Second.Collider : null;

    private static void HitRubber(Collider rubber)
    {
        SoundManager.instance.playSound("rubber", 1);
        if (rubber.Object.Get<AnimatedElement>() is { started: false } wobble) wobble.start();
    }

    // ---- ground and walls

    private void RefillJumps()
    {
        if (!bottomColliding && !AnySide)
        {
            collidingTime = 0;
            return;
        }
        collidingTime++;
        if (!periodicFootDust.Playing && !IsAnyStopFlagOn() && !mudStuck && !beaming) periodicFootDust.Play(true);
        if (collidingTime < refillSteps) return;
        if (!stuck) ReplenishJumpCount();
        collidingTime = 0;
    }

    /// <summary>Whatever stops a runner turns him round, at any height and whether his probes see it or not.</summary>
    private void TurnAtWalls(int cushion, bool runs)
    {
        int stop = cushion;
        // What gives way leaves him some speed.
        if (footing != null && hindrance != null && MathF.Abs(rb.Velocity.X) < 1 && !IsAnyStopFlagOn())
            stop = MathF.Sign(currentHorizontalVelocity);
        footing = hindrance = null;
        if (IsHalted) return;
        if (runs && (rightColliding || stop > 0)) Turn(-1, rightTurnDelay);
        else if (runs && (leftColliding || stop < 0)) Turn(1, leftTurnDelay);
        else sideCollidedTime = 0;

        void Turn(int way, int delay)
        {
            if (sideCollidedTime <= delay && oldBottomColliding)
            {
                sideCollidedTime++;
                return;
            }
            currentHorizontalVelocity = way * HorizontalVelocity;
            SetSpeedX(currentHorizontalVelocity);
            Position += new Vector2(way, 0);
            sideCollidedTime = 1;
        }
    }

    private void SlideDownWall((Hit, Hit) left, (Hit, Hit) right)
    {
        float vx = rb.Velocity.X;
        SceneObject? wall = null;
        Body? wallBody = null;
        bool holds = false;
        var (lower, upper) = leftColliding ? left : right;
        Look(lower);
        Look(upper);
        if (holds) return;

        metLowerEnd = !lower && (metLowerEnd || slidingTime == 0);
        float speed = SpeedAlongWall(wall, wallBody, vx);
        if (speed == 0) speed = rb.Velocity.X;
        if (wallBody == null && (leftColliding && speed < 0 || rightColliding && speed > 0))
        {
            // Walls stand on the grid, and so does who slides down them.
            Position = Position with { X = MathExt.RoundToNearestMultiple(Position.X - 8, 16) + 8 };
            speed = 0;
        }
        float vy = rb.Velocity.Y;
        if (_iceSliding) SlideOnIce(wall, vy);
        else if (!impulseFlipperActive)
        {
            // The end of a floor does not slow his rise, nor does a wall while he is half-way through the cloud beside it.
            bool risesFreely = vy > 0 && (IsEndOfFloor(wall) || RestOfCloud(2 * halfHeight + climbReach) > 0);
            float grip = risesFreely ? 0 : wallGrip;
            rb.Velocity = new Vector2(speed, vy + (stickyVelocity - vy) * grip);
        }
        slidingTime++;

        void Look(Hit hit)
        {
            if (hit.Collider == null) return;
            if (hit.Collider.Object.Get<Spring>() != null) holds = true;
            if (hit.Collider.Object.Get<StickyBlock>() is { } sticky)
            {
                holds = true;
                sticky.StickPlayer();
            }
            wall = hit.Collider.Object;
            if (wallBody == null || wallBody.Velocity.X == 0) wallBody = hit.Collider.Body;
        }
    }

    /// <summary>What he touches is a floor's end and no wall: a single cell, with nothing solid above and below it.</summary>
    private bool IsEndOfFloor(SceneObject? wall)
    {
        if (wall?.Get<BoxCollider>() is not { Body: null } end) return false;
        return !IsSolid(end.Max.Y + 1) && !IsSolid(end.Min.Y - 1);

        bool IsSolid(float y)
        {
            float x = MathF.Sign((end.Min.X + end.Max.X) / 2 - Position.X) * (halfWidth + sideReach);
            return ProbePastClouds(x, y - Position.Y, 0.1f) is { IsTrigger: false };
        }
    }

    /// <summary>
    /// A ledge that he brushes in a jump takes his pace. Once he has risen past it he runs on over it; if his head has met its
    /// lower end, he flies on under it. Else he would hang in the air there and fall straight down.
    /// </summary>
    /// <param name="clearsBasket">
    /// It was the rim of a balloon's basket, and his feet have just come over it. A basket gives way, and so leaves him a little of
    /// his pace.
    /// </param>
    private void RunOnPastLedge(int way, bool clearsBasket)
    {
        bool hasPace = MathF.Abs(rb.Velocity.X) >= 1 && !clearsBasket;
        if (rb.Velocity.Y <= 0 && !metLowerEnd || hasPace || IsAnyStopFlagOn()) return;
        currentHorizontalVelocity = way * HorizontalVelocity;       // a jump from here goes that way too
        SetSpeedX(currentHorizontalVelocity);
    }

    /// <summary>
    /// Whose rise ends while his feet are in a cloud, or a hair below, climbs out on to it. So no jump is all but won, and no
    /// wall beside a cloud lets him slide through.
    /// </summary>
    private void ClimbOutOfCloud()
    {
        if (rb.Velocity.Y > 0 || rb.Velocity.Y < -climbableFall) return;
        if (flowerJumpNoGravity || mudStuck || IsAnyStopFlagOn()) return;
        float rest = RestOfCloud(climbReach);
        if (rest == 0 || HasCeiling(rest)) return;
        Position += new Vector2(0, MathF.Min(rest, climbStep));
        SetSpeedY(0);
    }

    /// <summary>
    /// Who would hit the end of a ledge with a part of his head is moved aside and rises past it, if no thorns are there. He
    /// does not slip past what answers his head, such as a bumper, a jelly or an alarm clock.
    /// </summary>
    private void SlipPastCorner()
    {
        if (rb.Velocity.Y <= 0 || IsAnyStopFlagOn()) return;
        float rise = rb.Velocity.Y * Clock.Step * slipForesight + headPinch;
        // A jump from beside the ledge takes him under it in its first step.
        float ahead = rb.Velocity.X * Clock.Step;
        var (left, right) = (Ledge(MathF.Min(ahead, 0) - halfWidth), Ledge(MathF.Max(ahead, 0) + halfWidth));
        if (left == null == (right == null)) return;
        int way = left != null ? 1 : -1;
        var ledge = (left ?? right)!;
        if (ledge.Object.Get<IStruckByHead>() != null) return;
        float slip = MathF.Max(0, halfWidth + (way > 0 ? ledge.Max.X - Position.X : Position.X - ledge.Min.X));
        float widest = rb.Velocity.X * way > 0 ? slipWidthOnHisWay : slipWidth;
        if (slip > widest || Ledge(way * (widest - halfWidth)) != null) return;
        if (!IsFree(halfHeight) || !IsFree(-halfHeight)) return;
        var above = Position + new Vector2(way * slip, 2 * halfHeight);
        if (Scene.Physics.BoxCast(above, deathCollider.Size, Vector2.UnitY, rise, Layers.Mask(Layers.deadly))) return;
        bool hitsNow = ledge.Min.Y < Position.Y + halfHeight + rb.Velocity.Y * Clock.Step;
        Position += new Vector2(way * MathF.Min(slip + 0.1f, hitsNow ? widest : slipStep), 0);
        if (rb.Velocity.X * way < 0) SetSpeedX(0);      // or he would run under it again

        Collider? Ledge(float x)
        {
            // The look up starts a little below his head. So it meets the cell of a wall beside him, and not the next one above.
            const float startsBelow = 2;
            var first = ProbePastClouds(x, halfHeight - startsBelow, rise + startsBelow);
            if (first is not { Tag: "Default", IsTrigger: false }) return null;
            // What begins lower than his head stands beside him.
            return first.Min.Y > Position.Y + halfHeight - headPinch ? first : null;
        }

        bool IsFree(float y)
            => Probe(way * halfWidth, y, new Vector2(way, 0), slip, Layers.Ground).Collider is null or { OneWay: true };
    }

    /// <summary>How far the clouds that he is in reach above his feet. Those that reach higher than this don't count.</summary>
    private float RestOfCloud(float highest)
    {
        float feet = Position.Y - halfHeight, rest = 0;
        var size = new Vector2(2 * halfWidth - 1, highest);
        Scene.Physics.Box(new Vector2(Position.X, feet + highest / 2), size, atFeet, Layers.Seen);
        foreach (var cloud in atFeet)
            if (cloud is { OneWay: true, IsTrigger: false } && cloud.Max.Y <= feet + highest)
                rest = MathF.Max(rest, cloud.Max.Y - feet);
        return rest;
    }

    /// <summary>
    /// Whose feet are all but over the ledge that he has jumped against steps up on to it, unless something is in his way.
    /// </summary>
    private bool StepUp()
    {
        if (footing != null || jumped || IsAnyStopFlagOn() || IsMuscleYolkTransforming()) return false;
        int way = rightColliding ? 1 : leftColliding ? -1 : HinderedWay;
        if (way == 0 || rb.Velocity.X * way < 0 || rb.Velocity.Y > 0 || rb.Velocity.Y < -climbableFall) return false;
        float beyond = way * (halfWidth + sideReach);
        var ledge = Probe(beyond, stepHeight - halfHeight, -Vector2.UnitY, stepHeight + 1, Layers.Mask(Layers.scenery));
        if (ledge is not { Distance: > 0, Collider: { Tag: "Default", IsTrigger: false, Body: null } }) return false;
        float rest = stepHeight - ledge.Distance;
        if (HasCeiling(rest, clouds: false)) return false;
        var place = Position + new Vector2(way * 2 * halfWidth, rest + 0.5f);      // he is a hair higher than a cell
        Scene.Physics.Box(place, new Vector2(2 * halfWidth - 1, 2 * halfHeight), atFeet, inTheWayOfAStep);
        if (atFeet.Exists(thing => !thing.OneWay)) return false;
        Position += new Vector2(0, MathF.Min(rest + 0.1f, climbStep));
        currentHorizontalVelocity = way * HorizontalVelocity;
        rb.Velocity = new Vector2(rest < climbStep ? currentHorizontalVelocity : 0, 0);
        return true;
    }

    private float SpeedAlongWall(SceneObject? wall, Body? body, float vx)
    {
        if (body != null)
        {
            if (body.Object.Get<Vacuum>() == null) return body.Velocity.X;
            return body.Velocity.X * vx > -100 ? Towards(body.Object) : vx;
        }
        if (wall?.Get<Vacuum>() != null) return Towards(wall);
        return slidingTime >= 1 && (leftColliding ? vx > 0 : vx < 0) ? 0 : vx;

        float Towards(SceneObject vacuum) => vacuum.Position.X < Position.X ? -vacuumPull : vacuumPull;
    }

    private void SlideOnIce(SceneObject? wall, float vy)
    {
        if (slidingTime == 0) _iceBoost = vy > 0 ? 0.11f * vy : 0;
        else _iceBoost *= topColliding ? 0.9f * 0.99f : 0.99f;
        vy += (stickyVelocity - vy) * 0.1f;
        if (vy <= 0) _iceBoost *= 0.97f;
        if (slidingTime <= 2 && wall?.Get<BoxCollider>() is { } box)
        {
            if (rightColliding && !leftColliding) Position = Position with { X = box.Min.X - (halfWidth + 0.1f) };
            else if (leftColliding && !rightColliding) Position = Position with { X = box.Max.X + halfWidth + 0.1f };
        }
        rb.Velocity = new Vector2(0, vy + _iceBoost);
    }

    private void MarkIce((Hit First, Hit Second) down, (Hit First, Hit Second) left, (Hit First, Hit Second) right)
    {
        _iceSkid = false;
        if (AnySide && !bottomColliding)
        {
            _iceSliding = false;
            if (leftColliding)
            {
                if (rb.Velocity.X < 100)
                {
                    Wall(left.First, -90);
                    Wall(left.Second, -90);
                }
            }
            else if (rb.Velocity.X > -100)
            {
                Wall(right.First, 90);
                Wall(right.Second, 90);
            }
        }
        else if (!AnySide && bottomColliding)
        {
            if (bottomCollidedTime == 5) TakeAwayDoubleJumpInvincibility();
            Floor(down.First);
            Floor(down.Second);
        }

        void Wall(Hit hit, float angle)
        {
            if (hit.Collider?.Object.Get<IceTile>() == null) return;
            _iceSliding = true;
            float edge = angle < 0 ? hit.Collider.Max.X : hit.Collider.Min.X;
            EmitSkidMark(new Vector2(edge - 5, Position.Y), angle);
        }

        void Floor(Hit hit)
        {
            if (hit.Collider?.Object.Get<IceTile>() == null) return;
            _iceSkid = true;
            EmitSkidMark(new Vector2(Position.X, hit.Collider.Position.Y), 0);
        }
    }

    private void Land()
    {
        TakeAwayDoubleJumpInvincibility();
        slidingTime = 0;
        metLowerEnd = false;
        float foot = (FallsPastGround ? -8 : 8) * Object.LocalScale.X;      // he brushes the end of a ledge with his heel
        EmitDust(count: 10, x: (foot, foot), y: (-8, -4), xSpeed: (-50, 50), ySpeed: (0, 0));
        if (bounced || FindRubber(VerticalCollision(way: -1, length: 6)) is not { } floor) return;
        bounced = true;
        SetSpeedY(200);
        HitRubber(floor);
    }
}
