namespace Plinder;

/// <summary>The sizes and attacks of the muscle yolk, and how many seconds each takes, hit stops included.</summary>
public static class MuscleYolk
{
    public enum TransformationState { NONE, BIG, SMALL }
    /// <summary>The phases of shrinking.</summary>
    public enum SmallState { NONE, HIT, FALLING, GROUNDED }
    /// <summary>The phases of growing. Only the first takes time.</summary>
    public enum BigState { NONE, START, FALLING, GROUNDED }
    public enum Attack { NONE, DROPKICK, PUNCH, PILEDRIVER, Length }

    private static readonly float[] smallStateTime = [0, 0.56f, 0.12f, 0.8f];
    private static readonly float[] bigStateTime = [0, 0.64f, 0.12f, 0.32f];
    private static readonly float[] attackTime = [0, 1.04f, 0.64f, 0.74f];
    private static readonly float[] freezeFrameStartingTime = [0, 0.26f, 0.26f, 0.26f];
    private static readonly string[] attackSFXs = ["", "muscle_kickpunch", "muscle_kickpunch", "muscle_kickpunch"];
    private static readonly Attack[] possibleAttacks = [Attack.DROPKICK, Attack.PUNCH, Attack.PILEDRIVER];

    public static float GetSmallStateTime(SmallState phase) => smallStateTime[(int)phase];
    public static float GetBigStateTime(BigState phase) => bigStateTime[(int)phase];
    public static Attack GetRandomAttack() => possibleAttacks[Chance.Range(0, possibleAttacks.Length)];
    public static float GetAttackTime(Attack attack) => attackTime[(int)attack];
    /// <summary>From the beat to the hit.</summary>
    public static float GetFreezeFrameStartingTime(Attack attack) => freezeFrameStartingTime[(int)attack];
    public static string GetSFXName(Attack attack) => attackSFXs[(int)attack];
}
