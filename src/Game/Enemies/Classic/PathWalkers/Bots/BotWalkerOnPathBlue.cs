namespace Plinder;

/// <summary>The bot that begins switched on.</summary>
public sealed class BotWalkerOnPathBlue : BotWalkerOnPath
{
    public static readonly Template Template = new("ABBlueBot", o => new BotWalkerOnPathBlue().Build(o, "bluebot"));

    public override EnemyBot.Color GetBotColor() => EnemyBot.Color.BLUE;
}
