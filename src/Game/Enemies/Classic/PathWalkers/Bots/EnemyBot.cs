namespace Plinder;

/// <summary>The types that the two bots share.</summary>
public static class EnemyBot
{
    public enum Color { RED, BLUE }

    public enum State { INITIAL, ON_WALKING, TURNING_OFF, OFF_IDLE, TURNING_ON }

    /// <summary>The timing of one switching, on or off, in seconds.</summary>
    public struct Animation(float totalTime, float toggleCollidersTime)
    {
        /// <summary>The colliders have not switched yet in this run.</summary>
        public bool canToggleColliders;

        public void Init() => canToggleColliders = true;
        public readonly bool ShouldToggleColliders(float time) => canToggleColliders && toggleCollidersTime < time;
        public readonly bool IsFinish(float time) => totalTime < time;
    }
}
