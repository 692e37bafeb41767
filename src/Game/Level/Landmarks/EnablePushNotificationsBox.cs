namespace Plinder;

/// <summary>A box to bump into. It asks whether the player wants to hear of new towers, until he says yes.</summary>
public sealed class EnablePushNotificationsBox : Component, ITouchedByPlayer
{
    private const float SHINE_TIME = 1;
    public DialogAsset boxPoppedDialog = Dialogs.Notifications;
    public required Animator boxAnimator;
    private readonly DialogData.Callbacks dialogCallbacks = new();
    private bool boxDisabled, playingDialog;

    public static readonly Template Template = new("notification_box", o =>
    {
        var animator = new Animator { KeepsState = true }
            .Clip("waits", "notify.box").Clip("shines", "notify.shine").Clip("off", "notify.off")
            .Go("waits", "shines", "Shine").Go("shines", "waits", exit: 3).Go("*", "off", "Disable");
        o.Add(new SceneObject("picture").At(TileMap.CellMiddle).Add(new SpriteRenderer("notify.box", order: 4)))
            // Above the head of who runs below it: one has to jump.
            .Add(new BoxCollider(20, 14, 8, -7) { IsTrigger = true })
            .Add(animator)
            .Add(new EnablePushNotificationsBox { boxAnimator = animator });
    });

    protected override void Started()
    {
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
        playingDialog = true;
        boxAnimator.Trigger("Shine");
        Scene.Tweens.After(this, SHINE_TIME, ShowDialog);
    }

    private void ShowDialog() => DialogManager.Instance?.StartDialog(boxPoppedDialog, dialogCallbacks);

    private void PlayerAgreed()
    {
        playingDialog = false;
        Scene.Log.Line("Player agreed!");
        PushNotificationHelper.PromptForNotifications();
        boxAnimator.Trigger("Disable");
        boxDisabled = true;
    }

    private void PlayerDisagreed()
    {
        playingDialog = false;
        Scene.Log.Line("Player disagreed!");
        PushNotificationHelper.RemoveSubscription();
    }
}
