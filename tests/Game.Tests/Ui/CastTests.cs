/*
 * Checks the table of characters, Cast, against the pictures in the shared sprite sheets. Two
 * helpers read the atlas: Shape keeps where a frame has visible pixels, relative to the pivot, and
 * Colours keeps the exact pixel values of all frames. Tests on ground and silhouette compare
 * shapes, the test for borrowed pictures compares colours. The sheets are loaded once and only
 * read, so the tests need no order.
 */
namespace Plinder.Tests;

public class CastTests
{
    private static readonly SpriteSheets sheets = SpriteSheets.Shared;

    /// <summary>The pixels of a frame, counted from the sprite's pivot.</summary>
    private static HashSet<(int X, int Y)> Shape(string name, int frame = 0)
    {
        var (sprite, at) = (sheets[name], sheets[name].Frames[frame]);
        // The atlas is one flat array, row after row, hence y times its width plus x. Taking off
        // the pivot makes frames comparable that lie at different places in the atlas and have
        // different sizes.
        return [.. from y in Enumerable.Range(0, at.Height)
                   from x in Enumerable.Range(0, at.Width)
                   where sheets.Atlas.Pixels[(at.Y + y) * sheets.Atlas.Width + at.X + x] != 0
                   select (x - (int)sprite.Pivot.X, y - (int)sprite.Pivot.Y)];
    }

    /// <summary>The colours of all frames of a sprite, as a text that can be compared.</summary>
    private static string Colours(string name)
    {
        // Transparent pixels count too, and frames follow each other without a mark between them.
        var colours = new List<uint>();
        foreach (var at in sheets[name].Frames)
            for (var y = 0; y < at.Height; y++)
                for (var x = 0; x < at.Width; x++)
                    colours.Add(sheets.Atlas.Pixels[(at.Y + y) * sheets.Atlas.Width + at.X + x]);
        return string.Join(' ', colours);
    }

    [Fact]
    public void Selfies_keep_the_positions_that_saved_games_hold()
    {
        Assert.All(Cast.All, member => Assert.All(Enumerable.Range(member.FirstSelfie, member.SelfieCount),
            position => Assert.Equal(member.Index, Cast.Selfies[position].Character)));
        // These positions pin where characters change: 136 is still 45's and 137 is 46's. A selfie
        // put in anywhere before would push 45's last one to 137 and fail here.
        int[] batchEnds = [0, 136, 137, 167, 168, 173];
        Assert.Equal([0, 45, 46, 55, 59, 60], batchEnds.Select(position => Cast.Selfies[position].Character));
    }

    [Fact]
    public void Everybody_has_all_his_pictures_and_none_is_anothers()
    {
        var pictures = Cast.All
            .SelectMany(member => member.Moves.Append(member.Portrait).Concat(member.Selfies).Select(name => (member, name)))
            .ToArray();

        Assert.All(pictures, picture => Assert.NotNull(sheets.Find(picture.name)));
        // One member may use a picture twice; it fails when two members share one.
        Assert.Empty(from picture in pictures
                     group picture by Colours(picture.name) into same
                     where same.DistinctBy(picture => picture.member).Count() > 1
                     select string.Join(" and ", same.Select(picture => picture.name)));
        Assert.Distinct(Cast.Selfies.Select(selfie => Colours(selfie.Sprite)));
        Assert.All(Cast.All.Select(member => sheets[member.Portrait]),
            portrait => Assert.Equal((48, 52), (portrait.Width, portrait.Height)));
    }

    [Fact]
    public void Whoever_is_made_of_a_body_moves_with_the_heros_timing_and_stands_on_his_ground()
    {
        var hero = Cast.All[0];
        Assert.All(Cast.All.Where(member => sheets.Find(member.Prefix + ".body") != null), member =>
        {
            foreach (var move in new Func<CastMember, string>[] { m => m.Roll, m => m.Dead, m => m.Back, m => m.Up })
                Assert.Equal(sheets[move(hero)].Frames.Length, sheets[move(member)].Frames.Length);
            // The hero's first running frame is the measure for all six frames of the others: the
            // largest Y is the lowest visible row.
            for (var frame = 0; frame < 6; frame++)
                Assert.Equal(Shape(hero.Run).Max(pixel => pixel.Y), Shape(member.Run, frame).Max(pixel => pixel.Y));
            Assert.Empty(Shape(member.Back));
        });
    }

    [Theory]
    [InlineData("run")]
    [InlineData("jump")]
    [InlineData("fall")]
    [InlineData("slide")]
    [InlineData("roll")]
    [InlineData("portrait")]
    public void Filled_black_no_two_are_alike(string picture)
    {
        const int LeastDifference = 12;
        var shapes = Cast.All.Select(member => (member.Name, Shape: Shape($"{member.Prefix}.{picture}"))).ToArray();
        // Counts the pixels that just one of the two has. With 200 and 190 pixels and 185 in
        // common that is 200 + 190 - 370 = 20, enough; with all 190 in common it is 10, too few.
        // The ordinal comparison takes a pair once and nobody with himself.
        Assert.Empty(from one in shapes
                     from other in shapes
                     where string.CompareOrdinal(one.Name, other.Name) < 0
                     where one.Shape.Count + other.Shape.Count - 2 * one.Shape.Count(other.Shape.Contains) < LeastDifference
                     select $"{one.Name} and {other.Name}");
    }

    [Fact]
    public void All_pictures_fit_the_texture_that_every_graphics_card_has() =>
        Assert.InRange(Math.Max(sheets.Atlas.Width, sheets.Atlas.Height), 1, 4096);
}
