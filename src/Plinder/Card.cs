using Raylib_cs;

namespace Plinder.Desktop;

/// <summary>
/// Draws the scene's quads on the graphics card: one call into a texture with a whole number of pixels a unit, which is
/// then shrunk to the window. So pixels stay even at any window size, and what turns stays smooth.
/// </summary>
internal sealed class Card : IDisposable
{
    private readonly Texture2D atlas;
    private readonly Shader shader;
    private RenderTexture2D big;
    private int perUnit;

    public unsafe Card(SpriteSheets sheets)
    {
        fixed (byte* pixels = sheets.Atlas.Pixels)
            atlas = Raylib.LoadTextureFromImage(new Image
            {
                Data = pixels, Width = Atlas.Width, Height = sheets.Atlas.Height, Mipmaps = 1, Format = PixelFormat.UncompressedGrayscale,
            });
        shader = Raylib.LoadShaderFromMemory(Vertex, Fragment);
        var palette = new float[Palette.Size * 4];
        for (int i = 0; i < Palette.Size; i++)
        {
            var c = sheets.Palette[i];
            (palette[i * 4], palette[i * 4 + 1], palette[i * 4 + 2], palette[i * 4 + 3]) = (c.R / 255f, c.G / 255f, c.B / 255f, c.A / 255f);
        }
        Raylib.SetShaderValueV(shader, Raylib.GetShaderLocation(shader, "palette"), palette, ShaderUniformDataType.Vec4, Palette.Size);
    }

    /// <summary>Where the picture stands in a window: as large as fits, in the middle, upright 9:16.</summary>
    public static Rectangle Place(int width, int height)
    {
        float w = MathF.Min(width, height * 9 / 16f), h = w * 16 / 9;
        return new(MathF.Floor((width - w) / 2), MathF.Floor((height - h) / 2), w, h);     // whole pixels stay whole
    }

    public void Draw(ReadOnlySpan<Quad> quads, Rectangle place, float shape)
    {
        int needed = Math.Max(1, (int)MathF.Ceiling(place.Width / Camera.Width - 0.001f));
        float width = Camera.Width * needed, height = width * shape;
        if (needed != perUnit) Resize(needed, (int)MathF.Ceiling(width), (int)MathF.Ceiling(height));

        Raylib.BeginTextureMode(big);
        Raylib.BeginShaderMode(shader);
        Rlgl.DisableBackfaceCulling();          // mirrored sprites turn their backs
        Rlgl.SetTexture(atlas.Id);
        Rlgl.Begin(DrawMode.Quads);
        foreach (ref readonly var quad in quads)
        {
            Rlgl.Color4ub(quad.Tint.R, quad.Tint.G, quad.Tint.B, quad.Tint.A);
            float shift = quad.Shift;
            Corner(quad.A, shift);
            Corner(quad.B, shift);
            Corner(quad.C, shift);
            Corner(quad.D, shift);
        }
        Rlgl.End();
        Rlgl.SetTexture(0);
        Raylib.EndShaderMode();
        Raylib.EndTextureMode();

        Raylib.ClearBackground(Color.Black);
        Rlgl.DrawRenderBatchActive();
        Rlgl.DisableColorBlend();               // else half clear sprites come out darker
        Raylib.DrawTexturePro(big.Texture, new(0, big.Texture.Height - height, width, -height), place, Vector2.Zero, 0, Color.White);
        Rlgl.DrawRenderBatchActive();
        Rlgl.EnableColorBlend();

        void Corner(in Corner c, float shift)
        {
            Rlgl.TexCoord2f(c.U, c.V);
            Rlgl.Vertex3f((c.X + Camera.Width / 2) * needed, height / 2 - c.Y * needed, shift);
        }
    }

    private void Resize(int needed, int width, int height)
    {
        if (perUnit > 0) Raylib.UnloadRenderTexture(big);
        big = Raylib.LoadRenderTexture(width, height);
        Raylib.SetTextureFilter(big.Texture, TextureFilter.Bilinear);
        perUnit = needed;
    }

    public void Dispose()
    {
        if (perUnit > 0) Raylib.UnloadRenderTexture(big);
        Raylib.UnloadShader(shader);
        Raylib.UnloadTexture(atlas);
    }

    // Names of attributes and uniforms are those that the library binds by itself.
    private const string Vertex = """
        #version 330
        in vec3 vertexPosition;
        in vec2 vertexTexCoord;
        in vec4 vertexColor;
        uniform mat4 mvp;
        out vec2 place;
        out vec4 tint;
        flat out float shift;
        void main()
        {
            place = vertexTexCoord;
            tint = vertexColor;
            shift = vertexPosition.z;
            gl_Position = mvp * vec4(vertexPosition.xy, 0.0, 1.0);
        }
        """;

    // The atlas holds letters of the palette. A shift below 0 shows the tint alone; else it carries hue, saturation and
    // value as three bytes.
    private const string Fragment = """
        #version 330
        in vec2 place;
        in vec4 tint;
        flat in float shift;
        uniform sampler2D texture0;
        uniform vec4 palette[128];
        out vec4 colour;

        float signed(int b) { return float(b > 127 ? b - 256 : b) / 127.0; }

        vec3 shifted(vec3 c, int bits)
        {
            float top = max(c.r, max(c.g, c.b));
            float range = top - min(c.r, min(c.g, c.b));
            float hue = range == 0.0 ? 0.0
                : top == c.r ? (c.g - c.b) / range
                : top == c.g ? 2.0 + (c.b - c.r) / range : 4.0 + (c.r - c.g) / range;
            hue = fract(hue / 6.0 + float(bits & 255) / 256.0) * 6.0;
            float saturation = clamp((top == 0.0 ? 0.0 : range / top) + signed(bits >> 8 & 255), 0.0, 1.0);
            float value = clamp(top + signed(bits >> 16 & 255), 0.0, 1.0);
            vec3 k = mod(vec3(5.0, 3.0, 1.0) + hue, 6.0);
            return value - value * saturation * clamp(min(k, 4.0 - k), 0.0, 1.0);
        }

        void main()
        {
            vec4 c = palette[int(texelFetch(texture0, ivec2(place), 0).r * 255.0 + 0.5)];
            if (c.a == 0.0) discard;
            if (shift < 0.0) colour = tint;
            else colour = vec4(shift == 0.0 ? c.rgb : shifted(c.rgb, int(shift)), 1.0) * tint;
        }
        """;
}
