/*
 * Shows the chosen advert id mode in a label before the eye. While enabled, the component listens
 * to GameServices and rewrites the label at each change of mode. The label is a child object that
 * starts switched off, so hiding it leaves the listener running.
 */
using System.Globalization;
using System.Text;

namespace Plinder;

/// <summary>Tells a tester which set of advert ids he has chosen, unless it is the usual one.</summary>
public sealed class AdIDModes : Component
{
    public const string TEXT_MODE_TEMPLATE = "AD ID MODE: <b>{0}</b>";
    private const float belowTop = 56;
    private static readonly Lazy<CompositeFormat> format = new(() => CompositeFormat.Parse(TEXT_MODE_TEMPLATE));

    public static AdIDModes? instance;

    public static readonly Template Template = new("advert id mode", o =>
    {
        var text = new Label("", Face.Sign, order: Ui.DIALOG);
        var label = new SceneObject("label").Add(text).Add(new BeforeTheEye()).Off();
        o.Add(label).Add(new AdIDModes { adIDModeParentGO = label, adIDModeText = text });
    });

    public required SceneObject adIDModeParentGO;
    public required Label adIDModeText;

    protected override void Created()
    {
        // The first one stays and is marked as kept; a later one removes its own object, so that
        // there are not two labels.
        if (instance.Exists()) Object.Destroy();
        else (instance, Object.Kept) = (this, true);
    }

    protected override void Enabled() => GameServices.onChangeAdIdMode += ChangeAdIDModeText;
    /// <summary>
    /// The event is static and would otherwise hold on to this component and go on calling it.
    /// </summary>
    protected override void Disabled() => GameServices.onChangeAdIdMode -= ChangeAdIDModeText;

    public void ChangeAdIDModeText(GameServices.AdIDMode adIDMode)
    {
        adIDModeText.Text = string.Format(CultureInfo.InvariantCulture, format.Value, adIDMode);
        adIDModeParentGO.Get<BeforeTheEye>()!.Offset = Ui.FromTop(108, belowTop);
        // The text is set for DEFAULT too, but is then hidden.
        adIDModeParentGO.Active = adIDMode != GameServices.AdIDMode.DEFAULT;
    }
}
