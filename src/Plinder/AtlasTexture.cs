using Raylib_cs;

namespace Plinder.Desktop;

/// <summary>
/// The atlas on the graphics card. The atlas holds letters of the palette, the card wants colours. A day shows little of it, so
/// each patch is coloured and handed over when it is first drawn, and the start waits for none.
/// </summary>
internal sealed class AtlasTexture : IDisposable
{
    private const int PatchSide = 64;

    private readonly Atlas atlas;
    private readonly Palette palette;
    private readonly bool[,] handedOver;
    private readonly Rgba[] patch = new Rgba[PatchSide * PatchSide];

    public uint Id { get; }

    public unsafe AtlasTexture(Atlas atlas, Palette palette)
    {
        this.atlas = atlas;
        this.palette = palette;
        handedOver = new bool[PatchOf(atlas.Width, atlas.Width) + 1, PatchOf(atlas.Height, atlas.Height) + 1];
        Id = Rlgl.LoadTexture(null, atlas.Width, atlas.Height, PixelFormat.UncompressedR8G8B8A8, 1);
        if (!CardHasMadeIt()) throw GraphicsCardException.TooLarge(atlas.Width, atlas.Height);
    }

    /// <summary>A card that refuses a texture says nothing; but nothing can be drawn into it.</summary>
    private bool CardHasMadeIt()
    {
        uint target = Rlgl.LoadFramebuffer();
        Rlgl.FramebufferAttach(target, Id, FramebufferAttachType.ColorChannel0, FramebufferAttachTextureType.Texture2D, 0);
        bool made = Id != 0 && Rlgl.FramebufferComplete(target);
        Rlgl.UnloadFramebuffer(target);
        return made;
    }

    /// <summary>Hands over what these quads show, and the rim round it that rounding may touch.</summary>
    public void Prepare(ReadOnlySpan<Quad> quads)
    {
        foreach (ref readonly var quad in quads)
        {
            var (left, right) = Patches(quad.A.U, quad.B.U, quad.C.U, quad.D.U, atlas.Width);
            var (top, bottom) = Patches(quad.A.V, quad.B.V, quad.C.V, quad.D.V, atlas.Height);
            for (int row = top; row <= bottom; row++)
                for (int column = left; column <= right; column++)
                    if (!handedOver[column, row]) HandOver(column, row);
        }
    }

    private static (int First, int Last) Patches(float a, float b, float c, float d, int size) => (
        PatchOf(MathF.Min(MathF.Min(a, b), MathF.Min(c, d)) - 1, size),
        PatchOf(MathF.Max(MathF.Max(a, b), MathF.Max(c, d)) + 1, size));

    private static int PatchOf(float pixel, int size) => Math.Clamp((int)pixel, 0, size - 1) / PatchSide;

    private unsafe void HandOver(int column, int row)
    {
        int left = column * PatchSide, width = Math.Min(PatchSide, atlas.Width - left);
        int top = row * PatchSide, height = Math.Min(PatchSide, atlas.Height - top);
        for (int y = 0; y < height; y++)
            for (int x = 0; x < width; x++)
                patch[y * width + x] = palette[atlas.Pixels[(top + y) * atlas.Width + left + x]];
        fixed (Rgba* colours = patch) Rlgl.UpdateTexture(Id, left, top, width, height, PixelFormat.UncompressedR8G8B8A8, colours);
        handedOver[column, row] = true;
    }

    public void Dispose() => Rlgl.UnloadTexture(Id);
}
