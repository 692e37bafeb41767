/*
 * Runs in PhysicsStep as a loop of following, chasing and biting, with _targetObjT deciding: null
 * means follow the player and search, anything else means chase. Chase starts the bite when it is
 * close enough, and the bite's own frames then strike the prey and let it go. Display picks state
 * and direction from the movement just made, and Animate draws it, so their order matters.
 * CheckPlayersLife comes last, since it may destroy the tongs.
 */
namespace Plinder;

/// <summary>The tongs: they keep at the player's heels, fly at the nearest enemy or fruit, and bite.</summary>
public sealed partial class PowerUpPet : Component, IDefiesDeath
{
    /// <summary>
    /// The order is that of the rows in sprites, which are looked up by the number of the state.
    /// </summary>
    public enum State { bite, fly, walk }

    private const float _fGap = 1f / 15;
    /// <summary>
    /// Frames of the bite on which it sounds and on which it strikes. The bite picture needs more
    /// than three frames, or the strike is never reached.
    /// </summary>
    private const int chompFrame = 1, biteFrame = 3;
    /// <summary>
    /// Height limits are taken from the player, the radius from the tongs: enemies count from 160
    /// below him to 256 above, fruit 256 both ways.
    /// </summary>
    private const float _detectionRadius = 160, _playerRange = 256, yBelowMax = -160, biteReach = 10;
    private const float chaseGain = 0.01f, chaseDrag = 0.9f, turnsAtSpeed = 20;

    public required PowerUpHeartsController heartsController;
    public bool deathDefyingPet;
    public int deathDefyingPetLives = 1;

    /// <summary>By <see cref="State"/>.</summary>
    private readonly Look[][] sprites = [Look.All("pet.tongs.bite"), Look.All("pet.tongs.fly"), Look.All("pet.tongs.walk")];
    private readonly List<Collider> found = [];
    private Player _player = null!;
    private State _state = State.walk;
    private Collider? _targetObjT;
    private Vector2 _targetPos;
    private float _enemyLerp, _cooldown, _t;
    private int _index;
    /// <summary>The player has died, and it waits for him to be back.</summary>
    private bool dying;

    public static readonly Template Template = new("PowerUpPet", o => o
        .Add(new SpriteRenderer("pet.tongs.fly", Pet.PetOrder))
        .Add(new PowerUpPet { heartsController = PowerUpHeartsController.AddTo(o, Pet.HeartsAbove, badgePlace: new(0, 12)) }));

    protected override void Created() => _player = Player.instance!;

    public void SetRegular() => deathDefyingPet = false;

    public void SetDeathDefying()
    {
        deathDefyingPet = true;
        deathDefyingPetLives = IDefiesDeath.Lives;
        heartsController.ShowLives(deathDefyingPetLives);
    }

    protected override void PhysicsStep()
    {
        if (_targetObjT != null) Chase(_targetObjT);
        else
        {
            // Each chase starts slowly again.
            _enemyLerp = 0;
            FollowPlayer();
            if (_cooldown > 0) _cooldown -= Clock.Step;
            else SearchTarget();
        }
        Display();
        Animate();
        CheckPlayersLife();
    }

    // ---- hunting

    private static bool IsFruit(Collider thing) => thing.Object.Get<FruitBase>() != null;
    /// <summary>
    /// Asked when searching, while chasing and once more at the strike, since prey can be lost at
    /// any point between.
    /// </summary>
    private bool IsWorthABite(Collider thing)
        => thing.Live && (IsFruit(thing) ? !_player.beaming : thing.Object.IsOpenTo(Attack.Bite));

    /// <summary>Enemies first, so that a fruit wins only when it is nearer.</summary>
    private void SearchTarget()
    {
        // Shared by both searches: with an enemy at 100, a fruit at 120 loses and one at 80 takes
        // its place.
        float nearest = _detectionRadius;
        Search(Pet.PreyLayers, yBelowMax);
        Search(Layers.Mask(Layers.fruit), -_playerRange);

        void Search(uint layers, float lowest)
        {
            Scene.Physics.Circle(Position, _detectionRadius, found, layers);
            foreach (var thing in found)
            {
                float above = thing.Position.Y - _player.Position.Y, distance = Vector2.Distance(thing.Position, Position);
                if (above <= lowest || above >= _playerRange || distance >= nearest || !IsWorthABite(thing)) continue;
                nearest = distance;
                _targetObjT = thing;
                _targetPos = thing.Position;
            }
        }
    }

    private void Chase(Collider prey)
    {
        // Also after what another has killed: it would follow the body down the tower.
        if (_state != State.bite && !IsWorthABite(prey))
        {
            _targetObjT = null;
            return;
        }
        // Prey that has been switched off leaves the last place standing, and a bite under way
        // finishes there.
        if (prey.Object.ActiveInTree) _targetPos = (prey.Min + prey.Max) / 2;
        // Speed left over from following fades, so that it does not carry them off after the
        // chase.
        _vels *= chaseDrag;
        // The share of the remaining way grows by 0.01 a step: from 100 units off, the first step
        // covers 1, the second 2% of the other 99. After 100 steps it would be the whole way.
        _enemyLerp = MathF.Min(_enemyLerp + chaseGain, 1);
        Position = Vector2.Lerp(Position, _targetPos, _enemyLerp);
        if (Vector2.Distance(Position, _targetPos) < biteReach) setState(State.bite);
    }

    private void Bite()
    {
        _vels = default;
        // Three frames have passed since the bite began, and something else may have taken the
        // prey.
        if (_targetObjT == null || !IsWorthABite(_targetObjT)) return;
        if (IsFruit(_targetObjT)) _player.CollideWithFruit(_targetObjT);
        else _targetObjT.Object.Strike(Attack.Bite);
    }

    // ---- showing

    private void setState(State state)
    {
        // Display calls this in each step; without the return the animation would stay on its
        // first frame.
        if (state == _state) return;
        _state = state;
        Get<SpriteRenderer>()!.Order = state == State.bite ? Pet.AtWorkOrder : Pet.PetOrder;
        _index = 0;
        _t = _fGap;
        if (state == State.bite) _enemyLerp = 0;
    }

    private void Display()
    {
        // Slow drifting gives 0, which keeps the last direction instead of flickering to and fro.
        // A scale of 0 would also make the picture vanish.
        float way = _targetObjT != null ? _targetPos.X - Position.X : MathF.Abs(_vels.X) > turnsAtSpeed ? _vels.X : 0;
        if (way != 0) Object.LocalScale = new Vector2(MathF.Sign(way), 1);
        if (_targetObjT == null) setState(_matchingPlayerY && _player.bottomColliding ? State.walk : State.fly);
        else if (_state != State.bite) setState(State.fly);
    }

    private void Animate()
    {
        _t -= Clock.Step;
        if (_t < 0)
        {
            _t += _fGap;
            // Advanced before StepBite, so a bite entered at 0 sees 1, 2, 3 and so on, and 0 only
            // when it has gone round. The strike falls about 0.2 seconds in.
            _index = (_index + 1) % sprites[(int)_state].Length;
            if (_state == State.bite) StepBite();
        }
        Get<SpriteRenderer>()!.Show(sprites[(int)_state][_index]);
    }

    private void StepBite()
    {
        if (_index == chompFrame) SoundManager.instance.playSound("chomp", Chance.Range(0.8f, 1.2f), 0.8f);
        if (_index == biteFrame) Bite();
        if (_index != 0) return;
        _targetObjT = null;
        // This also resets _index and _t, so Animate goes on to draw the first picture of flying.
        setState(State.fly);
    }

    // ---- when he dies

    private void CheckPlayersLife()
    {
        if (_player.dying)
        {
            dying = true;
            // With hearts they stay, and dying remembers the death until he is back.
            if (deathDefyingPet) return;
            removeMe();
            _player.EndPetEnemy();
        }
        else if (dying && !_player.respawning)
        {
            // Cleared first, so that one death costs one life. The count passed on still includes
            // the lost heart, which bursts at the end of the row.
            dying = false;
            heartsController.ShowLoss(deathDefyingPetLives, RemoveLife);
        }
    }

    private void RemoveLife()
    {
        // Taken off before it is shown: 3 becomes 2, and the badge shows 2. At 0 the badge is
        // hidden and the tongs go.
        heartsController.ShowSkin(--deathDefyingPetLives);
        if (deathDefyingPetLives > 0) return;
        removeMe();
        _player.EndPetEnemyDD();
    }

    /// <summary>
    /// Does not tell the player; the callers do, with the call for their kind.
    /// </summary>
    public void removeMe()
    {
        Pet.deathEffect.Copy(null, Position);
        Object.Destroy();
    }
}
