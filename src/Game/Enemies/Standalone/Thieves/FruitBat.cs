namespace Plinder;

/// <summary>
/// A bat that flies to and fro, and sucks in the fruit around it once the player comes near. It grows fat on them, and gives
/// them all back when it is killed.
/// </summary>
public sealed class FruitBat : StandaloneEnemy
{
    public enum STATE { IDLE, CHASING, EATING, RETURNING }

    /// <summary>How far it sees fruit, from how far it sucks, and how far round the chosen fruit its meal reaches.</summary>
    private const float sight = 200, suckDistance = 75, mealRadius = 50;
    /// <summary>Distances from its mouth: where a fruit is swallowed, and where it counts as its prey when it dies.</summary>
    private const float swallowDistance = 2, preyDistance = 20;
    private const int stepsAfterTurn = 10, stepsBetweenMeals = 30, stepsBetweenKnockbacks = 40;
    private const float brakeSteps = 3.5f, returnPull = 0.012f, returnGap = 0.1f;

    public STATE state;
    public float flySpeed = 20;
    /// <summary>From a fruit's place to the point of it that is drawn to the mouth.</summary>
    public Vector2 fruitOffset = new(5.5f, -6.5f);
    public required SceneObject mouth, windEffect;
    /// <summary>0 thin, 1 fat, 2 obese.</summary>
    public int fatness;
    public int fruitEaten;

    /// <summary>Each by its fatness.</summary>
    private readonly FrameAnimation[] flying = Figures("fly"), startEating = Figures("gasp"), eating = Figures("suck");
    private readonly FrameAnimation[] knockback = Figures("gulp"), finishEating = Figures("close");
    private readonly FrameAnimation[] growing = [FrameAnimation.Of("fruitbat.swell"), FrameAnimation.Of("fruitbat.fat.swell")];
    private FrameAnimation pictures = null!;

    private readonly List<Collider> nearbyFruit = [];
    /// <summary>All that it has ever pulled at, also in other chunks.</summary>
    private readonly List<FruitBase> pulled = [];
    private List<Fruit>? allFruit;
    private List<FruitOnPath> allFruitOnPath = [];
    private NewEnemyPlayerHelper neph = null!;
    /// <summary>Steps until it may turn towards a fruit, begin a meal, and gulp.</summary>
    private int delay, seeDelay, knockbackDelay;
    private bool knockingBack;

    public static readonly Template Template = new("fruitBat", o =>
    {
        var bat = new FruitBat
        {
            mouth = new SceneObject("mouth").At(5, -3),
            windEffect = new SceneObject("wind")
                .At(9, -3)
                .Add(new SpriteRenderer("fruitbat.wind", EnemyParts.ShotOrder))
                .Add(new AnimatedElement("fruitbat.wind"))
                .Off(),
            deadSprite = new("fruitbat.dead"),
        };
        o.In(Layers.enemy)
            .Add(new Body { GravityScale = 0, Freeze = Freeze.Angle })
            .Add(new BoxCollider(14, 12))
            .Add(new SpriteRenderer("fruitbat.fly", EnemyParts.BodyOrder))
            .Add(new NewEnemyBase { passableEnemyTargets = [o] })
            .Add(new NewEnemyPlayerHelper { width = 140, height = 140 })
            .AppearsInPuff(y: 0)
            // As high as the body: rock that it missed would hold the bat for good.
            .Add(EnemyParts.WallFeeler(12, 0, bat.switchDirection, height: 12))
            .Add(bat.mouth)
            .Add(bat.windEffect)
            .Add(bat);
    });

    private static FrameAnimation[] Figures(string pose)
        => [FrameAnimation.Of("fruitbat." + pose), FrameAnimation.Of("fruitbat.fat." + pose),
            FrameAnimation.Of("fruitbat.obese." + pose)];

    public bool goingRight => Facing > 0;
    protected override bool Paces => state == STATE.IDLE && !Dead;

    protected override void Started()
    {
        neph = Get<NewEnemyPlayerHelper>()!;
        idleAnim();
    }

    protected override void LiveStep()
    {
        if (delay > 0) delay--;
        if (seeDelay > 0) seeDelay--;
        if (knockbackDelay > 0) knockbackDelay--;
        if (allFruit == null) FindFruit();
        if (state == STATE.IDLE) Cruise();
        else Eat();
        if (!pictures.PlayOn(sr)) return;
        if (knockingBack) finishKnockback();
        else if (state == STATE.EATING) eatAnim();
        else idleAnim();
    }

    public void idleAnim() => Play(flying[fatness]);
    public void eatAnim() => Play(eating[fatness]);

    public void finishKnockback()
    {
        knockingBack = false;
        eatAnim();
    }

    private void Play(FrameAnimation next) => (pictures = next).Restart(sr);

    /// <summary>Learns the fruit of its chunk, and puts back what the bat before it has left lying about.</summary>
    private void FindFruit()
    {
        if (neb.chunk?.Object is not { ActiveInTree: true } chunk) return;
        allFruit = chunk.GetAll<Fruit>();
        allFruitOnPath = chunk.GetAll<FruitOnPath>();
        foreach (var fruit in chunk.GetAll<FruitBase>()) fruit.reset();
    }

    // ---- the flight

    private void Cruise()
    {
        if (Rests())
        {
            rb.Velocity = default;
            return;
        }
        rb.Velocity += new Vector2(Facing * flySpeed, 0);
        if (rb.Velocity.X * Facing > flySpeed) rb.Velocity = new Vector2(Facing * flySpeed, 0);
        if (MathF.Abs(rb.Velocity.X) != flySpeed || !IsPresent || !neph.isPlayerInRange() || NearestFruit() is not { } target)
            return;

        rb.Velocity = (target - Position).Normalized() * flySpeed;
        if (delay == 0 && target.X != Position.X) Facing = target.X > Position.X ? 1 : -1;
        if (seeDelay == 0 && Vector2.Distance(target, mouth.Position) < suckDistance) BeginMeal(target);
    }

    private Vector2? NearestFruit()
    {
        Vector2? nearest = null;
        float least = float.MaxValue;
        Scene.Physics.Circle(Position, sight, nearbyFruit, Layers.Mask(Layers.fruit));
        foreach (var fruit in nearbyFruit)
        {
            var place = fruit.Position + fruitOffset;
            float distance = Vector2.Distance(Position, place);
            if (distance < least && fruit.Get<FruitBase>() != null && Sees(place)) (nearest, least) = (place, distance);
        }
        return nearest;
    }

    protected override void TurnRound()
    {
        base.TurnRound();
        delay = stepsAfterTurn;
    }

    // ---- the meal

    private void BeginMeal(Vector2 target)
    {
        seeDelay = stepsBetweenMeals;
        Scene.Physics.Circle(target, mealRadius, nearbyFruit, Layers.Mask(Layers.fruit));
        rb.Velocity = default;
        state = STATE.EATING;
        windEffect.Active = true;
        Play(startEating[fatness]);
    }

    private void Eat()
    {
        bool goesOn = false;
        foreach (var collider in nearbyFruit)
        {
            if (!collider.Exists() || !collider.Live || collider.Get<FruitBase>() is not { } fruit) continue;
            if (!Sees(fruit.Position + fruitOffset)) continue;
            goesOn = true;
            if (!pulled.Contains(fruit)) pulled.Add(fruit);
            fruit.magnetiseFruitToTransform(mouth);
            if (Vector2.Distance(fruit.Position + fruitOffset, mouth.Position) < swallowDistance) Swallow(fruit);
        }
        rb.Velocity = new Vector2(Braked(rb.Velocity.X), Braked(rb.Velocity.Y));
        if (!goesOn && !knockingBack) EndMeal();
    }

    private float Braked(float speed) => MathF.Sign(speed) * MathF.Max(0, MathF.Abs(speed) - flySpeed / brakeSteps);

    private void Swallow(FruitBase fruit)
    {
        fruit.Get<Collider>()!.On = false;
        fruit.Object.GetInChildren<SpriteRenderer>()!.Visible = false;
        SoundManager.instance.playSoundInRange("fruit_collect", Position);
        fruitEaten++;
        if (knockbackDelay > 0) return;
        knockbackDelay = stepsBetweenKnockbacks;
        knockingBack = true;
        Play(knockback[fatness]);
    }

    /// <summary>It is fat at half of its chunk's fruit and obese at all of them, but grows only once in a meal.</summary>
    private void EndMeal()
    {
        state = STATE.IDLE;
        windEffect.Active = false;
        bool grows = allFruit != null
            && (fatness == 0 ? fruitEaten >= allFruit.Count / 2 : fatness == 1 && fruitEaten == allFruit.Count);
        Play(grows ? growing[fatness++] : finishEating[fatness]);
    }

    protected override void ShowBody(bool visible)
    {
        base.ShowBody(visible);
        if (!visible) windEffect.Active = false;
    }

    // ---- giving it all back

    protected override void EndLife()
    {
        if (!Dead) DropFruits();
        windEffect.Active = false;
        base.EndLife();
    }

    public void DropFruits()
    {
        List<FruitBase> plain = [.. allFruit ?? []], riding = [.. allFruitOnPath];
        GiveBack(plain);
        GiveBack(riding);
        GiveBack([.. pulled.Except(plain).Except(riding)]);
    }

    /// <summary>Its prey flies to the player, one after another. The others go back to their places.</summary>
    private void GiveBack(List<FruitBase> list)
    {
        for (int k = 0; k < list.Count; k++)
        {
            var fruit = list[k];
            if (!IsStillToBeHad(fruit)) continue;
            if (Vector2.Distance(fruit.Position, mouth.Position) >= preyDistance)
            {
                fruit.reset();
                continue;
            }
            if (!pulled.Contains(fruit)) pulled.Add(fruit);
            fruit.stop();
            if (fruit is Fruit resting) resting.playerMagnetSpeed = returnPull;
            Scene.Tweens.After(this, k * returnGap, () => SendToPlayer(fruit)).RestingInPause();
        }
    }

    private static void SendToPlayer(FruitBase fruit)
    {
        if (!IsStillToBeHad(fruit)) return;
        fruit.magnetiseFruit();
        fruit.appear();
    }

    /// <summary>
    /// The player has died. A bat below his checkpoint never comes back, and must not take the fruit cup with it.
    /// </summary>
    protected override void Destroyed()
    {
        foreach (var fruit in pulled)
            if (IsStillToBeHad(fruit)) fruit.reset();
    }

    private static bool IsStillToBeHad(FruitBase fruit) => fruit.Exists() && !fruit.pickedUp;
}
