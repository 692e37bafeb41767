/*
 * Shows one entry of the leaderboard in a row that is used again and again. LeaderboardManager
 * builds a fixed pool from Template and calls Init on the rows in use at each refresh, so Init
 * must set everything that an earlier entry may have left behind. The rank decides the row's
 * height and letters through LeaderboardEntryData.GetDimensions, and the id decides colour and
 * pulse.
 */
namespace Plinder;

/// <summary>A row of the built-in leaderboard: rank, name, time. The player's own is yolk and pulses.</summary>
public sealed class LeaderboardEntry : Component, IListRow
{
    /// <summary>In points, of which a unit has two.</summary>
    public readonly record struct Dimensions(float height, int rankFontSize, int nameFontSize, int timeFontSize);

    private const int width = 144, pointsAUnit = 2, order = Ui.WINDOW + 1;
    /// <summary>There are three sizes of letters; from these on the next one is taken.</summary>
    private const int signSize = 18, titleSize = 26;
    private const float highlightScaleValue = 1.1f, highlightTimeStep = 1;

    public readonly Label textRank = new("", Face.Text, Ink.Yolk, order + 1);
    public readonly Label textName = new("", order: order + 1) { Pivot = new(0, 0.5f) };
    public readonly Label textTime = new("", Face.Text, Ink.Blue, order + 1) { Pivot = new(1, 0.5f) };
    public int rank;

    private readonly Panel backgroundImage = new("ui.row", width, 0, order);
    private readonly Func<float, float> highlightCurve = Ease.InOutSine;
    /// <summary>
    /// Set only while the row shows the player's own entry.
    /// </summary>
    private Tween? pulse;

    /// <summary>
    /// The row reaches from -72 to 72. Names grow rightwards from -35, times leftwards from 68.
    /// </summary>
    public static readonly Template Template = new("leaderboard row", o =>
    {
        var row = new LeaderboardEntry();
        o.Add(row)
            .Add(row.backgroundImage)
            .Add(new SceneObject("rank").At(-54, 0).Add(row.textRank))
            .Add(new SceneObject("name").At(-35, 0).Add(row.textName))
            .Add(new SceneObject("time").At(68, 0).Add(row.textTime));
    });

    /// <summary>
    /// Follows the rank, so it holds only after Init: 80 points make 40 units for rank 0, 30 make
    /// 15 from rank 3 on.
    /// </summary>
    public float Height => LeaderboardEntryData.GetDimensions(rank).height / pointsAUnit;

    public static bool IsIDFromCurrentUser(string id) => id == SpeedrunMode.DUMMY_ID;

    public void Init(int rank, LeaderboardEntryData data)
    {
        RefreshRank(rank);
        RefreshText(data);
        CheckID(data.id);
    }

    private void RefreshRank(int newRank)
    {
        rank = newRank;
        var sizes = LeaderboardEntryData.GetDimensions(rank);
        // Height reads the rank set above. The result is even and one or two units less: 40 gives
        // 38, 15 gives 14.
        backgroundImage.Size = new Vector2(width, MathF.Floor((Height - 1) / 2) * 2);       // a gap, and whole pixels
        textRank.Text = LeaderboardEntryData.GetRankFormat(rank);
        textRank.Face = FaceOf(sizes.rankFontSize);
        textName.Face = FaceOf(sizes.nameFontSize);
        textTime.Face = FaceOf(sizes.timeFontSize);
    }

    /// <summary>
    /// The best row's sizes 32, 40 and 22 give Title, Title and Sign; 15, 18 and 16 from rank 3 on
    /// give Text, Sign and Text.
    /// </summary>
    private static Face FaceOf(int fontSize) => fontSize >= titleSize ? Face.Title : fontSize >= signSize ? Face.Sign : Face.Text;

    private void RefreshText(LeaderboardEntryData data)
    {
        textName.Text = data.name;
        textTime.Text = Speedrun.GetTextTimeFormat(data.time, Speedrun.TimeFormat.INCLUDE_FRACTION);
    }

    private void CheckID(string id)
    {
        bool own = IsIDFromCurrentUser(id);
        backgroundImage.Name = own ? "ui.row.yolk" : "ui.row";
        if (own)
        {
            // A refresh may find the pulse already running; a second tween on the same scale is
            // not started.
            pulse ??= Scene.Tweens.Scale(Object, highlightScaleValue, highlightTimeStep)
                .Ease(highlightCurve)
                .Loop(loops: Loops.BackAndForth);
            return;
        }
        pulse?.Kill();
        pulse = null;
        // A killed pulse can stop in mid-swing, and the row would keep that size for its next
        // entry.
        Object.LocalScale = Vector2.One;
    }
}
