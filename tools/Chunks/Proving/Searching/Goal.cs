using Vector2 = System.Numerics.Vector2;

namespace Plinder.Chunks;

/// <summary>What a <see cref="Search"/> is after, cut into stages that it works through one by one.</summary>
/// <param name="IsReached">Asked after every frame, also after the one in which he dies.</param>
/// <param name="Stage">How far he has come, from 0.</param>
/// <param name="Aim">Where he should go next; null when nobody knows.</param>
sealed record Goal(Func<bool> IsReached, Func<int> Stage, Func<Vector2?> Aim)
{
    public const float Middle = Level.MAX_X_INSIDE_MAIN_PATH / 2;

    public static Goal Top(Rig rig) => new(() => rig.IsUp, () => 0, () => new Vector2(Middle, rig.Top));

    /// <summary>Fruit by fruit from the lowest; then the fruit that does not show itself; then the top.</summary>
    public static Goal AllFruit(Rig rig)
    {
        var player = rig.Player;
        return new Goal(() => rig.IsUp && rig.HasAllFruit, Stage, Aim);

        int Stage() => rig.NextFruit + rig.HiddenFruitFound;

        Vector2? Aim()
        {
            if (rig.NextFruit < rig.Fruit.Count) return rig.Fruit[rig.NextFruit].At;
            return player.fruitsPickedUp < player.fruitsTotalCount ? null : new Vector2(Middle, rig.Top);
        }
    }
}
