/*
 * Measures frames of a scene with 3,500 sprites, of which every tenth moves. The same frame action
 * is timed first without a picture and then with one, so the order of the measurements matters:
 * EachFrame is switched on between them and stays on for the rest. Beside it stands a loop that
 * only fills an array with as many quads as there are sprites in view, as a floor for the cost of
 * a picture.
 */
namespace Plinder.Bench;

/// <summary>What a picture costs, beside the bare work of writing its corners.</summary>
internal static class DrawingBench
{
    private const int Seen = 2000, Hidden = 1500;

    public static void Run()
    {
        var scene = new Scene();
        scene.Take(new SceneObject("camera").Add(new Camera { Ground = Rgba.Black }));
        var movers = new List<SceneObject>();
        for (int i = 0; i < Seen + Hidden; i++)
        {
            // Sprites in view spread over x from -95 to 94 and y from -180 to 179. The hidden ones
            // begin at i = 2000, so they lie at y = 2400 and above.
            var item = new SceneObject().At(i * 37 % 190 - 95, i < Seen ? i * 53 % 360 - 180 : 400 + i)
                .Add(new SpriteRenderer(i % 2 == 0 ? "hero.run" : "fruit.apple", i % 7));
            if (i % 10 == 0) movers.Add(item);
            scene.Take(item);
        }
        int turn = 0;
        Action frame = () =>
        {
            // Turns 1, 2, 3 give 1, -1, 1: the movers step to and fro and stay in view however
            // many frames are timed.
            float way = ++turn % 2 * 2 - 1;
            foreach (var item in movers) item.LocalPosition += new Vector2(way, 0);
            scene.RunFrame();
        };

        var quads = new Quad[Seen];
        Action bare = () =>
        {
            for (int i = 0; i < quads.Length; i++)
            {
                float x = i % 190, y = i % 360;
                quads[i] = new Quad
                {
                    A = new(x, y, 0, 0),
                    B = new(x, y - 9, 0, 9),
                    C = new(x + 9, y - 9, 9, 9),
                    D = new(x + 9, y, 9, 0),
                    Tint = Rgba.White,
                };
            }
        };

        Measure.Title($"Drawing: {Seen} sprites seen of {Seen + Hidden}, 350 of them moving", "ours", "bare corners");
        Measure.Line("frame that nobody looks at", Measure.Text(Measure.Time(frame, 10)));
        scene.Drawing.EachFrame = true;
        Measure.Line(
            "frame with its picture", Measure.Text(Measure.Time(frame, 10, warmUp: 3)), Measure.Text(Measure.Time(bare, 10)));
        Measure.Line("the same between two frames, for other refresh rates",
            Measure.Text(Measure.Time(() => { frame(); scene.Drawing.Between(0.4f); }, 10)));
        Measure.Line("garbage a frame", $"{Measure.Garbage(frame):0} bytes");
    }
}
