namespace Plinder;

/// <summary>A banner with two sides, of which the usual one shows.</summary>
public sealed class ComingSoonBannerController(SceneObject defaultContent, SceneObject updateContent) : Component
{
    protected override void Started() => (defaultContent.Active, updateContent.Active) = (true, false);
}
