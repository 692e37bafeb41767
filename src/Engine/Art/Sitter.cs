namespace Plinder.Engine;

/// <summary>A portrait that is dressed and turned for a selfie. It lies in the middle of a square with room for hats.</summary>
internal sealed class Sitter
{
    private const int Size = 88;

    /// <summary>A leaning picture moves one pixel sideways in so many rows.</summary>
    private const int Slope = 3;

    private readonly int left, top, feet;
    private readonly Features features;
    private Sketch sketch = new(Size, Size);

    /// <summary>The point between his eyes, wherever he has been turned.</summary>
    private (int X, int Y) gaze;

    /// <summary>Where things are in a portrait: the boxes that eyes and mouth fill, and the point on which a hat sits.</summary>
    public sealed class Features
    {
        public Box LeftEye, RightEye, Mouth;
        public (int X, int Y) Crown;
    }

    public readonly record struct Box(int X, int Y, int Width, int Height)
    {
        public int MiddleX => X + Width / 2;
        public int MiddleY => Y + Height / 2;
    }

    public Sitter(Sprite portrait, Features features)
    {
        this.features = features;
        (left, top) = ((Size - portrait.Width) / 2, (Size - portrait.Height) / 2);
        sketch.Put(Sketch.Of(portrait), left, top);
        gaze = (left + (features.LeftEye.MiddleX + features.RightEye.MiddleX) / 2, top + features.LeftEye.MiddleY);
        feet = top + portrait.Height;
    }

    /// <summary>Other eyes, the left one first. For a clear drawing he keeps his own: that makes a wink.</summary>
    public void ChangeEyes(Sprite eyes)
    {
        Change(features.LeftEye, eyes, 0);
        Change(features.RightEye, eyes, 1);
    }

    public void ChangeMouth(Sprite mouth) => Change(features.Mouth, mouth, 0);

    /// <summary>A lens before each eye and a bridge between them, so that they fit every face.</summary>
    public void WearGlasses(Sprite lens)
    {
        for (var x = features.LeftEye.MiddleX; x < features.RightEye.MiddleX; x++)
            sketch[left + x, gaze.Y - 1] = sketch[left + x, gaze.Y - 2] = Sketch.Ink;
        sketch.Pin(lens, left + features.LeftEye.MiddleX, gaze.Y);
        sketch.Pin(lens, left + features.RightEye.MiddleX, gaze.Y, 1);
    }

    public void WearHat(Sprite hat) => sketch.Pin(hat, left + features.Crown.X, top + features.Crown.Y);

    public void WearOverMouth(Sprite thing) => sketch.Pin(thing, left + features.Mouth.MiddleX, top + features.Mouth.Y);

    /// <summary>Quarter turns, clockwise.</summary>
    public void Turn(int quarters)
    {
        for (var i = 0; i < (quarters & 3); i++) (sketch, gaze) = (sketch.Turned(), (Size - gaze.Y, gaze.X));
    }

    /// <summary>
    /// Slants him about his eyes, to the right (1) or left (-1). His face slides as one piece, so that it stays as drawn.
    /// </summary>
    public void Lean(int side)
    {
        int brow = top + features.LeftEye.Y - 2, chin = top + features.Mouth.Y + features.Mouth.Height + 1;
        var upright = sketch;
        sketch = new(Size, Size);
        for (var y = 0; y < Size; y++)
        {
            var slide = side * (Math.Clamp(y, brow, chin) - y) / Slope;
            for (var x = 0; x < Size; x++)
            {
                if (upright[x, y] == 0) continue;
                sketch[x + slide, y] = upright[x, y];
                if (upright[x, y] == Sketch.Ink) continue;
                // Where two rows slide apart, the outline is closed again.
                for (var beside = y - 1; beside <= y + 1; beside += 2)
                    if (upright[x, beside] != 0 && sketch[x + slide, beside] == 0) sketch[x + slide, beside] = Sketch.Ink;
            }
        }
    }

    /// <summary>On the lower edge of the photo, and as much lower as his hat needs while his mouth still shows.</summary>
    public void Stand(Sketch photo, int x)
    {
        int onFeet = photo.Height - feet, hatInside = 1 - sketch.FirstRow;
        int mouthInside = photo.Height - 2 - (top + features.Mouth.Y + features.Mouth.Height);
        photo.Put(sketch, x - Size / 2, Math.Max(onFeet, Math.Min(hatInside, mouthInside)));
    }

    /// <summary>With the point between his eyes at a place of the photo.</summary>
    public void Look(Sketch photo, int x, int y) => photo.Put(sketch, x - gaze.X, y - gaze.Y);

    /// <summary>The same at twice the size: he is too close.</summary>
    public void Loom(Sketch photo, int x, int y) => photo.Put(
        Sketch.From(photo.Width, photo.Height, (px, py) => sketch.Doubled(px - x + 2 * gaze.X, py - y + 2 * gaze.Y)), 0, 0);

    private void Change(Box box, Sprite other, int drawing)
    {
        if (box.Width == 0 || Sketch.Of(other, drawing).IsClear) return;
        var skin = SkinAround(box);
        for (var y = 0; y < box.Height; y++)
            for (var x = 0; x < box.Width; x++)
                if (sketch[left + box.X + x, top + box.Y + y] != 0) sketch[left + box.X + x, top + box.Y + y] = skin;
        sketch.Pin(other, left + box.MiddleX, top + box.MiddleY, drawing);
    }

    /// <summary>The colour that most of the pixels round a box have, ink aside.</summary>
    private byte SkinAround(Box box)
    {
        var counts = new int[Palette.Size];
        for (var y = -1; y <= box.Height; y++)
            for (var x = -1; x <= box.Width; x += y < 0 || y == box.Height ? 1 : box.Width + 1)
                counts[sketch[left + box.X + x, top + box.Y + y]]++;
        counts[0] = counts[Sketch.Ink] = 0;
        return (byte)Array.IndexOf(counts, counts.Max());
    }
}
