namespace Plinder;

/// <summary>The flag that he has saved in a day's tower. Its number tells how far he came: so many are left to the top.</summary>
public sealed class SavedFlag : Component
{
    private readonly NumberComponent number;

    private SavedFlag(NumberComponent number) => this.number = number;

    /// <summary>Its place is the foot of its pole.</summary>
    public static SceneObject Build(int order)
    {
        var number = new NumberComponent { digits = "day.digits", order = order + 1 };
        return new SceneObject("flag")
            .Add(new SpriteRenderer("day.flag", order))
            .Add(new SceneObject("number").At(10, 13).Add(number))
            .Add(new SavedFlag(number));
    }

    /// <summary>Counted from the ground; 0 without any.</summary>
    private static int Of(DateTime date) => Outside.Prefs.GetInt(Globals.DayKey(date) + "c");

    public static bool Exists(DateTime date) => Of(date) > 0;
    public void Show(DateTime date) => number.Init(Level.TOTAL_NUMBER_CHECKPOINTS - Of(date), Rgba.White);
}
