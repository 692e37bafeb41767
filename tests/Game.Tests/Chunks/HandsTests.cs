using Plinder.Chunks;

namespace Plinder.Tests;

public class HandsTests
{
    [Fact]
    public void Between_thorns_a_steady_hand_gets_up_more_often_and_each_death_says_where_and_by_what()
    {
        string[] rows = ["............", "####x..x####", "............", "............"];
        var cells = rows.Select(row => $"tile11,{string.Join(',', row.Select(Name))},tile12");
        var text = $"<level w=\"14\" h=\"{rows.Length}\"><active>{string.Join(',', cells)}</active></level>";
        var lives = Hand.Play("Levels/tried", text, lives: 3);

        static string Name(char sign) => sign switch { '#' => "Autotile_A", 'x' => "generic", _ => "-" };
        int Ups(Skill skill) => lives.Count(life => life.Player == skill.Name && life.IsUp);
        Assert.True(Ups(Skill.Good) > Ups(Skill.Weak), $"{Ups(Skill.Good)} and {Ups(Skill.Weak)}");
        Assert.All(lives.Where(life => !life.IsUp), life => Assert.Equal((Hand.Thorns, true), (life.Killer, life.Row is 1 or 2)));
    }

    [Fact]
    public void A_death_costs_the_way_from_the_last_flag_again()
    {
        // Place 7 and 10 are flags, and 5 is none.
        var deaths = DayToll.Deaths([(4, 0.5), (6, 1), (8, 0.5), (9, 0.25), (11, 0.5)]);
        Assert.Equal([(4, 1), (6, 0), (8, 4), (9, 3), (11, 1)], deaths.Order());
    }
}
