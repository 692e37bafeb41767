namespace Plinder.Engine;

/// <summary>Makes all moves of a character from one body, its faces and a part that lags, on the legs that all share.</summary>
internal sealed class Figure(Sprite body, Sprite faces, Sprite lag, Sprite legs)
{
    private const int Width = 32, Height = 36, PivotX = 16, PivotY = 22;

    /// <summary>From the pivot: the row below the body, and the first column clear of a wall that he slides down.</summary>
    private const int Hips = 5, Wall = -8;

    /// <summary>The upper left corners of face and lagging part on the body.</summary>
    public (int X, int Y) FaceAt, LagAt;
    public bool LagsBehind;

    /// <summary>The column and the row of the body that are doubled or left out to stretch and squash it.</summary>
    public (int X, int Y)? Waist;
    public Converter<byte, byte> LegColours = colour => colour;

    /// <summary>The values are the rows that the body gains, and the columns that it loses.</summary>
    private enum Build { Squashed = -1, Rest, Stretched }

    // These three in the order of their drawings.
    private enum Face { Plain, Gasp, Joy, Dead }
    private enum Lag { Level, Up, Down }
    private enum Legs { Stand, Stride, Pass, Lift, OtherStride, OtherPass, OtherLift, Jump, Dangle, Slide, Apart }

    public static readonly string[] Moves = ["idle", "run", "jump", "fall", "slide", "roll", "dead", "back", "win", "up", "head"];

    /// <summary>A move with the timing of the model's, and a drawing for each of the model's drawings.</summary>
    public Sprite Make(string name, string move, Sprite model)
    {
        Sketch[] drawings = move switch
        {
            "idle" =>
            [
                Pose(Build.Rest, Lag.Level, Legs.Stand),
                Pose(Build.Squashed, Lag.Down, Legs.Stand),
                Pose(Build.Rest, Lag.Level, Legs.Stand, Face.Joy),
            ],
            "run" => [.. Step(Legs.Stride), .. Step(Legs.OtherStride)],
            "jump" => [Pose(Build.Stretched, Lag.Down, Legs.Jump, Face.Gasp)],
            "fall" => [Pose(Build.Rest, Lag.Up, Legs.Dangle, Face.Gasp, down: -1)],
            "slide" => [Pose(Build.Stretched, Lag.Up, Legs.Slide, right: Wall + body.Width / 2 - 1)],
            "roll" => Roll(),
            "dead" =>
            [
                Flash(),
                Pose(Build.Stretched, Lag.Up, Legs.Dangle, Face.Dead),
                Pose(Build.Squashed, Lag.Level, Legs.Apart, Face.Dead),
            ],
            "back" => [Shared(0), Shared(1), Shared(2), Flash(), Crouch(), Cheer()],
            "win" => [Cheer(), Crouch()],
            "head" => [Pose(Build.Rest, Lag.Level, stance: null, down: 1 - Hips)],
            _ =>
            [
                Cheer(),
                Crouch(),
                Cheer().Recoloured(colour => colour == 0 ? colour : (byte)'8'),
                Shared(3),
                Shared(4),
                Shared(5),
            ],
        };
        return new Sprite
        {
            Name = name,
            Width = Width,
            Height = Height,
            Pivot = new(PivotX, PivotY),
            Face = new(FaceAt.X + (faces.Width - body.Width) / 2f, body.Height + 1 - Hips - FaceAt.Y - faces.Height / 2f),
            Fps = model.Fps,
            Loop = model.Loop,
            Play = model.Play,
            Drawings = [.. drawings.Select(drawing => drawing.Pixels)],
        }.Trimmed();

        Sketch Shared(int drawing)
        {
            var sketch = new Sketch(Width, Height);
            sketch.Pin(model, PivotX, PivotY, drawing);
            return sketch;
        }
    }

    /// <summary>The lagging part is one beat late: up when the body goes down.</summary>
    private Sketch[] Step(Legs stride) =>
    [
        Pose(Build.Rest, Lag.Level, stride, right: 1),
        Pose(Build.Squashed, Lag.Up, stride + 1, right: 1),
        Pose(Build.Rest, Lag.Down, stride + 2, right: 1),
    ];

    private Sketch Cheer() => Pose(Build.Stretched, Lag.Down, Legs.Dangle, Face.Joy);
    private Sketch Crouch() => Pose(Build.Squashed, Lag.Up, Legs.Apart, Face.Joy);

    private Sketch Flash() => Pose(Build.Rest, Lag.Up, Legs.Dangle, Face.Gasp, down: -1)
        .Recoloured(colour => colour is 0 or Sketch.Ink ? colour : (byte)'e');

    /// <summary>With his legs drawn in, he turns about the middle of his body.</summary>
    private Sketch[] Roll()
    {
        var turning = new Sketch(Width, Width);
        turning.Put(Pose(Build.Rest, Lag.Down, null, Face.Joy), 0, Width / 2 - (PivotY + Hips - body.Height / 2));
        var turns = new Sketch[4];
        for (var i = 0; i < turns.Length; i++)
        {
            if (i > 0) turning = turning.Turned();
            (turns[i] = new(Width, Height)).Put(turning, 0, PivotY - Width / 2);
        }
        return turns;
    }

    private Sketch Pose(Build build, Lag lagging, Legs? stance, Face face = Face.Plain, int right = 0, int down = 0)
    {
        var sketch = new Sketch(Width, Height);
        var waist = Waist ?? (FaceAt.X - 1, Math.Min(FaceAt.Y + faces.Height, body.Height - 3));
        int gain = (int)build, left = PivotX - body.Width / 2 + right, top = PivotY + Hips - body.Height + down;
        var rest = Sketch.Of(body);

        if (stance != null)
        {
            var pair = Sketch.Of(legs, (int)stance).Recoloured(LegColours);
            sketch.Put(pair, PivotX - (int)legs.Pivot.X, PivotY - (int)legs.Pivot.Y + down);
        }
        if (LagsBehind) Carry(lag, (int)lagging, LagAt);
        // What lies right of and below the waist stays where it is.
        var shaped = Sketch.From(
            body.Width - gain, body.Height + gain, (x, y) => rest[Source(x, waist.X, -gain), Source(y, waist.Y, gain)]);
        sketch.Put(shaped, left + gain, top - gain);
        Carry(faces, (int)face, FaceAt);
        if (!LagsBehind) Carry(lag, (int)lagging, LagAt);
        return sketch;

        // A part is never bent: it goes whole with the piece of the body that its middle lies on.
        void Carry(Sprite part, int drawing, (int X, int Y) at) => sketch.Put(
            Sketch.Of(part, drawing),
            left + at.X + (at.X + part.Width / 2 < waist.X ? gain : 0),
            top + at.Y - (at.Y + part.Height / 2 < waist.Y ? gain : 0));
    }

    /// <summary>
    /// The row or column of the body at rest that shows at a place, when the waist is doubled (1) or left out (-1).
    /// </summary>
    private static int Source(int place, int waist, int gain) => place < waist + Math.Max(gain, 0) ? place : place - gain;
}
