namespace Plinder.Tests;

/// <summary>A walker for trying the rules of the classic family: the looks of the plainest one, and any settings.</summary>
public static class Dummy
{
    public const string Room = EnemyOnStage<EnemyWalking>.Room;

    /// <param name="parts">Its controller, if not the usual one, and add-ons.</param>
    public static SceneObject Build(EnemyWalking walker, params Component[] parts)
    {
        var enemy = new SceneObject("dummy").WithStandingBody(14, 14).Add(walker);
        if (!parts.Any(part => part is EnemyAnimBase)) enemy.Add(new EnemyAnimWalking("basic"));
        foreach (var part in parts) enemy.Add(part);
        return enemy;
    }

    public static EnemyOnStage<EnemyWalking> Stand(EnemyWalking walker, params Component[] parts) => new(Build(walker, parts));
    public static EnemyOnStage<EnemyWalking> StandIn(string picture, EnemyWalking walker) => new(Build(walker), picture);

    /// <summary>So many frames, for a list whose length matters and whose pictures don't.</summary>
    public static Look[] Frames(int count) => [.. Enumerable.Repeat(new Look("basic.turn"), count)];
}
