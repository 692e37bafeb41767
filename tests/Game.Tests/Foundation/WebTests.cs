/*
 * Checks how the date of a web answer is read from its headers: the age in seconds is added to the
 * date.
 */
namespace Plinder.Tests;

public class WebTests
{
    /// <summary>
    /// 50400 seconds are 14 hours, so 22:00 becomes 12:00 on the next day. A missing or negative
    /// age adds nothing, and without a date the result is empty.
    /// </summary>
    [Theory]
    [InlineData("Sat, 06 Mar 2021 22:00:00 GMT", "50400", "Sun, 07 Mar 2021 12:00:00 GMT")]
    [InlineData("Sat, 06 Mar 2021 22:00:00 GMT", null, "Sat, 06 Mar 2021 22:00:00 GMT")]
    [InlineData("Sat, 06 Mar 2021 22:00:00 GMT", "-5", "Sat, 06 Mar 2021 22:00:00 GMT")]
    [InlineData(null, "50400", "")]
    public void An_answer_from_a_cache_is_as_much_later_as_it_is_old(string? date, string? age, string expected)
    {
        using var answer = new HttpResponseMessage();
        // Added without validation, so that a malformed value such as "-5" reaches the code under
        // test.
        if (date != null) answer.Headers.TryAddWithoutValidation("Date", date);
        if (age != null) answer.Headers.TryAddWithoutValidation("Age", age);
        Assert.Equal(expected, Web.DateOf(answer.Headers));
    }
}
