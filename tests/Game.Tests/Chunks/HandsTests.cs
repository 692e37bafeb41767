/*
 * Tests the simulated players on tiny pieces and the sum of deaths over a day. Piece turns rows of
 * signs into the text of a level, which Hand, Ambushes and Newcomer play; DayToll works on plain
 * numbers.
 */
using Plinder.Chunks;

namespace Plinder.Tests;

public class HandsTests
{
    [Fact]
    public void Between_thorns_a_steady_hand_gets_up_more_often_and_each_death_says_where_and_by_what()
    {
        var lives = Hand.Play("Levels/tried", Piece("............", "####x..x####", "............", "............"), lives: 3);

        int Ups(Skill skill) => lives.Count(life => life.Player == skill.Name && life.IsUp);
        Assert.True(Ups(Skill.Good) > Ups(Skill.Weak), $"{Ups(Skill.Good)} and {Ups(Skill.Weak)}");
        Assert.All(
            lives.Where(life => life.IsDeath),
            life => Assert.Equal((Threat.Thorns, true), (life.Killer, life.Row is 1 or 2)));
    }

    /// <summary>
    /// The thorns lie right above a whole floor, so where he lands decides: four spread over the
    /// row make an ambush, one at the wall does not.
    /// </summary>
    [Theory]
    [InlineData("x..x....x..x", 1)]
    [InlineData("x...........", 0)]
    public void A_floor_is_an_ambush_if_most_who_land_there_run_into_thorns_at_once(string thorns, int ambushes)
        => Assert.Equal(
            ambushes, Ambushes.Find("Levels/tried", Piece("............", thorns, "~~~~~~~~~~~~", "............")).Count);

    [Fact]
    public void Beams_that_reach_him_below_the_piece_are_an_ambush_for_his_jumps()
        => Assert.Contains("jump up", Assert.Single(Ambushes.Find("Levels/tried", Piece("............", "!!!!!!!!!!!!"))));

    /// <summary>
    /// The floor four rows below the ceiling catches each miss. A gap of four columns keeps nobody,
    /// while one column beside thorns keeps all of the lives.
    /// </summary>
    [Theory]
    [InlineData("####....####", 0)]
    [InlineData("######.xxxxx", Newcomer.Lives)]
    public void Newcomers_who_fall_back_on_a_whole_floor_need_many_tries_only_for_a_gap_that_they_hardly_hit(
        string ceiling, int kept)
    {
        var stays = Newcomer.Play("Levels/tried", Piece(
            "............", ceiling, "............", "............", "............", "~~~~~~~~~~~~", "............"));
        Assert.Equal(kept, stays!.Count);
    }

    [Fact]
    public void A_death_costs_the_way_from_the_last_flag_again()
    {
        // Place 7 and 10 are flags, and 5 is none.
        var deaths = DayToll.Deaths([(4, 0.5), (6, 1), (8, 0.5), (9, 0.25), (11, 0.5)]);
        Assert.Equal([(4, 1), (6, 0), (8, 4), (9, 3), (11, 1)], deaths.Order());
    }

    /// <summary>
    /// Rows need twelve signs, because the two walls added here make up the stated width of 14. A
    /// sign that Name does not know becomes an empty cell.
    /// </summary>
    static string Piece(params string[] rows)
    {
        var cells = rows.Select(row => $"tile11,{string.Join(',', row.Select(Name))},tile12");
        return $"<level w=\"14\" h=\"{rows.Length}\"><active>{string.Join(',', cells)}</active></level>";

        static string Name(char sign) => sign switch
        {
            '#' => "Autotile_A",
            '~' => "Autotile_cloud",
            'x' => "generic",
            '!' => "laser_emitter_5",
            _ => "-",
        };
    }
}
