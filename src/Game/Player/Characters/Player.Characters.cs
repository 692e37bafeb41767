namespace Plinder;

/// <summary>
/// Where special characters play by rules of their own. The calls stand where the game makes them; one without a body waits
/// for its character and does nothing.
/// </summary>
public sealed partial class Player
{
    public bool isFiringFruit, isMuscleYolkPreparing, robotMagnet;
    /// <summary>By whose rules he plays.</summary>
    public SpecialCharactersController.SpecialCharacter specialCharacter;
    public MuscleYolk.TransformationState muscleYolkState;

    public bool IsCurrentCharacterSuperYolk() => false;
    public bool IsCurrentCharacterRobotYolk() => false;
    public bool IsCurrentCharacterMuscleYolk() => specialCharacter == SpecialCharactersController.SpecialCharacter.MUSCLE_YOLK;
    public bool IsCurrentCharacterNewHelmet() => specialCharacter == SpecialCharactersController.SpecialCharacter.MAUL;
    public bool CanMuscleYolkAttack() => false;
    public bool IsMuscleYolkBigState() => false;
    public bool IsMuscleYolkTransforming() => false;
    public bool IsMuscleYolkInvulnerable() => false;
    public bool CanMuscleYolkFillFruitBar() => false;
    public bool CanMagicYolkFillFruitBar() => false;

    partial void RobotMagnet();
    partial void SuperYolkJumping();
    partial void MagicYolkAddFruit(int numberFruits);
    partial void AddFruitTransformation(int numberFruits);
    partial void CheckMuscleYolkTransform(MuscleYolk.TransformationState state, bool immediate);
    partial void ExecuteMuscleYolkTransformSmall(bool immediate);
    partial void EndMuscleYolkTransformation();
    partial void CheckMuscleYolkAttack(SceneObject thing);
    partial void StompFreeze();
    /// <summary>Their phases on the ground, and the numbers over their heads.</summary>
    partial void UpdateTransformations();
}

public static class MuscleYolk
{
    public enum TransformationState { NONE, BIG, SMALL }
}

/// <summary>Hands the player over when somebody special is chosen.</summary>
public sealed partial class SpecialCharactersController : Component
{
    public enum SpecialCharacter { NONE, SUPER_YOLK, ROBOT_YOLK, MUSCLE_YOLK, LICK, HOODIE, MAUL, LENGTH }

    public static event Action<SpecialCharacter>? onChangeSpecialCharacter;

    public static void Announce(SpecialCharacter kind) => onChangeSpecialCharacter?.Invoke(kind);
}
