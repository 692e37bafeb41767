namespace Plinder;

/// <summary>
/// The bar of the climb. Each checkpoint has its fixed point on it, whatever its real height; between two of them the
/// player's head moves evenly. While he climbs it lets the floor behind it show through.
/// </summary>
public sealed partial class SpeedrunCanvas
{
    private const int length = 184, points = Level.TOTAL_NUMBER_CHECKPOINTS, PROGRESSION_BAR_OFFSET = 2;
    private const float appears = 0.45f;

    private readonly SceneObject lineParent = new("line"), playerProgression = new("player"), saveProgression = new("saved");
    private readonly SpriteRenderer head = new(Cast.All[0].Head, Ui.HUD + 4);
    private readonly List<float> actualCheckpointValues = [];

    private void BuildBar()
    {
        mainParentCanvas.Add(lineParent.At(Ui.At(108, 356)).Add(new Panel("run.track", length, 6, Ui.HUD)));
        lineParent.Add(new RestSign())
            .Add(saveProgression.Add(new SpriteRenderer("run.save", Ui.HUD + 3)).Off())
            .Add(playerProgression.At(Place(0), 1).Add(head));
    }

    /// <summary>From the left end of the bar, by the number of a point.</summary>
    private static float Place(float point)
        => MathF.Round((length - 2 * PROGRESSION_BAR_OFFSET - 6) * (point / (points - 1) - 0.5f));

    /// <summary>Marks the checkpoints, once the level has built its day.</summary>
    public void InitProgressionBar()
    {
        for (int i = 0; i < points; i++)
        {
            int checkpoint = points - 1 - i;        // as on its rosette; 0 is the top
            var look = checkpoint switch
            {
                0 => "cup.tiny",
                Globals.SILVER_TROPHY_AT => "cup.tiny.silver",
                Globals.BRONZE_TROPHY_AT => "cup.tiny.bronze",
                _ => "run.point",
            };
            int order = Ui.HUD + (look == "run.point" ? 1 : 2);
            lineParent.Add(new SceneObject("mark").At(Place(i), 0).Add(new SpriteRenderer(look, order)));
        }
    }

    private void LoadActualCheckpointValues()
    {
        if (Level.instance is not { } level) return;
        actualCheckpointValues.Clear();
        var heights = level.checkpointsYPos.Append(level.bronzeYPos).Append(level.silverYPos);
        actualCheckpointValues.AddRange(heights.Select(level.DistanceToEndOnValues01).Order());
        actualCheckpointValues.Add(1);
    }

    private void NewUpdateProgressionBar()
    {
        if (Player.instance is not { } player || Level.instance is not { } level) return;
        if (CharacterManager.instance?.GetCurrentCharacter() is { } climber) head.Show(climber.head);
        float height = level.DistanceToEndOnValues01(player.Position.Y);
        int next = 0;
        while (next < actualCheckpointValues.Count && height >= actualCheckpointValues[next]) next++;
        float point = next switch
        {
            0 => 0,
            _ when next == actualCheckpointValues.Count => points - 1,
            _ => next - 1 + level.DistanceBetweenValues01(actualCheckpointValues[next - 1], actualCheckpointValues[next], height),
        };
        playerProgression.LocalPosition = playerProgression.LocalPosition with { X = Place(Math.Min(point, points - 1)) };
    }

    /// <summary>1 is the lowest checkpoint, 0 the start, which needs no flag.</summary>
    private void NewRefreshSaveProgressionBar(int index)
    {
        saveProgression.Active = index > 0;
        saveProgression.LocalPosition = new Vector2(Place(Math.Min(index, points) - 1), 2);
    }

    private void GenerateBar(SparkleGenerator sparkleGen)
    {
        sparkleGen.Object.SetParent(Object);        // the camera is still on its way to the prince, and the bar with it
        sparkleGen.Move(lineParent.Position);
    }

    /// <summary>The bar grows from its middle, then the marks of the player stand on it, and the time below.</summary>
    private void HighlightBar()
    {
        bool saved = saveProgression.Active;
        playerProgression.Active = saveProgression.Active = timerGO.Active = false;
        lineParent.LocalScale = new Vector2(0, 1);
        Scene.Tweens.ScaleX(lineParent, 1, appears).Ease(Ease.OutBack).InGameTime()
            .Then(() => (playerProgression.Active, saveProgression.Active, timerGO.Active) = (true, saved, true));
    }
}
