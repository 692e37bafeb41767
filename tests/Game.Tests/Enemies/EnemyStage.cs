namespace Plinder.Tests;

/// <summary>A stage with one standalone enemy, which is there from the start, without its puff.</summary>
public static class EnemyStage
{
    /// <summary>'E' is where it stands.</summary>
    public static (Stage, T) With<T>(Template template, string picture) where T : Component
    {
        var stage = new Stage(picture, ('E', () =>
        {
            var enemy = template.Build();
            foreach (var puff in enemy.GetAll<AppearDisappear>()) (puff.shouldPlayAppear, puff.appearTime) = (false, 0);
            return enemy;
        }
        ));
        stage.Listen();
        return (stage, stage.Scene.Find<T>()!);
    }

    /// <summary>The player hangs at this place, and can still be hit.</summary>
    public static void PinPlayer(this Stage stage, Vector2 place)
    {
        stage.Player.rb.Freeze = Freeze.All;
        stage.Player.Position = place;
    }

    /// <summary>He comes straight down from this place.</summary>
    public static void DropPlayer(this Stage stage, Vector2 from)
    {
        stage.Player.rb.Freeze = Freeze.Angle;
        stage.Player.Position = from;
        stage.Player.rb.Velocity = new Vector2(0, -200);
    }
}
