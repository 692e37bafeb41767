/*
 * Follows interstitials and rewarded videos from request to result, with the test itself playing
 * the advert service. The constructor puts the service in place before InitializeAds, takes an
 * AdHelper and the curtain into the scene, and notes in heard when the break starts, ends and
 * slides out. Tests then raise the service's callbacks by hand and run frames, since the waits and
 * timeouts advance with the scene. Load and show counts, analytics events and heard together tell
 * whether a path ran once.
 */
namespace Plinder.Tests;

/// <summary>Loading and showing adverts, with a service that does what the test says.</summary>
public class AdvertTests : ServiceTest
{
    private readonly RecordingAdverts service = new();
    private readonly AdTransitionDisplay curtain;
    private readonly List<string> heard = [];

    public AdvertTests()
    {
        Outside.Adverts = service;
        Take(new AdHelper());
        curtain = scene.Take(AdTransitionDisplay.Template.Build()).Get<AdTransitionDisplay>()!;
        GameServices.onIntermissionStartEvent += () => heard.Add("start");
        GameServices.onIntermissionEndEvent += () => heard.Add("end");
        AdTransitionDisplay.onIntermissionSlideOutEvent += () => heard.Add("gone");
        GameServices.InitializeAds();
    }

    [Fact]
    public void Unanswered_requests_wait_longer_and_longer_on_game_time()
    {
        var manager = Take(new AdsManager());
        // While the game clock is held, five seconds of frames do not count towards the wait, so
        // EndOfGame adds no request.
        scene.Clock.Hold(this);
        Run(5);
        manager.EndOfGame();
        scene.Clock.LetGo(this);
        Assert.Equal((1, 1), (service.InterstitialLoads, service.RewardedLoads));

        List<int> seconds = [];
        // Half a second of offset puts the checks between whole seconds, so a wait that ends on a
        // whole second cannot fall on either side of a check.
        Run(0.5f);
        for (int second = 0; second < 67; second++, Run(1))
        {
            int before = service.InterstitialLoads;
            manager.EndOfGame();
            if (service.InterstitialLoads > before) seconds.Add(second);
        }
        // Requests go out at 2, 4, 8 and so on up to 64 seconds, and from then on at each check.
        // With the first request, these eight make the nine loads expected below.
        Assert.Equal([2, 4, 8, 16, 32, 64, 65, 66], seconds);
        Assert.Equal(9, service.RewardedLoads);

        // Once both kinds are loaded, EndOfGame asks for nothing and the counts stay at 9.
        service.InterstitialReady!();
        service.OfferVideo(true);
        manager.EndOfGame();
        Assert.Equal((9, 9), (service.InterstitialLoads, service.RewardedLoads));

        service.InterstitialLoadFailed!(new(1, "La connexion Internet semble interrompue."));
        Assert.Equal("interstitial_failed_to_load message=The Internet connection appears to be offline.", analytics.Events[^1]);
        service.OfferVideo(false);
        // After the failure and the withdrawn video the first call asks at once, while the second
        // finds a request under way and must not add another, hence 10 and not 11.
        manager.EndOfGame();
        manager.EndOfGame();
        Assert.Equal((10, 10), (service.InterstitialLoads, service.RewardedLoads));
    }

    [Theory]
    [InlineData("none loaded", 0, "interstitial_failed_to_load message=INTERSTITIAL NOT LOADED")]
    [InlineData("shown", 1, "interstitial_shown|interstitial_request_load")]
    [InlineData("failed", 1, "interstitial_show_failed")]
    [InlineData("silent", 1, "interstitial_timeout")]
    public void However_an_interstitial_goes_the_curtain_leaves_once(string how, int shows, string events)
    {
        if (how != "none loaded") service.InterstitialReady!();
        // Loading has already left events of its own, and the comparison below is about showing.
        analytics.Events.Clear();
        GameServices.AttemptShowInterstitialAd();
        // The advert is due about 2 seconds after the curtain appears. At 1.9 the curtain must
        // still stand with its close button, and 0.2 more takes the run past that point, so the
        // callbacks come after the show.
        Run(1.9f);
        Assert.True(Shows("A break") && curtain.closeButton.Object.Active && GameServices.isIntermissionScreenOpen);
        Run(0.2f);
        if (how == "shown") service.InterstitialShowSucceeded!();
        if (how == "failed") service.InterstitialShowFailed!(new(1, "no"));
        // Long enough for the silent case to run into its timeout, and for a second "end" or
        // "gone" to turn up in the others.
        Run(13);
        Assert.Equal(["start", "end", "gone"], heard);
        Assert.Equal((shows, events), (service.Shows, string.Join('|', analytics.Events)));
        Assert.True(scene.Drawing.Seen.Count == 0 && AndroidBackButton.pauseOnFocus && !GameServices.isIntermissionScreenOpen);
    }

    /// <summary>
    /// A reward counts even when it arrives after the close, so the result has to wait for it. A
    /// video that fails after opening gives false. One that never opens leaves the curtain up, and
    /// closing it with the cross gives true.
    /// </summary>
    [Theory]
    [InlineData("open reward close", true)]
    [InlineData("open close reward", true)]
    [InlineData("open fail", false)]
    [InlineData("fail cross", true)]
    public void A_video_gives_its_result_once_after_its_last_step(string steps, bool watched)
    {
        List<bool> results = [];
        service.OfferVideo(true);
        GameServices.AttemptShowRewardedAd(GameServices.REWARDED_PLACEMENT.POWERUP_BOX, results.Add);
        Run(2.1f);
        foreach (var step in steps.Split(' '))
        {
            // Checked before each step, so a result that comes ahead of the last one fails here.
            Assert.Empty(results);
            if (step == "open") service.RewardedOpened!();
            if (step == "reward") service.RewardedEarned!("here");
            if (step == "close") service.RewardedClosed!();
            if (step == "fail") service.RewardedShowFailed!(new(1, "no"));
            if (step == "cross") Tap(curtain.closeButton.Object);
        }
        // Leaves time for a second result or a late timeout to show itself before the counts are
        // taken.
        Run(21);
        Assert.Equal([watched], results);
        Assert.Single(heard, "gone");
        Assert.Single(log, line => line.StartsWith(watched ? "???? Video watched" : "???? Video not watched"));
        Assert.Equal(steps.StartsWith("open"), analytics.Events.Contains("rewarded_shown Placement=POWERUP_BOX"));
        Assert.DoesNotContain("rewarded_timeout", analytics.Events);
    }

    [Fact]
    public void Who_closes_the_curtain_early_sees_no_video_and_gets_his_checkpoint()
    {
        Game.Start(scene, day: new DateTime(2021, 3, 7));
        Run(1);
        // No callback is passed below, so the reward has to find its way through targetChest. The
        // room may still be inactive at this point, hence alsoInactive.
        var room = IcentivizedAdListener.targetChest = scene.Find<TwoChests>(alsoInactive: true)!;
        service.OfferVideo(true);
        GameServices.AttemptShowRewardedAd(GameServices.REWARDED_PLACEMENT.CHECKPOINT_CHEST, null);
        // The key comes at 0.6 seconds, before the video is due, so Shows stays 0 and the
        // checkpoint is still given.
        Run(0.6f);
        PressKey();
        Run(2);
        Assert.Equal((0, true, 1), (service.Shows, room.checkpointUnlocked, Level.GetCurrentCheckpointIndex()));
    }

    [Fact]
    public void Another_set_of_ids_asks_at_once_and_says_so_but_no_key_or_id_is_logged()
    {
        scene.Take(AdIDModes.Template.Build());
        Set("ADS_APP_KEY = secret1", "ANDROID_REWARDED_ID = secret2", "ANDROID_REWARDED_ID_TEST = secret3");
        GameServices.LoadRemoteValue();
        GameServices.InitializeAds();
        GameServices.ChangeAdIDMode(GameServices.AdIDMode.TEST);
        Run(0.1f);
        // The third id has no setting here and comes out the same as the first.
        Assert.Equal(["secret2", "secret3", "secret2"], GameServices.GetAndroidRewardedAdIDS());
        Assert.Equal(("secret1", 2, 2), (service.Key, service.InterstitialLoads, service.RewardedLoads));
        Assert.True(Shows("AD ID MODE: <b>TEST</b>"));
        Assert.DoesNotContain(log, line => line.Contains("secret"));
        GameServices.ChangeAdIDMode(GameServices.AdIDMode.DEFAULT);
        Run(0.1f);
        Assert.Empty(scene.Drawing.Seen);
    }

    /// <summary>
    /// Does nothing of its own accord: loads and shows are counted, and an answer comes when a test
    /// invokes the matching callback. Shows counts interstitials and videos together.
    /// </summary>
    private sealed class RecordingAdverts : AdvertService
    {
        public int InterstitialLoads, RewardedLoads, Shows;
        public string? Key;
        private bool available;

        public override bool IsRewardedAvailable => available;
        public override void Initialize(string applicationKey) => Key = applicationKey;
        public override void LoadInterstitial() => InterstitialLoads++;
        public override void LoadRewarded() => RewardedLoads++;
        public override void ShowInterstitial() => Shows++;
        public override void ShowRewarded() => Shows++;
        /// <summary>
        /// The field is set while the argument is worked out, before the callback runs, so a
        /// listener that asks IsRewardedAvailable already gets the new value.
        /// </summary>
        public void OfferVideo(bool there) => RewardedAvailabilityChanged!(available = there);
    }
}
