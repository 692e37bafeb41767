namespace Plinder;

/// <summary>At the lower edge of the climb: how far it is. Hidden until the prince has told what it is for.</summary>
public sealed partial class SpeedrunCanvas : Component
{
    public static SpeedrunCanvas? instance;
    /// <summary>All that is seen. The component itself goes on while it is hidden.</summary>
    private readonly SceneObject mainParentCanvas = new("speedrun");
    /// <summary>Neither shown nor hidden by anybody else.</summary>
    private bool blockVisuals;

    public static readonly Template Template = new("speedrun canvas", o =>
    {
        var canvas = new SpeedrunCanvas();
        canvas.BuildBar();
        o.Add(canvas).Add(canvas.mainParentCanvas);
    });

    protected override void Created() => instance = this;
    protected override void Destroyed() { if (instance == this) instance = null; }

    protected override void Enabled()
    {
        Level.onSaveCheckpointIndexEvent += NewRefreshSaveProgressionBar;
        Level.onHideSpeedrunBar += StartBlockVisuals;
        DialogManager.onDialogShowSpeedrunBar += RevealBar;
    }

    protected override void Disabled()
    {
        Level.onSaveCheckpointIndexEvent -= NewRefreshSaveProgressionBar;
        Level.onHideSpeedrunBar -= StartBlockVisuals;
        DialogManager.onDialogShowSpeedrunBar -= RevealBar;
    }

    protected override void Started() => LoadActualCheckpointValues();
    protected override void FrameStep() => NewUpdateProgressionBar();

    public void Show() { if (!blockVisuals) mainParentCanvas.Active = true; }
    public void Hide() { if (!blockVisuals) mainParentCanvas.Active = false; }

    private void StartBlockVisuals()
    {
        Hide();
        blockVisuals = true;
    }

    private void RevealBar()
    {
        blockVisuals = false;
        Show();
        HighlightBar();
    }

    /// <summary>There is a timer to show; else the settings offer no switch for it.</summary>
    public static bool HasTimer => false;
    public void ToggleTimer() { }
}
