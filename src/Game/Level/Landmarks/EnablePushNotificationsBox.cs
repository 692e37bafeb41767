namespace Plinder;

/// <summary>
/// A box to bump into. It asks whether the player wants to hear of new towers, until he says yes. His climb waits from the bump
/// to the answer.
/// </summary>
public sealed class EnablePushNotificationsBox : Component, ITouchedByPlayer
{
    private const float SHINE_TIME = 1;
    /// <summary>The key in the saved data of a yes: no other tower asks again.</summary>
    private const string agreed = "comes back";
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
        if (Outside.Prefs.HasKey(agreed)) Tick();
    }

    private void Tick()
    {
        boxAnimator.Trigger("Disable");
        number.Object.Active = false;
        boxDisabled = true;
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
        if (DialogManager.Instance == null) return;
        Globals.EnableCutsceneMode();
        float asksAt = Clock.Real + SHINE_TIME;
        Player.instance?.ComeDown(() =>
        {
            Clock.Hold(this);
            Scene.Tweens.After(this, MathF.Max(0, asksAt - Clock.Real), ShowDialog);
        });
    }

    private void ShowDialog() => DialogManager.Instance?.StartDialog(boxPoppedDialog, dialogCallbacks);

    private void GoOn()
    {
        playingDialog = false;
        Clock.LetGo(this);
        Globals.DisableCutsceneMode();
    }

    private void PlayerAgreed()
    {
        GoOn();
        Scene.Log.Line("Player agreed!");
        PushNotificationHelper.PromptForNotifications();
        Outside.Prefs.SetInt(agreed, 1);
        Tick();
    }

    private void PlayerDisagreed()
    {
        GoOn();
        Scene.Log.Line("Player disagreed!");
        PushNotificationHelper.RemoveSubscription();
    }
}
