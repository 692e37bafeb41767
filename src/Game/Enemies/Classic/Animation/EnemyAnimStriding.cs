namespace Plinder;

/// <summary>The controllers that have a walk, NAME.walk, and show it while the enemy does nothing else.</summary>
public abstract class EnemyAnimStriding : EnemyAnimFrames
{
    public Look[] walkingSprites;
    public int walkingFPS;
    public readonly FrameAnimation walking = new();

    protected EnemyAnimStriding(string species) : base(species) => (walkingSprites, walkingFPS) = Frames(species + ".walk");

    protected override void Started()
    {
        base.Started();
        walking.Init(walkingSprites, walkingFPS, loop: true);
    }

    protected override void DrawLiving(EnemyBase.STATE state)
    {
        if (state == EnemyBase.STATE.WALKING) Draw(walking);
    }
}
