/*
 * Turns a checkpoint into six target places and works through them from the front of a list, one
 * drop at a time. Pet flies it to the first place, and ActionTarget starts the "drop" clip. That
 * clip calls VomitFruit on its frame 2 and VomitFruitEnded at its end. Only leaving EXECUTE_ACTION
 * takes the place off the list and allows the next drop, so the clip has to end, or the targets be
 * cleared, before the row goes on.
 */
namespace Plinder;

/// <summary>The shopping net: at each checkpoint that the player comes to, it lays out a row of six fruit.</summary>
public sealed class PetFruit : Pet
{
    private const int rowLength = 6, dropFrame = 2, beforeRosette = 6;
    /// <summary>The checkpoint lies so far above him when it sets off.</summary>
    private const float minDistFromChunk = 0, maxDistFromChunk = 200;
    /// <summary>
    /// With targetOffset added, the pet stops at -40, -24, -8, 8, 24 and 40 from the checkpoint,
    /// evenly to both sides, and 8 below it (32 - 40).
    /// </summary>
    private static readonly Vector2 rowAbove = new(0, 32), rowStart = new(-48, 0), rowStep = new(16, 0);
    /// <summary>Down to where he runs: a jump for the fruit could carry him past the checkpoint.</summary>
    private static readonly Vector2 targetOffset = new(8, -40);
    private static readonly Vector2 fruitSpawnOffset = new(0, -14);

    /// <summary>The checkpoints of this level that have had their row.</summary>
    public static readonly List<int> visitedChunks = [];

    /// <summary>
    /// Places still to be served, the next one first.
    /// </summary>
    private readonly List<Vector2> currentTargetsVectors = [];
    private bool executingAction;

    public static readonly Template Template = new("PetFruit", o =>
    {
        var picture = new SceneObject("picture").Add(new SpriteRenderer("pet.net", PetOrder));
        // The picture goes in first, because PowerUpHeartsController.AddTo looks for a
        // SpriteRenderer in what the object already holds.
        o.Add(picture)
            .Add(new PetFruit
            {
                spriteTransform = picture,
                heartsController = PowerUpHeartsController.AddTo(o, HeartsAbove, badgePlace: new(0, 14)),
                followPlayerOffset = new(-14, 26),
                followTargetDelay = 0.12f,
                minDistanceToAction = 4,
                breatheOnTarget = true,
            })
            .Add(new Animator()
                .Clip("float", "pet.net")
                .Clip("drop", "pet.net.drop")
                .OnFrame<PetFruit>(dropFrame, pet => pet.VomitFruit())
                .OnEnd<PetFruit>(pet => pet.VomitFruitEnded())
                .Go("float", "drop", "Vomit")
                .Go("drop", "float"));
    });

    public void CheckAndAddPosition(Vector2 newTarget, int chunkNumber)
    {
        // Both ends count as inside: 0 and 200 pass. A checkpoint turned away here is not marked
        // as visited, so a later call can still bring its row.
        if (newTarget.Y - _player.Position.Y is < minDistFromChunk or > maxDistFromChunk) return;
        // On its way to the player it would forget the row at once.
        if (ddState != DDState.GO_TO_PLAYER) AddNewTargetPosition(newTarget + rowAbove, chunkNumber);
    }

    private void AddNewTargetPosition(Vector2 place, int chunkNumber)
    {
        if (visitedChunks.Contains(chunkNumber)) return;
        // Marked when the row is planned, not when it is laid: a row cut short by the player's
        // death does not come again. The list is static, so it outlasts the single pet.
        visitedChunks.Add(chunkNumber);
        currentTargetsVectors.Clear();
        for (int i = 0; i < rowLength; i++)
        {
            currentTargetsVectors.Add(place + rowStart + rowStep * i);
            if (Scene.Log.Loud) Scene.Log.Line($"added new position #{i}:{currentTargetsVectors[i]}");
        }
    }

    protected override bool IsTargetAvailable() => currentTargetsVectors.Count > 0;
    protected override Vector2 CurrentTargetPosition() => currentTargetsVectors[0] + targetOffset;
    protected override void ClearCurrentTargets() => currentTargetsVectors.Clear();
    /// <summary>
    /// However far he runs ahead, the row is finished.
    /// </summary>
    protected override bool IsPlayerTooFarAhead() => false;
    /// <summary>
    /// The pet hovers within reach for the whole clip; without this each step would trigger another
    /// drop.
    /// </summary>
    protected override bool ShouldDoAction() => !executingAction;

    protected override void ActionTarget()
    {
        Scene.Log.Line("Action target");
        anim.Trigger("Vomit");
        SetState(State.EXECUTE_ACTION);
        executingAction = true;
    }

    public void VomitFruit()
    {
        Scene.Log.Line("VOMIT FRUIT!");
        // Without an EnemyInstancer there is no fruit of the day to ask for, and the first
        // template serves.
        var kind = EnemyInstancer.instance is { } day ? Template.Named(day.getFruitToSpawn())! : Fruit.Templates[0];
        var fruit = kind.Copy(null, Vector2.Round(Position + fruitSpawnOffset - FruitBase.Middle));
        FruitBase.ChangeSortingOrder(fruit.GetInChildren<SpriteRenderer>()!, beforeRosette);
        SoundManager.instance.playSound("fruit_collect", 0.8f);
    }

    public void VomitFruitEnded()
    {
        Scene.Log.Line("VOMIT FRUIT ENDED");
        SetState(State.FOLLOW_PLAYER);
    }

    protected override void StartStateExecuteAction() => Scene.Log.Line("EXECUTING ACTION");

    protected override void ExitStateExecuteAction()
    {
        Scene.Log.Line("LEAVING EXECUTING ACTION");
        // The list may have been emptied during the drop, as GoToPlayer does in each step, and
        // RemoveAt would then throw.
        if (IsTargetAvailable()) currentTargetsVectors.RemoveAt(0);
        executingAction = false;
    }

    protected override void EndPower()
    {
        // The player keeps the two kinds apart, so each has its own call.
        if (deathDefyingPet) _player.EndPetFruitDD();
        else _player.EndPetFruit();
    }
}
