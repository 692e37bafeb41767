namespace Plinder;

/// <summary>Fires its projectile at a steady beat. It may ride a path, or turn with the block that carries it.</summary>
public sealed class Cannon : Component
{
    private const float volume = 0.8f;
    /// <summary>Seconds before a shot in which the cannon swells, and its load shows in the muzzle.</summary>
    private const float warning = 0.35f;
    /// <summary>So far behind the place of the shot its shell waits.</summary>
    private const float shellWithin = 3;

    public required Template m_Prefab;
    /// <summary>Seconds between two shots.</summary>
    public float m_Frequency;
    /// <summary>The muzzle, before any turn.</summary>
    public Vector2 m_Offset;
    public float m_Speed;
    public Vector2 m_Direction;
    /// <summary>Mirrors each projectile so that it faces the way it flies.</summary>
    public bool m_FlipInDirection;
    public AnimatedElement? m_Anim;
    public float m_ProjectileCreationDelay = 0.15f;
    public SceneObject? m_SmokePuff;
    public float m_SmokePuffDelay = 0.25f;
    /// <summary>The load in the muzzle, where the cannon's own picture does not show it: upright, as it will fly.</summary>
    public SceneObject? m_Shell;
    private float m_Clock;
    private Vector2 m_RotatedOffset;
    private bool m_Firing = true;
    private float chunkBaseHeight;

    public Vector2 m_StartingDir { get; private set; }

    protected override void Enabled() => m_Clock = 0;

    protected override void Started()
    {
        m_RotatedOffset = m_Offset;
        m_StartingDir = m_Direction;
        if (Object.Parent?.Get<TileMap>() is { } chunk) chunkBaseHeight = chunk.getHeight(ignoreExtra: true);
    }

    protected override void PhysicsStep()
    {
        if (OnPath.PlaceOf(Object) is { } place) Object.LocalPosition = place;
        Threaten();
    }

    private void Threaten()
    {
        if (m_Anim is not { sr: { } picture } recoil) return;
        float left = m_Firing ? m_Frequency - m_Clock : m_Frequency;
        picture.Object.Tremble(left <= warning);
        if (!recoil.started)
        {
            picture.Frame = left > warning ? 0 : left > warning / 2 ? 1 : 2;
            m_Shell?.Active = left <= warning;
        }
        if (m_Shell is not { Active: true }) return;
        m_Shell.Position = Position + m_RotatedOffset - m_Direction * shellWithin;
        m_Shell.Angle = 0;
        m_Shell.LocalScale = new Vector2(m_Direction.X < 0 ? -1 : 1, 1);
    }

    protected override void FrameStep()
    {
        if (!m_Firing) return;
        m_Clock += Clock.Delta;
        if (m_Clock <= m_Frequency) return;
        m_Clock = 0;
        m_Anim?.start();
        StartRoutine(CreateProjectile());
    }

    private IEnumerator<Wait> CreateProjectile()
    {
        yield return Wait.Seconds(m_ProjectileCreationDelay);
        var shot = m_Prefab.Launch(Position + m_RotatedOffset, m_Direction.Normalized() * m_Speed);
        m_Shell?.Active = false;
        shot.Send("SetChunkBaseHeight", chunkBaseHeight);
        shot.Send("SetLaunchDir", m_Direction * m_Speed);
        if (m_FlipInDirection)
            shot.LocalScale = new Vector2(Flipped(shot.LocalScale.X, m_Direction.X), Flipped(shot.LocalScale.Y, m_Direction.Y));
        // Awake alone, it would fly through the walls that sleep, and on for ever.
        Object.GetInParents<TileMap>()?.AddOffspring(shot);
        StartRoutine(EffectDelay());

        static float Flipped(float scale, float way) => way != 0 ? scale * way : 1;
    }

    private IEnumerator<Wait> EffectDelay()
    {
        yield return Wait.Seconds(m_SmokePuffDelay);
        SoundManager.instance.playSoundInRange("cannon_fire", Position, volume);
        m_SmokePuff?.Get<AnimatedElement>()?.start();
    }

    // ---- what a rotating block tells it

    protected override void Received(string message, object? value)
    {
        if (message == "SetDirection") SetDirection((float)value!);
        else if (message == "ToggleFiring") ToggleFiring((bool)value!);
        else if (message == "ResetShotClock") ResetShotClock();
    }

    public void SetDirection(float angle)
    {
        m_Direction = Turned(m_Direction, angle);
        m_RotatedOffset = Turned(m_RotatedOffset, angle);
    }

    public void ToggleFiring(bool firing_on) => m_Firing = firing_on;

    public void ResetShotClock() => m_Clock = 0;

    /// <summary>Rounded, so that a quarter turn leaves a true 0: a flipped projectile would be scaled by what remains.</summary>
    private static Vector2 Turned(Vector2 v, float angle)
    {
        const int digits = 4;
        var turned = HalvernUtils.RotateVec2(v, angle);
        return new Vector2(MathF.Round(turned.X, digits), MathF.Round(turned.Y, digits));
    }
}
