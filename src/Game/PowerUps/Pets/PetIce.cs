namespace Plinder;

/// <summary>The ice cube: it spins to the thorns near it and packs each in a block of snow, until the player dies.</summary>
public sealed class PetIce : Pet
{
    public readonly record struct TargetTile(SceneObject disabledTile, SceneObject snowCoveredTile)
    {
        public void Restore()
        {
            if (disabledTile.Exists()) disabledTile.Active = true;
            if (snowCoveredTile.Exists()) snowCoveredTile.Destroy();
        }
    }

    private const int OverSnow = 11;
    private const float targetDetectRadius = 96;
    /// <summary>With the player nearer than this each way, the block would close round him.</summary>
    private const float playerClearance = 16;

    /// <summary>Thorns of a shape of their own get snow that hides that shape; all others the first.</summary>
    private static readonly string[] shapedThorns = ["generic_02", "generic_08", "generic_09", "generic_10"];
    private static readonly Template snowflakePrefab = Spawning.OneShot("snowflakes", "pet.ice.flakes", order: 12);

    private readonly List<SceneObject> currentTargets = [];
    private readonly List<TargetTile> storedTargets = [];
    private readonly List<Collider> found = [];

    public static readonly Template Template = new("PetIce", o =>
    {
        var picture = new SceneObject("picture").Add(new SpriteRenderer("pet.ice", PetOrder));
        o.Add(picture)
            .Add(new PetIce
            {
                spriteTransform = picture,
                heartsController = PowerUpHeartsController.AddTo(o, HeartsAbove, badgePlace: new(0, 12)),
                followPlayerOffset = new(14, 24),
                followTargetDelay = 0.12f,
                minDistanceToAction = 10,
            })
            .Add(new Animator()
                .Clip("float", "pet.ice")
                .Clip("spin", "pet.ice.spin")
                .Go("float", "spin", "Spin")
                .Go("spin", "float", "!Spin"));
    });

    /// <summary>
    /// In front of the snow that it makes. As it follows him it stays behind him, and beside a cannon that holds him it would
    /// hide the muzzle, by which he aims.
    /// </summary>
    protected override void FrameStep() => spriteTransform.Get<SpriteRenderer>()!.Order
        = _state == State.EXECUTE_ACTION && !_player.IsHeld ? OverSnow : PetOrder;

    protected override bool IsTargetAvailable() => currentTargets.Count > 0;
    protected override Vector2 CurrentTargetPosition() => currentTargets[0].ToWorld(TileMap.CellMiddle);
    protected override void ClearCurrentTargets() => currentTargets.Clear();
    protected override void StartStateExecuteAction() => anim.Set("Spin", true);
    protected override void ExitStateExecuteAction() => anim.Set("Spin", false);

    protected override void CheckForPossibleTargets()
    {
        currentTargets.RemoveAll(static thorns => !thorns.ActiveInTree);
        if (!CanCheckForTargets()) return;
        Scene.Physics.Circle(Position, targetDetectRadius, found, Layers.Mask(Layers.deadly));
        foreach (var collider in found)
            if (IsValidTarget(collider.Object)) currentTargets.Add(collider.Object);
    }

    private bool CanCheckForTargets() => !movementReturnToPlayer && !_player.dying;

    private bool IsValidTarget(SceneObject thing)
        => thing.Tag == "Spike" && thing.Name.Contains("generic", StringComparison.Ordinal) && !currentTargets.Contains(thing);

    protected override bool ShouldDoAction()
    {
        var away = Vector2.Abs(_player.Position - CurrentTargetPosition());
        return away.X > playerClearance || away.Y > playerClearance;
    }

    protected override void ActionTarget()
    {
        SetState(State.EXECUTE_ACTION);
        snowflakePrefab.Copy(null, CurrentTargetPosition());
        var thorns = currentTargets[0];
        currentTargets.RemoveAt(0);
        thorns.Active = false;

        int shape = Array.FindIndex(shapedThorns, name => thorns.Name.Contains(name, StringComparison.Ordinal));
        var snow = Template.Named("snow_tile_" + (shape + 2))!.Copy(thorns.Parent, thorns.LocalPosition, thorns.LocalAngle);
        snow.LocalScale = thorns.LocalScale;
        snow.Get<SnowTile>()!.AddCoveredSpike(thorns);
        storedTargets.Add(new(thorns, snow));
    }

    protected override void Death()
    {
        Thaw();
        base.Death();
    }

    /// <summary>The snow goes with the pet, also when a new one takes its place.</summary>
    protected override void Destroyed() => Thaw();

    private void Thaw()
    {
        foreach (var tile in storedTargets) tile.Restore();
        storedTargets.Clear();
    }

    protected override void EndPower()
    {
        if (deathDefyingPet) _player.EndPetIceDD();
        else _player.EndPetIce();
    }
}
