namespace Plinder;

/// <summary>
/// Where special characters play by rules of their own. The calls stand where the game makes them; one without a body waits
/// for its character and does nothing.
/// </summary>
public sealed partial class Player
{
    public bool isFiringFruit, isMuscleYolkPreparing, robotMagnet;

    public bool IsCurrentCharacterSuperYolk() => false;
    public bool IsCurrentCharacterRobotYolk() => false;
    public bool CanMuscleYolkAttack() => false;
    public bool IsMuscleYolkBigState() => false;
    public bool IsMuscleYolkTransforming() => false;
    public bool IsMuscleYolkInvulnerable() => false;
    public bool CanMuscleYolkFillFruitBar() => false;
    public bool CanMagicYolkFillFruitBar() => false;
    /// <summary>Whether the touch of an enemy that lives by its own rules is deadly to who he is now.</summary>
    public bool ShouldNewEnemyKillPlayer(SceneObject enemy) => true;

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
}
