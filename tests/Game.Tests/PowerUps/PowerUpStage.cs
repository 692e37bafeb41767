/*
 * Gives the power-up tests their common ground: an empty walled hall, the list of kinds, and
 * extension methods that drive a Stage. A test starts from With, adds things by Put or Give, lets
 * time pass by Seconds, JumpTwice or DieAndPay, and may finish with AssertPlain. That one must
 * come last, because it kills the player.
 */
namespace Plinder.Tests;

/// <summary>What the tests of power-ups share.</summary>
public static class PowerUpStage
{
    public const string Hall = """
        ##############
        #............#
        #............#
        #............#
        #............#
        #............#
        #............#
        #............#
        #............#
        #............#
        #............#
        #............#
        #.P..........#
        ##############
        """;

    /// <summary>
    /// Leaves out the lowest value of the enum, which is not a power to be tested. The rest stay in
    /// ascending order, which SlotTests relies on.
    /// </summary>
    public static readonly Player.Power[] Kinds = [.. Enum.GetValues<Player.Power>().Skip(1)];

    public static Stage With(params Player.Power[] kinds) => new Stage(Hall).Give(kinds);

    public static Stage Give(this Stage stage, params Player.Power[] kinds)
    {
        foreach (var kind in kinds) stage.Player.triggerPowerUp(kind);
        return stage;
    }

    public static SceneObject Put(this Stage stage, string template, float x, float y)
        => Template.Named(template)!.Copy(null, new(x, y));

    /// <summary>
    /// Rounds to the nearest step, since cutting off could lose one when the division falls just
    /// short of a whole number.
    /// </summary>
    public static void Seconds(this Stage stage, float seconds) => stage.Steps((int)MathF.Round(seconds / Clock.Step));

    public static void JumpTwice(this Stage stage)
    {
        // Starts from the ground with all jumps unspent, so that the second tap comes 8 steps into
        // the first jump.
        stage.StepsUntil(() => stage.Player.bottomColliding && stage.Player.IsJumpAllowanceAtMax());
        stage.Tap();
        stage.Steps(8);
        stage.Player.jumpAllowance = 1;     // a wall on the way gives it back
        stage.Tap();
        stage.Steps(1);
    }

    /// <summary>Until he is back, and whatever has hearts has paid one.</summary>
    public static void DieAndPay(this Stage stage)
    {
        stage.StepsUntil(stage.Player.IsAlive);
        stage.Player.StartDeath(true);
        stage.StepsUntil(stage.Player.IsAlive);
        // Must outlast the payment, which comes about three seconds after his return.
        stage.Seconds(3.5f);
    }

    /// <summary>Nothing of any power-up is left on him or round him, and he is mortal.</summary>
    public static void AssertPlain(this Stage stage)
    {
        var player = stage.Player;
        Assert.Empty(player.currentActivePowerups);
        // Compares type names so that a failure lists what was left. A new component that belongs
        // to a power-up has to be added to IsOfPowerUp, or it goes unnoticed.
        Assert.Empty(stage.Scene.FindAll<Component>().Where(IsOfPowerUp).Select(left => left.GetType().Name));
        Assert.Equal((default, null), (player.playerRenderer.Shift, player.playerRenderer.Flash));
        var effects = player.playerEffects;
        Assert.False(effects.IsRainbowEffectActive() || effects.IsBlinkingEffectActive() || effects.IsBubbleEffectActive());
        player.BreakHold();
        stage.StepsUntil(player.IsAlive);
        // The death is not forced, so any protection that is left would stop it and fail the next
        // line. He has to be free and alive before, or dying would prove nothing.
        player.StartDeath(false);
        Assert.True(player.dying);

        static bool IsOfPowerUp(Component thing)
            => thing is PlayerGear or Pet or PowerUpPet or InvincibleBubble
                or GrapplingHook or PowerUpRocketSuit or DrainingMeter;
    }
}
