/*
 * Stops the clock and the music for a video, starts them again afterwards and hands out what was
 * earned. The static targetChest and calendarPopUp say what that is, and are set before the video
 * is asked for. VideoWatched gives the chest precedence over the day, while AdClosed goes through
 * both.
 */
namespace Plinder;

/// <summary>
/// Gives what a video was watched for: a checkpoint, or else a day. Code that asks for the video names it here first.
/// </summary>
public sealed class IcentivizedAdListener : Component
{
    private const float fades = 0.3f, quiet = 0.3f;

    public static TwoChests? targetChest;
    public static CalendarPopUp? calendarPopUp;

    public void AdWillShow()
    {
        Clock.Hold(this);
        SoundManager.instance.tweenMusicVolume(0, fades);
    }

    public void VideoWatched()
    {
        Scene.Log.Line($"???? Video watched {(Clock.Runs ? 1 : 0)}");
        GoOn();
        // If a chest was opened, the calendar is neither confirmed nor forgotten.
        if (!UnlockRoom()) PlayDay();
    }

    public void VideoNotWatched()
    {
        AndroidBackButton.pauseOnFocus = true;
        Scene.Log.Line($"???? Video not watched {(Clock.Runs ? 1 : 0)}");
        Clock.LetGo(this);
        if (targetChest.Exists())
        {
            SoundManager.instance.playSound("chest_open", 0.8f);
            // The music comes back only to 0.3, not to the full volume that GoOn restores.
            SoundManager.instance.tweenMusicVolume(quiet, 0);
        }
        else if (calendarPopUp.Exists()) calendarPopUp.pressedCANCEL();
    }

    public void AdClosed()
    {
        GoOn();
        UnlockRoom();
        PlayDay();
    }

    private void GoOn()
    {
        AndroidBackButton.pauseOnFocus = true;
        Clock.LetGo(this);
        SoundManager.instance.tweenMusicVolume(1, fades);
    }

    private static bool UnlockRoom()
    {
        if (!targetChest.Exists()) return false;
        // Shows the last sprite; an empty set would throw here.
        targetChest.fruitChest.Picture.Show(targetChest.fruitChest.animationSprites[^1]);
        targetChest.disableFruitChest();
        SoundManager.instance.playSound("chest_open", 0.8f);
        SoundManager.instance.playSound("checkpoint_unlock", 0.8f);
        targetChest.unlockCheckpoint();
        // Forgotten once paid out, so the next video does not unlock it again.
        targetChest = null;
        return true;
    }

    private static void PlayDay()
    {
        if (calendarPopUp.Exists()) calendarPopUp.pressedOK();
        calendarPopUp = null;
    }
}
