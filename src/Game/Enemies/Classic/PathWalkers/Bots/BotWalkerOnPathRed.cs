namespace Plinder;

/// <summary>The bot that begins switched off.</summary>
public sealed class BotWalkerOnPathRed : BotWalkerOnPath
{
    public static readonly Template Template = new("ABRedBot", o => new BotWalkerOnPathRed().Build(o, "redbot"));

    public override EnemyBot.Color GetBotColor() => EnemyBot.Color.RED;
}
