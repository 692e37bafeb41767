namespace Plinder;

/// <summary>
/// A box to bump into. It shines for a moment, then asks whether the player wants to hear of new towers, until he says yes.
/// </summary>
public sealed class EnablePushNotificationsBox : Component, ITouchedByPlayer
{
    private const float SHINE_TIME = 1;
    public DialogAsset boxPoppedDialog = Dialogs.Notifications;
    public required Animator boxAnimator;
    /// <summary>Tomorrow's, on its egg, below a ribbon that says so; a tick takes their place.</summary>
    public required NumberComponent number;
    private readonly DialogData.Callbacks dialogCallbacks = new();
    private bool boxDisabled, playingDialog;

    public static readonly Template Template = new("notification_box", o =>
    {
        var animator = new Animator { KeepsState = true, InRealTime = true }
            .Clip("waits", "notify.box").Clip("shines", "notify.shine").Clip("off", "notify.off")
            .Go("waits", "shines", "Shine").Go("shines", "waits", exit: 3).Go("*", "off", "Disable");
        var number = new NumberComponent { digits = "day.digits", order = 5 };
        o.Add(new SceneObject("picture").At(TileMap.CellMiddle)
                .Add(new SpriteRenderer("notify.box", order: 4))
                .Add(new SceneObject("day").At(0, 3).Add(number).Add(Tv.Ribbon(order: 5).At(0, 28))))
            // Above the head of who runs below it: one has to jump.
            .Add(new BoxCollider(20, 14, 8, -7) { IsTrigger = true })
            .Add(animator)
            .Add(new EnablePushNotificationsBox { boxAnimator = animator, number = number });
    });

    protected override void Started()
    {
        number.Init(Globals.getCurrentTime().AddDays(1).Day, SpriteSheets.Shared.Palette['2']);
        if (!ComingSoonHelper.ShouldComingSoonBoxBeTurnedOn()) Object.Active = false;
        else dialogCallbacks.Init(PlayerAgreed, PlayerDisagreed);
    }

    public void Touched(Player player)
    {
        Scene.Log.Line("Enable push notifications box bumped");
        PlayDialog();
    }

    public void PlayDialog()
    {
        if (playingDialog || boxDisabled) return;
        boxAnimator.Trigger("Shine");
        playingDialog = true;
        AskLater();
    }

    /// <summary>Not in a pause: behind the calendar a talk would lock its buttons.</summary>
    private void AskLater() => Scene.Tweens.After(this, SHINE_TIME, ShowDialog).RestingInPause();

    /// <summary>He has climbed on meanwhile. Time stands still: what is around him must not get him while he reads.</summary>
    private void ShowDialog()
    {
        if (DialogManager.Instance is not { } dialogs) return;
        if (Globals.IS_CUTSCENE_ACTIVE || DialogManager.IsActive)
        {
            AskLater();     // the prince shows or tells him something, and would be cut off
            return;
        }
        Clock.Hold(this);
        dialogs.StartDialog(boxPoppedDialog, dialogCallbacks);
    }

    private void GoOn()
    {
        playingDialog = false;
        Clock.LetGo(this);
    }

    private void PlayerAgreed()
    {
        GoOn();
        Scene.Log.Line("Player agreed!");
        PushNotificationHelper.PromptForNotifications();
        boxAnimator.Trigger("Disable");
        number.Object.Active = false;
        boxDisabled = true;
    }

    private void PlayerDisagreed()
    {
        GoOn();
        Scene.Log.Line("Player disagreed!");
        PushNotificationHelper.RemoveSubscription();
    }
}
