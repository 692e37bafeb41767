using static Plinder.SpecialCharactersController;

namespace Plinder;

/// <summary>The character in play. Each of the six special ones has a file of his own.</summary>
public sealed partial class Player
{
    private const float specialVolume = 0.8f;

    /// <summary>Fruit that he pays fly from the counter to him.</summary>
    public bool fruitCostEffect = true;
    public int fruitCostNumber = 10;
    public float fruitCostTweenTime = 0.5f;

    /// <summary>By whose rules he plays: from the moment of the choice, a frame before he gets that one's parts.</summary>
    public SpecialCharacter specialCharacter
        => CharacterManager.instance?.GetCurrentCharacter().specialCharacter ?? SpecialCharacter.NONE;

    public bool IsCurrentCharacterSuperYolk() => specialCharacter == SpecialCharacter.SUPER_YOLK;
    public bool IsCurrentCharacterRobotYolk() => specialCharacter == SpecialCharacter.ROBOT_YOLK;
    public bool IsCurrentCharacterMuscleYolk() => specialCharacter == SpecialCharacter.MUSCLE_YOLK;
    public bool IsCurrentCharacterMagicYolk() => specialCharacter == SpecialCharacter.HOODIE;
    public bool IsCurrentCharacterNewHelmet() => specialCharacter == SpecialCharacter.MAUL;

    // ---- the parts that a character brings along

    /// <summary>The head of Lick or Toaster, which is drawn apart from the body. Nobody else has one.</summary>
    public CharacterHead? head;

    private SceneObject PutOn(Template parts, SpecialCharacter kind)
    {
        var copy = parts.Copy(Object, default);
        head = copy.GetInChildren<CharacterHead>();
        ChangePlayerAnimator(kind);
        return copy;
    }

    private void TakeOff(ref SceneObject? parts)
    {
        EndHalt();
        head = null;
        InitPlayerAnimator();
        parts?.Destroy();
        parts = null;
    }

    private void PayFruit(int count)
    {
        SubtractFruit(count);
        if (fruitCostEffect) VisualizeFruitCost(fruitCostNumber);
    }

    public void VisualizeFruitCost(int count)
    {
        if (IngameUI.instance is { } hud) CheckpointFruitCostAnim.Fly(hud.FruitIconPlace, Position, fruitCostTweenTime, count);
    }
}
