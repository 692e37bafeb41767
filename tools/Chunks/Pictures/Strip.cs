using Vector2 = System.Numerics.Vector2;

namespace Plinder.Chunks;

/// <summary>A stretch of the tower in one picture, as the game draws it, on which lines can be drawn.</summary>
sealed class Strip
{
    /// <summary>Frames in which chunks wake and enemies step out of their puffs.</summary>
    const int Settling = 130;
    const float Middle = Level.MAX_X_INSIDE_MAIN_PATH / 2;

    /// <summary>Where a scene has no background of its own.</summary>
    static readonly Rgba sky = new(70, 104, 150);

    readonly float top, scale;

    /// <summary>Takes the scene's camera over, and lets the game run for a moment.</summary>
    public Strip(Scene scene, float bottom, float top, float scale, string caption = "")
    {
        (this.top, this.scale) = (top, scale);
        var camera = GameCamera.instance!;
        camera.On = false;
        Player.instance!.invulnerable = true;
        // The sky hangs on the camera as the displays do. It is drawn for one view, and fits no other height.
        bool isOneView = top - bottom == BackgroundLayer.FULL_HEIGHT;
        foreach (var child in camera.Object.Children) child.Active &= isOneView && child.Get<BackgroundLayer>() != null;
        if (camera.Get<Camera>() is { } lens && lens.Ground == Rgba.Black) lens.Ground = sky;
        scene.Drawing.Shape = (top - bottom) / Camera.Width;
        camera.Position = new Vector2(Middle, (top + bottom) / 2);
        camera.Object.SkipBlending();
        if (caption != "")
            scene.Take(new SceneObject("caption").At(Middle, top - 12)
                .Add(new Label(caption, order: Ui.HUD) { Colour = Rgba.White }));
        for (int i = 0; i < Settling; i++) scene.RunFrame();
        Picture = Screen.Paint(scene, scale);
    }

    public Picture Picture { get; }

    /// <param name="size">In pixels.</param>
    public void Dot(Vector2 place, Rgba colour, int size)
    {
        int left = (int)((place.X - Middle + Camera.Width / 2) * scale) - size / 2,
            upper = (int)((top - place.Y) * scale) - size / 2;
        for (int y = Math.Max(0, upper); y < Math.Min(Picture.Height, upper + size); y++)
            for (int x = Math.Max(0, left); x < Math.Min(Picture.Width, left + size); x++) Picture[x, y] = colour;
    }

    /// <param name="step">Units from one dot to the next.</param>
    public void Line(Vector2 from, Vector2 to, Rgba colour, int size, float step)
    {
        for (float done = 0, length = Vector2.Distance(from, to); done < length; done += step)
            Dot(Vector2.Lerp(from, to, done / length), colour, size);
    }
}
