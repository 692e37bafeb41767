namespace Plinder;

/// <summary>A thing of the level that answers when his hurt box comes into it: chest, box, battery, trophy ...</summary>
public interface ITouchedByPlayer
{
    void Touched(Player player);
}
