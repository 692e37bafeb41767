/*
 * Feeds the advert configuration and the list of recommended games to their readers and checks
 * what they make of them. The configuration arrives through a routine on the scene, so frames must
 * run before AdsManager shows its values. Recommendations go through Launch, which imitates a new
 * start of the game while the stored preferences stay. The last test needs no document and looks
 * up advert revenue by currency.
 */
using System.Text;

namespace Plinder.Tests;

/// <summary>The two documents from the web: when adverts would come, and which games to recommend.</summary>
public class AdvertDocumentTests : ServiceTest
{
    /// <summary>
    /// The frequency goes by launches: 12 launches reach session 10 and give 9, 3 launches give 5,
    /// and 2 reach neither, so the default 4 stays.
    /// </summary>
    private const string twoRates = """<frequency session="10">9</frequency><frequency session="3">5</frequency>""";

    /// <summary>
    /// The defaults are GameBased True 4 2, as the last two cases show, where an XML declaration or
    /// an unclosed element leaves them untouched. Two start elements still let the mode through,
    /// but enabled and frequency keep their defaults. A start too large for an int costs the
    /// threshold alone: the empty enabled element is still read, as False.
    /// </summary>
    [Theory]
    [InlineData(12, $"<ads><config>{twoRates}</config></ads>", "GameBased True 9 2")]
    [InlineData(3, $"<x><ads><config>{twoRates}<start>7</start></config></ads></x>", "GameBased True 5 7")]
    [InlineData(2, $"<ads><config>{twoRates}<mode> time</mode></config></ads>", "GameBased True 4 2")]
    [InlineData(0,
        """<ads><config platform="android"><mode>time</mode></config><config platform="ios"><enabled/></config></ads>""",
        "TimeBased True 4 2")]
    [InlineData(12, $"<ads><config>{twoRates}<mode>time</mode><start>1</start><start>3</start><enabled/></config></ads>",
        "TimeBased True 4 2")]
    [InlineData(0, "<ads><config><enabled/><start>99999999999</start></config></ads>", "GameBased False 4 2")]
    [InlineData(0, """<?xml version="1.0"?><ads><config><enabled/></config></ads>""", "GameBased True 4 2")]
    [InlineData(0, "<ads><config><enabled/>", "GameBased True 4 2")]
    public void The_configuration_holds_as_far_as_it_can_be_read(int launches, string document, string expected)
    {
        Outside.Prefs.SetInt(AdsManager.SESSION_NUMBER, launches);
        var manager = Take(new AdsManager());
        manager.StartRoutine(manager.WaitForXMLFileRequest(Task.FromResult(document)));
        Run(0.1f);
        Assert.Equal(expected, $"{manager.mode} {manager.isEnabled} {manager.frequency} {manager.startThreshold}");
    }

    [Fact]
    public void The_configuration_is_fetched_once_a_launch()
    {
        using var server = LocalServer.Of(
            Encoding.ASCII.GetBytes("""<ads><config><display delay="3">onRestart</display></config></ads>"""));
        Outside.Fetch = Web.Fetch;
        Set($"ADS_CONFIG_ADDRESS = {server.Address}");
        var manager = Take(new AdsManager());
        // The second manager belongs to the same launch and must not cause a second request, which
        // the single line in server.Asked proves.
        Take(new AdsManager());
        RunUntil(() => manager.displayMode == AdsManager.AdsDisplayMode.OnRestart);
        Assert.Equal(3, manager.delayBeforeDisplayingAd);
        Assert.Equal(["GET /thing?t=1663128000 HTTP/1.1"], server.Asked);
    }

    private CrossPromotion Launch(string slots)
    {
        // With the old instance cleared, the next component starts afresh, and what carries over
        // between launches must come from the stored preferences.
        CrossPromotion.instance = null;
        var promotion = Take(new CrossPromotion());
        promotion.LoadCrossPromotionParameters($"""<crossPromotion reset="2">{slots}</crossPromotion>""");
        return promotion;
    }

    [Fact]
    public void Recommendations_take_turns_and_begin_again_after_their_period()
    {
        const string slots = """
            <slot image="i" url="self" packageName="com.halvern.plinder"/><slot url="no picture"/>
            <slot image="i" url="a"/><slot image="i" url="b"/><slot image="i" url="c"/>
            """;
        var clock = (StoppedClock)Outside.Clock;
        List<string?> chosen = [];
        // The first launch offers nothing, then a, b and c take turns and a comes round again. The
        // next in turn would be b, but 120 minutes at reset="2" start the round over, so a is
        // chosen twice. The game's own package and the slot without a picture are passed over.
        foreach (int minutes in new[] { 0, 1, 1, 1, 1, 120 })
        {
            clock.Now = clock.Now.AddMinutes(minutes);
            chosen.Add(Launch(slots).popupAd?.url);
        }
        Assert.Equal([null, "a", "b", "c", "a", "a"], chosen);
    }

    [Fact]
    public void A_long_list_costs_few_requests_and_the_chosen_picture_rests_the_game_until_it_is_closed()
    {
        var file = Path.Combine(folder, "game.png");
        var picture = new Picture(60, 40);
        picture.Clear(Rgba.White);
        picture.Save(file);
        int asked = 0;
        Outside.Fetch = (_, _) =>
        {
            asked++;
            return Task.FromResult(File.ReadAllBytes(file));
        };
        // Uses up the first launch, which offers no recommendation, so that the next one has a
        // popupAd to wait for.
        Launch("");
        var promotion = Launch(string.Concat(Enumerable.Repeat("""<slot image="i" url="a"/>""", 100)));
        RunUntil(() => promotion.popupAd!.image != null);
        Assert.Equal(CrossPromotion.MostUnits, asked);

        var popup = PopupController.Template.Copy(null, default).Get<PopupController>()!;
        popup.ShowPopup();
        Run(0.5f);
        Assert.True(!scene.Clock.Runs && scene.Drawing.Seen.Any(seen => seen.Name == "picture" && seen.Tint.A == 255));
        Tap(popup.closeButton);
        Run(0.5f);
        Assert.True(scene.Clock.Runs && scene.Drawing.Seen.Count == 0);
    }

    /// <summary>
    /// JPY has no rate of its own and gets a blended one in GBP, CNY keeps its own symbol and rate,
    /// and a null currency gives GBP with 0 and no blending.
    /// </summary>
    [Theory]
    [InlineData("JPY", true, true, "GBP", 0.00079f, true)]
    [InlineData("CNY", false, false, "CNY", 0.02723f, false)]
    [InlineData(null, true, false, "GBP", 0, false)]
    public void An_unknown_currency_gets_the_average(
        string? currency, bool android, bool interstitial, string symbol, float value, bool blended)
        => Assert.Equal(new(symbol, value, blended), RevenueEstimates.getECPMValueForCurrency(currency, android, interstitial));
}
