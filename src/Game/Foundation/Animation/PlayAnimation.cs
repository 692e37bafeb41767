namespace Plinder;

/// <summary>A pooled effect that plays for a set time and goes back to its pool.</summary>
public sealed class PlayAnimation(string paramAnim, float timeAnim) : Component
{
    public ObjectPool? objectPool;

    public void Init(ObjectPool pool) => objectPool = pool;

    public void Play()
    {
        Get<Animator>()?.Set(paramAnim, true);
        Scene.Tweens.After(this, timeAnim, End);
    }

    public void End()
    {
        Get<Animator>()?.Set(paramAnim, false);
        objectPool?.AddObject(Object);
    }
}
