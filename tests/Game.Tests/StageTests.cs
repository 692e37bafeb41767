/*
 * Films a small walled stage into a temporary folder and compares the first two files in name
 * order, whose bytes must differ because the player moved between them.
 */
namespace Plinder.Tests;

public class StageTests
{
    [Fact]
    public void A_film_shows_the_runner_move()
    {
        var stage = new Stage("""
            #......#
            #..==..#
            #P.....#
            ########
            """);
        var folder = Directory.CreateTempSubdirectory().FullName;
        stage.Film(folder, pictures: 2, everySteps: 10);
        var files = Directory.GetFiles(folder).Order().Select(File.ReadAllBytes).ToArray();
        Directory.Delete(folder, recursive: true);

        Assert.Equal(3, files.Length);
        Assert.NotEqual(files[0], files[1]);
    }
}
