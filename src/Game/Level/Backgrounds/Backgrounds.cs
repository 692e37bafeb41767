namespace Plinder;

/// <summary>
/// What lies behind the tower, a template for each theme. The sheets bring up to four layers: "beach.sky" stays with the
/// camera, "beach.far" passes by at half the pace, and further up "casino.far2" in place of "casino.far". "beach.near" is the
/// land, which sinks out of the view on the way up, and the sky with it; "casino.fore" frames the view. What moves in a layer is
/// a sprite of its own, as "clockwork.far.wheel"; its pivot is the layer's corner.
/// </summary>
public static class Backgrounds
{
    /// <summary>Drawing orders. Everything in the tower has higher ones.</summary>
    public const int SKY = -60, FAR = -50, MOVING = -45, NEAR = -40, FRONT = -30;

    /// <summary>From the ground to the cup, give or take a twelfth.</summary>
    public const float TOWER_HEIGHT = 20_000;
    /// <summary>So much lower they lie behind the cup than on the ground.</summary>
    private const float LAND_SINKS = 140, SKY_SINKS = LAND_SINKS / 2;

    private const float LAYER_WIDTH = 216, LAYER_HEIGHT = BackgroundLayer.FULL_HEIGHT, COLUMN_MIDDLE = 112;

    /// <summary>From the ground to the cup.</summary>
    private static readonly string[] farLayers = ["far", "far2", "far3"];
    private static readonly Dictionary<Level.Theme, Template> all = Level.AllThemes.ToDictionary(t => t, OfTheme);

    public static void Create(Level.Theme theme, SceneObject? container) => all[theme].Copy(container, default);

    private static Template OfTheme(Level.Theme theme)
    {
        var prefix = Level.GetThemePrefix(theme);
        return new Template("background " + prefix, o =>
        {
            var strip = new SceneObject("far");
            o.Add(strip);
            // Layers are placed by their top left corner. The middle of the strip is the middle of the column.
            var land = Layer("near", NEAR, LAND_SINKS);
            if (Layer("sky", SKY, land == null ? 0 : SKY_SINKS) is { } sky)
            {
                WithCamera(o, sky, -LAYER_WIDTH / 2, LAYER_HEIGHT / 2);
                o.Add(new BackgroundColor { backgroundColor = AtFoot(sky.Name) });
            }
            // It may be lower than the view, and stands at the view's foot.
            if (land != null)
                WithCamera(o, land, -LAYER_WIDTH / 2, SpriteSheets.Shared[land.Name].Height - LAYER_HEIGHT / 2);
            if (Layer("fore", NEAR) is { } fore) WithCamera(o, fore, -LAYER_WIDTH / 2, LAYER_HEIGHT / 2);
            var far = farLayers.Select(Far).OfType<Template>().ToArray();
            var storey = new Template(
                "far " + prefix, o => o.Add(new Storey { pictures = Array.ConvertAll(far, f => f.Copy(o, default)) }));
            for (int room = -2; room <= 2; room++)
                strip.Add(FarStrip(storey, room));
            Enliven(theme, o, strip);
        });

        Template? Layer(string layer, int order, float sinks = 0) => Drawn(layer, (o, sprite) =>
        {
            Add(o, new BackgroundLayer(sprite, order));
            if (sinks > 0) o.Add(new Sinking { by = sinks });
        });

        // Two of them, one above the other.
        Template? Far(string layer) => Drawn(layer, (o, sprite) =>
        {
            bool turns = IsClearAbove(sprite);
            var next = new SceneObject("the next") { LocalScale = new(turns ? -1 : 1, 1) };
            Add(o, new SpriteRenderer(sprite, FAR));
            o.Add(Add(next.At(turns ? LAYER_WIDTH : 0, LAYER_HEIGHT), new SpriteRenderer(sprite, FAR)));
        });

        Template? Drawn(string layer, Action<SceneObject, string> build)
        {
            var sprite = $"{prefix}.{layer}";
            return SpriteSheets.Shared.Find(sprite) == null ? null : new Template(sprite, o => build(o, sprite));
        }

        // With what moves in it.
        static SceneObject Add(SceneObject o, SpriteRenderer picture)
        {
            foreach (var part in SpriteSheets.Shared.All.Where(
                s => s.Name.StartsWith(picture.Name + ".", StringComparison.Ordinal)))
                o.Add(new SceneObject(part.Name)
                    .Add(new SpriteRenderer(part.Name, picture.Order + 1))
                    .Add(new AnimatedElement(part.Name)));
            return o.Add(picture);
        }
    }

    /// <summary>Nothing goes on from one far picture into the next, so every second one may be a mirror image.</summary>
    private static bool IsClearAbove(string sprite)
    {
        var picture = SpriteSheets.Shared[sprite].Frames[0];
        return Enumerable.Range(0, picture.Width).All(x => At(picture, x, 0).A == 0);
    }

    /// <summary>
    /// Beside the column the picture goes on as its own mirror image, so that no seam shows through a door. A room is seen
    /// from a little further out than one picture reaches.
    /// </summary>
    private static Background FarStrip(Template far, int room) => new()
    {
        backgroundTemplate = far,
        mirrored = room % 2 != 0,
        offsetX = COLUMN_MIDDLE + LAYER_WIDTH * (room % 2 == 0 ? room - 0.5f : room + 0.5f),
        totalHeightOverride = LAYER_HEIGHT * 2,
    };

    /// <summary>The colour of its lowest row, to go on with where the picture ends.</summary>
    private static Rgba AtFoot(string sprite)
    {
        var picture = SpriteSheets.Shared[sprite].Frames[0];
        return At(picture, 0, picture.Height - 1);
    }

    /// <summary>The colour that far things take on in the air of a theme: what its sky shows on average.</summary>
    public static Rgba Haze(string prefix)
    {
        const int apart = 8;
        var sky = SpriteSheets.Shared[$"{prefix}.sky"].Frames[0];
        int red = 0, green = 0, blue = 0, count = 0;
        for (int y = 0; y < sky.Height; y += apart)
            for (int x = 0; x < sky.Width; x += apart)
            {
                var colour = At(sky, x, y);
                (red, green, blue, count) = (red + colour.R, green + colour.G, blue + colour.B, count + 1);
            }
        return new((byte)(red / count), (byte)(green / count), (byte)(blue / count));
    }

    private static Rgba At(in Frame picture, int x, int y)
    {
        var sheets = SpriteSheets.Shared;
        return sheets.Palette[sheets.Atlas.Pixels[(picture.Y + y) * sheets.Atlas.Width + picture.X + x]];
    }

    private static void WithCamera(SceneObject o, Template picture, float x, float y)
        => o.Add(new StaticBackground { backgroundTemplate = picture, offsetX = x, offsetY = y });

    // ---- what lives out there

    private static readonly Template
        heli = new("helicopter", o => o
            .Add(new SpriteRenderer("sky.heli", MOVING))
            .Add(new AnimatedElement("sky.heli"))
            .Add(new BackgroundHeli { amplitudeX = 12, amplitudeY = 4 })),
        beam = new("search light", o =>
        {
            o.LocalScale = new(2, 2.5f);        // out of the top of the view
            o.Add(new SpriteRenderer("sky.beam", MOVING) { Alpha = 0.2f })
                .Add(new BackgroundSearchLight { lightsMinAlpha = 0.1f, lightsMaxAlpha = 0.2f });
        }),
        bubbles = new(
            "bubbles", o => o.Add(new SpriteRenderer("sky.bubbles", MOVING) { Tiles = new(1, 2) }).Add(new BackgroundEruption())),
        falls = new("falls", o => o.Add(new SpriteRenderer("waterfall.fall", SKY + 1) { Tiles = new(1, 4) })
            .Add(new BackgroundEruption { rise = -1.5f })),
        lantern = new("lantern", o => o.Add(new SpriteRenderer("sky.lantern", MOVING) { Alpha = 0.6f })
            .Add(new AnimatedElement("sky.lantern"))
            .Add(new Body { Type = BodyType.Kinematic })
            .Add(new ConstantSpeed { m_Speed = new(0, 9) })
            .Add(new Wobble { wobbleAmount = 5, wobbleSpeed = 1.8f })
            .Add(new SineMovement { amplitude = 5, frequency = 0.7f, multiplier = new(1, 0) })),
        glint = new("glint", o => o.Add(new SpriteRenderer("air.glint", NEAR))
            .Add(new AnimatedElement("air.glint")
            {
                started = false,
                disableSpriteRenderererWhenNotActive = true,
                resetAtEnd = true,
            })
            .Add(new Sparkle { width = 60, height = 40 })),
        glowWorm = new("glow worm", o => o
            .Add(new SpriteRenderer("air.firefly", MOVING))
            .Add(new AnimatedElement("air.firefly"))
            .Add(new Firefly
            {
                ampX = 26,
                ampY = 14,
                velX = 0.9f,
                velY = 1.3f,
                randVelX = 0.4f,
                randVelY = 0.5f,
                randX = 2,
                randY = 2,
            })),
        glowWorms = new("glow worms", o => o.Add(new FireflyController { fireflyTemplate = glowWorm, maxFireflies = 4 })),
        fish = new("leaping fish", o => o.Add(new SpriteRenderer("sky.fish.up", MOVING))
            .Add(new Body { Type = BodyType.Kinematic, GravityScale = 25 })
            .Add(new Fish
            {
                speed = new(0, 40),
                shouldJump = true,
                jumpHeight = -118,
                jumpX = 26,
                jumpY = 85,
                killHeight = 100_000,
                jumpSprite1 = new("sky.fish.up"),
                jumpSprite2 = new("sky.fish.down"),
            })
            .Add(new DestroyAfterTime { time = 4 })),
        fishes = new("fishes", o => o.Add(new Sinking { by = LAND_SINKS })       // as the sea does
            .Add(new FishSpawner
            {
                fishTemplate = fish,
                spawnPointL = new(-60, -190),
                spawnPointR = new(60, -190),
                xVariance = 30,
                frequency = 3,
            }));

    private static void Enliven(Level.Theme theme, SceneObject o, SceneObject strip)
    {
        switch (theme)
        {
            case Level.Theme.City:
                WithCamera(o, heli, 0, 70);
                WithCamera(o, beam, -60, -200);
                break;
            case Level.Theme.Casino:
                WithCamera(o, beam, -70, -200);
                WithCamera(o, beam, 70, -200);
                break;
            case Level.Theme.Windy or Level.Theme.Tropical:
                foreach (float y in new[] { 0, LAYER_HEIGHT })
                    strip.Add(Balloon("sky.balloon", 60, y + 40)).Add(Balloon("sky.balloon.teal", 170, y + 230));
                break;
            case Level.Theme.Newyear:
                o.Add(Column(lantern, 50, 260))
                    .Add(Column(lantern, 175, 380))
                    .Add(NewyearFireworks.Template.Build());
                break;
            case Level.Theme.Toxic:
                WithCamera(o, bubbles, -80, 192);
                WithCamera(o, bubbles, -80, -192);
                break;
            case Level.Theme.Waterfall:
                foreach (int y in new[] { 192, 576 }) WithCamera(o, falls, -42, y);     // over the one in the sky
                break;
            case Level.Theme.Icetemple:
                foreach (var (x, y) in new[] { (-50, 120), (40, 30), (-20, -90) }) WithCamera(o, glint, x, y);
                break;
            case Level.Theme.Swamp:
                foreach (var (x, y) in new[] { (-60, 110), (50, 60), (-20, -40), (70, -120) }) WithCamera(o, glowWorms, x, y);
                break;
            case Level.Theme.Beach:
                WithCamera(o, fishes, 0, 0);
                break;
            case Level.Theme.Forest:
                // Half as near as the tower, so half as far down: it sits beside the start.
                o.Add(new SceneObject("snail") { LocalAngle = 90 }.At(38, Level.LEVEL_OFFSET / 2)
                    .Add(new SpriteRenderer("sky.snail", MOVING))
                    .Add(new AnimatedElement("sky.snail"))
                    .Add(new Snail()));
                break;
        }
    }

    private static SceneObject Balloon(string sprite, float x, float y)
        => new SceneObject(sprite).At(x, y).Add(new SpriteRenderer(sprite, MOVING) { Alpha = 0.5f }).Add(new Balloon());

    /// <summary>From the foot of the level to its top.</summary>
    private static SceneObject Column(Template template, float x, float apart)
        => new SceneObject(template.Name + "s").At(x, Level.LEVEL_OFFSET)
            .Add(new BackgroundObjectGenerator { templateToSpawn = template, distBetweenObjects = apart });
}
