namespace Plinder;

/// <summary>On an enemy whose touch sometimes does not kill the character with the spiked helmet.</summary>
public interface ISparesHelmet
{
    /// <param name="part">What he has touched: the enemy's own object, or one below it.</param>
    bool SparesHelmet(Player player, SceneObject part);
}
