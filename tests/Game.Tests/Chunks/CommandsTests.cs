/*
 * Checks that Commands.Run answers a day, theme or grade it does not know with exit code 1.
 */
using Plinder.Chunks;

namespace Plinder.Tests;

public class CommandsTests
{
    [Theory]
    [InlineData("play", "yesterday")]
    [InlineData("play", "0", "--theme", "max")]
    [InlineData("play", "0", "--grade", "steep")]
    public void A_wrong_word_ends_the_tool_before_it_does_anything(params string[] words)
        => Assert.Equal(1, Commands.Run(words));
}
