namespace Plinder;

/// <summary>The king has flown off. Whoever climbs past sees in which day to look for him. It hangs down from its cell.</summary>
public static class MissingKingPoster
{
    public static readonly Template Template = new("missing_king_poster", o => o
        .Add(new SceneObject("poster").At(24, -35).Add(new SpriteRenderer("poster.king", order: 1))));
}
