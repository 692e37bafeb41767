/*
 * Paints each chunk file in a scene of its own, then copies the pictures into one, left to right
 * with their last rows level. The scenes share the static theme and enemy holder of Level, which
 * Paint sets anew for each file, so the files are painted one after another.
 */
namespace Plinder.Chunks;

/// <summary>Chunk files as the game shows them, side by side.</summary>
static class GameView
{
    const float Scale = 2;

    public static Picture Of(IReadOnlyList<string> files, Level.Theme theme)
    {
        // A list, as the three passes below would otherwise paint each file three times. Max
        // throws when there is no file.
        var pictures = files.Select(file => Paint(file, theme)).ToList();
        var all = new Picture(pictures.Sum(picture => picture.Width), pictures.Max(picture => picture.Height));
        int left = 0;
        foreach (var picture in pictures)
        {
            // A picture 100 high beside one of 300 starts at row 300 - 100 = 200.
            for (int y = 0; y < picture.Height; y++)
                for (int x = 0; x < picture.Width; x++) all[left + x, all.Height - picture.Height + y] = picture[x, y];
            left += picture.Width;
        }
        return all;
    }

    static Picture Paint(string file, Level.Theme theme)
    {
        var scene = new Scene();
        Template.ReadAll(typeof(Game).Assembly);
        Layers.Apply(scene.Physics);
        Level.currentTheme = theme;
        var chunk = new TileMap { level = new Level(), chunkName = file };
        var holder = new SceneObject("chunk").Add(chunk);
        scene.Take(new SceneObject("ParticlesContainer"));
        Level.spawnedEnemies = new SceneObject("SpawnedEnemies");
        scene.Take(Level.spawnedEnemies);
        scene.Take(holder);
        chunk.LoadLevelFromData(File.ReadAllText(file).Replace("fruit0", "fruit0path").Replace("fruit2", "fruit1big"), 0, file);
        chunk.InstantiateWholeLevelFromTileMap();
        // Shape is height over width, so the view is as tall as the chunk and the camera stands at
        // half that height.
        float half = chunk.getHeight(true) / 2;
        scene.Drawing.Shape = half * 2 / Camera.Width;
        scene.Take(new SceneObject("camera").At(112, half).Add(new Camera { Ground = new Rgba(110, 160, 200) }));
        for (int i = 0; i < 90; i++) scene.RunFrame();
        return Screen.Paint(scene, Scale);
    }
}
