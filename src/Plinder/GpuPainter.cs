using Raylib_cs;

namespace Plinder.Desktop;

/// <summary>
/// Draws the scene's quads on the graphics card: one call into a texture with a whole number of pixels a unit, which is
/// then shrunk to the window. So pixels stay even at any window size, and what turns stays smooth.
/// </summary>
internal sealed class GpuPainter : IDisposable
{
    private readonly AtlasTexture atlas;
    private readonly Shader plain, shifting;
    private RenderTexture2D big;
    private int perUnit;

    public GpuPainter(SpriteSheets sheets)
    {
        plain = Raylib.LoadShaderFromMemory(Vertex, Plain);
        shifting = Raylib.LoadShaderFromMemory(Vertex, Shifting);
        atlas = new AtlasTexture(sheets.Atlas, sheets.Palette);
    }

    /// <summary>A card that refuses a texture says nothing, and the game would show one flat colour.</summary>
    private static RenderTexture2D MakeTexture(int width, int height)
    {
        var made = Raylib.LoadRenderTexture(width, height);
        return made.Id != 0 && Rlgl.FramebufferComplete(made.Id) ? made : throw GraphicsCardException.TooLarge(width, height);
    }

    /// <summary>
    /// Where the picture stands in the window: as large as fits, in the middle, upright 9:16. Nobody keeps it: the window may
    /// have another shape after each look at the input.
    /// </summary>
    public static Rectangle Place
    {
        get
        {
            int width = Raylib.GetScreenWidth(), height = Raylib.GetScreenHeight();
            float w = MathF.Min(width, height * 9 / 16f), h = w * 16 / 9;
            return new(MathF.Floor((width - w) / 2), MathF.Floor((height - h) / 2), w, h);     // whole pixels stay whole
        }
    }

    public void Draw(ReadOnlySpan<Quad> quads, float shape)
    {
        var place = Place;
        int needed = Math.Max(1, (int)MathF.Ceiling(place.Width / Camera.Width - 0.001f));
        float width = Camera.Width * needed, height = width * shape;
        if (needed != perUnit) Resize(needed, (int)MathF.Ceiling(width), (int)MathF.Ceiling(height));

        atlas.Prepare(quads);
        Raylib.BeginTextureMode(big);
        bool covered = quads.Length > 0
            && quads[0] is { Flat: true, Tint.A: 255, A.X: <= -Camera.Width / 2, C.X: >= Camera.Width / 2 } ground
            && ground.A.Y >= height / needed / 2 && ground.C.Y <= -height / needed / 2;
        Raylib.ClearBackground(covered ? new Color(quads[0].Tint.R, quads[0].Tint.G, quads[0].Tint.B) : Color.Black);
        Rlgl.DisableBackfaceCulling();          // mirrored sprites turn their backs
        for (int i = covered ? 1 : 0; i < quads.Length;)
        {
            // Few sprites ever shift their hue, and the shader for it is dear on machines without a graphics card.
            bool shifts = quads[i].Shift > 0;
            Raylib.BeginShaderMode(shifts ? shifting : plain);
            Rlgl.SetTexture(atlas.Id);
            Rlgl.Begin(DrawMode.Quads);
            for (; i < quads.Length && quads[i].Shift > 0 == shifts; i++)
            {
                ref readonly var quad = ref quads[i];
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
        }
        Raylib.EndTextureMode();

        Raylib.ClearBackground(Window.Night);
        Rlgl.DrawRenderBatchActive();
        Rlgl.DisableColorBlend();               // else half clear sprites come out darker
        Raylib.DrawTexturePro(
            big.Texture, new(0, big.Texture.Height - height, width, -height), place, Vector2.Zero, 0, Color.White);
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
        big = MakeTexture(width, height);
        Raylib.SetTextureFilter(big.Texture, TextureFilter.Bilinear);
        perUnit = needed;
    }

    public void Dispose()
    {
        if (perUnit > 0) Raylib.UnloadRenderTexture(big);
        Raylib.UnloadShader(plain);
        Raylib.UnloadShader(shifting);
        atlas.Dispose();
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

    private const string FragmentHead = """
        #version 330
        in vec2 place;
        in vec4 tint;
        flat in float shift;
        uniform sampler2D texture0;
        out vec4 colour;

        """;

    // A shift below 0 shows the tint alone.
    private const string Plain = FragmentHead + """
        void main()
        {
            vec4 c = texelFetch(texture0, ivec2(place), 0);
            colour = vec4(max(c.rgb, vec3(-shift)), c.a) * tint;
        }
        """;

    // Hue, saturation and value come as three bytes.
    private const string Shifting = FragmentHead + """
        float signed(int b) { return float(b > 127 ? b - 256 : b) / 127.0; }

        void main()
        {
            vec4 c = texelFetch(texture0, ivec2(place), 0);
            int bits = int(shift);
            float top = max(c.r, max(c.g, c.b));
            float range = top - min(c.r, min(c.g, c.b));
            float hue = range == 0.0 ? 0.0
                : top == c.r ? (c.g - c.b) / range
                : top == c.g ? 2.0 + (c.b - c.r) / range : 4.0 + (c.r - c.g) / range;
            hue = fract(hue / 6.0 + float(bits & 255) / 256.0) * 6.0;
            float saturation = clamp((top == 0.0 ? 0.0 : range / top) + signed(bits >> 8 & 255), 0.0, 1.0);
            float value = clamp(top + signed(bits >> 16 & 255), 0.0, 1.0);
            vec3 k = mod(vec3(5.0, 3.0, 1.0) + hue, 6.0);
            colour = vec4(value - value * saturation * clamp(min(k, 4.0 - k), 0.0, 1.0), c.a) * tint;
        }
        """;
}
