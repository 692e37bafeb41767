/*
 * Drives the settings, the press feedback and the review reminder through the real game code and
 * checks what reaches the device. The hooks in Outside (browser, motor, saved settings) are
 * replaced first, since the code under test goes through them. The scene, its taps and the log
 * come from the base class; the nested motor records pulses in the order they are sent.
 */
namespace Plinder.Tests;

public class SettingsRowTests : ServiceTest
{
    [Theory]
    [InlineData("", false, 0)]
    [InlineData("https://example.org/me", true, 1)]
    [InlineData("file:///bin/sh", true, 0)]
    public void The_data_page_has_a_row_only_with_an_address_and_a_double_click_opens_it_once(string address, bool row, int pages)
    {
        List<Uri> opened = [];
        Outside.Browse = opened.Add;
        Set($"DATA_PRIVACY_ADDRESS = {address}");
        var window = CalendarPopUp.Settings.Copy(null, default);
        Run(0.5f);
        Assert.Equal(row, Shows("My data"));
        if (!row) return;
        // Both taps fall before the next frame, and they must open one page between them. The file
        // address gets a row but opens nothing.
        var button = scene.Find<DataPrivacyButton>()!.Object;
        Tap(button);
        Tap(button);
        Run(1);
        Assert.Equal(pages, opened.Count);

        Tap(button);
        // The third tap still opens its page although its window is gone, so the web address ends
        // at 2 and the file address at 0.
        window.Destroy();       // before the answer
        Run(1);
        Assert.Equal(2 * pages, opened.Count);
    }

    [Theory]
    [InlineData(null)]
    [InlineData(2)]
    public void A_press_is_felt_only_after_haptics_were_switched_on(int? saved)
    {
        var motor = new RecordingMotor();
        Outside.Motor = motor;
        if (saved != null) Outside.Prefs.SetInt(HapticFeedback.HAPTIC_FLAG_PREFS, saved.Value);
        var button = scene.Take(Ui.Button("ui.go", "icon.play", 0, () => { }));
        // Tap, switch on, tap, switch off, tap: one pulse, from the second round. A missing
        // setting and a saved 2 must both start as off, or there would be two.
        for (int i = 0; i < 3; i++)
        {
            Tap(button);
            CalendarPopUp.ToggleHaptic();
        }
        Assert.Equal([(20L, 20)], motor.Pulses);
    }

    [Fact]
    public void A_review_is_due_after_the_first_and_the_fourth_day_and_then_not_for_a_year()
    {
        List<int> due = [];
        for (int day = 1; day <= 364; day++)
        {
            ReviewRequestManager.dayCompleted();
            // The request is made on due days alone, after the day was counted; days 5 to 362 must
            // stay quiet.
            if (!ReviewRequestManager.reviewRequestAvail) continue;
            due.Add(day);
            ReviewRequestManager.requestReview();
        }
        Assert.Equal([1, 4, 363, 364], due);
        Assert.Contains("Request review", log);
    }

    private sealed class RecordingMotor : IMotor
    {
        public readonly List<(long, int)> Pulses = [];

        public bool HasAmplitudeControl => true;
        public void Pulse(long milliseconds, int amplitude) => Pulses.Add((milliseconds, amplitude));
        public void Play(long[] timings, int[]? amplitudes, int repeat) { }
        public void Cancel() { }
    }
}
