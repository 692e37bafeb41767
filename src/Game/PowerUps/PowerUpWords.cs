using static Plinder.FruitMachineWheelItem;

namespace Plinder;

/// <summary>
/// The plate that says in a few words what a power-up does. It is broad and low, to hide little of the climb, and grows upwards.
/// </summary>
public sealed class PowerUpWords : Component
{
    /// <summary>So ends the name of a power-up that outlives a death.</summary>
    private const string lasting = "_dd";
    private const float longestLine = 194, margin = 6, hem = 3;
    /// <summary>Before the button at the left with which Toaster fires.</summary>
    private const int order = Ui.HUD + 3;

    private readonly Label words = new("", order: order)
    {
        Wrap = longestLine,
        Balanced = true,
        Colour = Rgba.White,
        Pivot = new(0.5f, 0),
    };
    private readonly Panel plate = new("hud.plate", 0, 0, order - 1) { Pivot = new(0.5f, 0) };

    /// <summary>Seconds to look there, and to read it while he runs on: a second for 20 letters, or for 6 Chinese ones.</summary>
    public float ReadingTime => 1 + words.Size.X * words.LineCount / 80;

    protected override void Created()
        => Object.Add(plate).Add(new SceneObject("text").At(0, hem).Add(words));

    /// <param name="andHowItStarts">Says that in place of how long it lasts, which the player reads once it has started.</param>
    public void Tell(SelectionType kind, bool andHowItStarts = false)
    {
        words.Text = Texts.Get(KeyOf(kind));
        if (andHowItStarts) words.Text += " " + Texts.Get("power.start");
        else if (DefiesDeath(kind)) words.Text += " " + Texts.Get("power.outlives");
        else if (LastsForALife(kind)) words.Text += " " + Texts.Get("power.ends");
        plate.Size = words.Size + 2 * new Vector2(margin, hem);
    }

    /// <summary>Whatever outlives a death does the same as its plain twin.</summary>
    public static string KeyOf(SelectionType kind)
        => "power." + EmptySlot.PowerOf(kind).ToString().Replace(lasting, "", StringComparison.Ordinal);

    private static bool DefiesDeath(SelectionType kind)
        => EmptySlot.PowerOf(kind).ToString().EndsWith(lasting, StringComparison.Ordinal);

    /// <summary>No time runs out and no hit uses it up: it ends when he dies.</summary>
    private static bool LastsForALife(SelectionType kind) => EmptySlot.PowerOf(kind) is Player.Power.pet_enemy
        or Player.Power.pet_ice or Player.Power.fruit_pet or Player.Power.multiple_pets or Player.Power.cloud_pet
        or Player.Power.bouncing_shot or Player.Power.infinite_jump or Player.Power.invincible_double_jump
        or Player.Power.invincible_bubble;
}
