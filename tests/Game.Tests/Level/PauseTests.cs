using System.Globalization;

namespace Plinder.Tests;

/// <summary>What he leaves for the calendar he finds again as it was.</summary>
public class PauseTests
{
    /// <summary>He runs and jumps through all rooms of the day, and rests again and again. Enemies have such a test of their own.</summary>
    [Theory]
    [InlineData("2027-01-04")]      // homing blocks
    [InlineData("2027-01-31")]      // ash and rotating blocks
    [InlineData("2027-05-01")]      // powder
    [InlineData("2027-06-24")]
    [InlineData("2027-07-21")]
    [InlineData("2027-09-13")]
    public void Nothing_in_the_rooms_moves_breaks_or_sounds_while_the_game_rests(string day)
    {
        var climb = new TimedClimb(day: DateTime.Parse(day, CultureInfo.InvariantCulture));
        var sounds = new List<string>();
        SoundManager.instance.Asked += sounds.Add;
        climb.Jump();
        Player.instance!.invulnerable = true;
        foreach (var room in Level.instance!.chunks.SkipLast(1).Where(room => room.checkpointNum == 0))
            for (int place = 0; place < 8; place++)
            {
                climb.CarryTo(room.Position + new Vector2(30 + 20 * place, room.StackedHeight * (place + 0.5f) / 8));
                climb.Run(20);
                climb.Jump();
                climb.Run(5 + 4 * place);
                climb.Scene.Clock.Hold(this);
                climb.Run(2);           // what was due in the last frame still comes
                sounds.Clear();
                var before = Bodies(climb.Scene);
                climb.Run(60);
                Assert.Equal(before, Bodies(climb.Scene));
                Assert.Empty(sounds);
                climb.Scene.Clock.LetGo(this);
            }
    }

    private static string[] Bodies(Scene scene) =>
    [
        .. from body in scene.FindAll<Collider>()
           where body.Object.Root == Level.levels
           select $"{body.Object.Name} {body.Object.Position} {body.Object.Tag}",
    ];
}
