namespace Plinder;

/// <summary>The wind-up key on a clockwork block. It hears all that the block's own animator hears.</summary>
public sealed class ClockworkKey : Component
{
    private Animator anim = null!;

    protected override void Created() => anim = Object.GetInChildren<Animator>(alsoInactive: true)!;

    public void ChangeAnim(string name, bool value) => anim.Set(name, value);
}
