namespace Plinder.Tests;

/// <summary>What flies, flashes and floats about the tower.</summary>
public class AirTests
{
    private readonly Scene scene = new() { Log = { Strict = true } };
    private readonly SceneObject camera;

    public AirTests()
    {
        Statics.Reset();
        Chance.Source = new Random(5);
        scene.Take(new SceneObject("ParticlesContainer"));
        camera = scene.Take(new SceneObject("camera").At(112, 0).Add(new Camera()).Add(new GameCamera()));
    }

    private void Frames(int count)
    {
        for (int i = 0; i < count; i++) scene.RunFrame();
    }

    private T Take<T>(T component, params Component[] others) where T : Component
    {
        var item = new SceneObject(typeof(T).Name).Add(component);
        foreach (var other in others) item.Add(other);
        scene.Take(item);
        return component;
    }

    private SceneObject Air => scene.Find("ParticlesContainer")!;
    private IEnumerable<SceneObject> Flying => Air.Children.Where(p => p.Active);
    private static Template Dot(string name) => new(name, o => o.Add(new SpriteRenderer("fx.dust")));

    [Fact]
    public void A_pool_throws_what_it_has_and_no_more()
    {
        var pool = Take(new Particles { particleList = [Dot("a"), Dot("b"), Dot("c")], capacity = 10 });
        Frames(1);
        Assert.Equal(["a(Clone)", "a(Clone)", "a(Clone)", "b(Clone)"], Air.Children.Take(4).Select(p => p.Name));
        for (int i = 0; i < 12; i++) pool.Add(new(0, 10), new(60, 0), 0.9f, 1, 1, i == 0 ? 0.5f : 2, 0);
        Assert.Equal(9, Flying.Count());
        Frames(2);
        Assert.Equal(1.9f, Flying.First().Position.X, 0.001f);       // a unit, then nine tenths
        Frames(30);
        Assert.Equal(8, Flying.Count());
        scene.Clock.Hold(this);
        Frames(200);
        Assert.Equal(8, Flying.Count());
        pool.Stop();
        Assert.Empty(Flying);
    }

    [Fact]
    public void Particles_go_with_their_pool()
    {
        var pool = Take(new Particles { particleList = [Dot("a")], capacity = 10 });
        scene.RunFrame();
        pool.Add(default, default, 1, 1, 1, 1, 0);
        pool.Object.Destroy();
        scene.RunFrame();
        Assert.Empty(Air.Children);
    }

    [Fact]
    public void An_emitter_leaves_two_to_four_frames_between_particles()
    {
        var pool = Take(new Particles { particleList = [Dot("a")], capacity = 200 });
        var emitter = Take(new ConstantParticles { particles = pool, playOnStart = true, delay = 5, delayMin = 2 });
        var gaps = new HashSet<int>();
        int before = 0, still = 0;
        for (int i = 0; i < 55; i++)
        {
            Frames(1);
            if (Flying.Count() is var now && now == before) { still++; continue; }
            if (before > 0) gaps.Add(still);
            (before, still) = (now, 0);
        }
        Assert.Equal([2, 3, 4], gaps.Order());
        emitter.Play(false);
        Frames(10);
        Assert.Empty(Flying);
    }

    [Fact]
    public void A_flash_is_over_in_ten_frames_also_while_the_game_stands()
    {
        var sheet = new Plate(10, 10, Rgba.White);
        Take(new ScreenFlash(), sheet);
        scene.Clock.Hold(this);
        Frames(1);
        Assert.False(sheet.Visible);
        ScreenFlash.instance!.flashScreen();
        var seen = new List<float>();
        for (int i = 0; i < 12; i++)
        {
            Frames(1);
            seen.Add(sheet.Visible ? MathF.Round(sheet.Alpha, 2) : -1);
        }
        Assert.Equal([0, 0.14f, 0.28f, 0.42f, 0.56f, 0.7f, 0.56f, 0.42f, 0.28f], seen.Take(9));
        Assert.Equal(-1, seen[^1]);
    }

    [Fact]
    public void However_many_enemies_fall_the_screen_flashes_three_times_a_second_at_most()
    {
        var sheet = new Plate(10, 10, Rgba.White);
        Take(new ScreenFlash(), sheet);
        Frames(1);
        var brightest = new List<int>();
        for (int frame = 0; frame < 180; frame++)
        {
            if (frame % 12 == 0)
                for (int enemy = 0; enemy < 4; enemy++) ScreenFlash.instance!.flashScreen();
            Frames(1);
            if (sheet.Alpha > 0.69f) brightest.Add(frame);
        }
        Assert.Equal([5, 17, 29, 65, 77, 89, 125, 137, 149], brightest);
    }

    [Fact]
    public void A_strip_passes_at_half_the_pace_and_never_ends()
    {
        var strip = Take(new Background
        {
            backgroundTemplate = new Template("far", o => o.Add(new SpriteRenderer("castle.far"))),
        });
        Frames(1);
        Assert.Equal(3, strip.Object.Children.Count);
        float before = strip.Position.Y - camera.Position.Y;
        for (float y = -3000; y < 3000; y += 30)
        {
            camera.Position = new(112, y);
            Frames(1);
            float below = y - strip.Position.Y, moved = below - before;
            before = below;
            Assert.InRange(below, 0, 384);
            if (y > -3000) Assert.Equal(15, (moved + 384) % 384, 0.01f);
            Assert.True(strip.Position.Y - 384 <= y - 190 && strip.Position.Y + 2 * 384 >= y + 190, "a gap in the view");
        }
    }

    [Fact]
    public void From_the_ground_to_the_cup_every_sky_fills_the_tallest_window()
    {
        var nothing = new Rgba(255, 0, 255);
        scene.Drawing.Shape = 20 / 9f;
        scene.Take(new SceneObject("Levels").Add(new SceneObject("start")));
        foreach (var theme in Level.AllThemes)
        {
            var place = scene.Take(new SceneObject("background"));
            Backgrounds.Create(theme, place);
            foreach (int height in new[] { 0, 11_000, 23_000 })
            {
                camera.Position = new(112, Level.LEVEL_OFFSET + height);
                Frames(2);
                camera.Get<Camera>()!.Ground = nothing;
                Assert.False(Screen.Paint(scene, 0.5f).Pixels.Contains(nothing), $"{theme}, {height} above the ground");
            }
            place.Destroy();
        }
    }

    [Fact]
    public void On_the_way_up_other_things_pass_by_and_none_turns_into_another()
    {
        scene.Take(new SceneObject("Levels").Add(new SceneObject("start")));
        Backgrounds.Create(Level.Theme.Casino, scene.Take(new SceneObject("background")));
        var seen = new SortedDictionary<float, string>();
        for (int height = 0; height < 22_000; height += 100)
        {
            camera.Position = new(112, Level.LEVEL_OFFSET + height);
            Frames(1);
            foreach (var place in scene.FindAll<Storey>())
            {
                float passed = MathF.Round(place.Position.Y - camera.Position.Y / 2);
                var shown = place.pictures.Single(p => p.Active).Name;
                Assert.Equal(shown, seen.TryGetValue(passed, out var before) ? before : seen[passed] = shown);
            }
        }
        Assert.Equal(["casino.far(Clone)", "casino.far2(Clone)", "casino.far3(Clone)"], seen.Values.Distinct());
    }

    [Fact]
    public void A_theme_fills_its_air_and_uses_it_again()
    {
        scene.Take(new SceneObject("EnvParticlesContainer"));
        var hero = scene.Take(Player.Template.Build());
        foreach (var theme in AmbientAir.Of.Keys)
        {
            Level.currentTheme = theme;
            var manager = Take(new EnvParticlesManager());
            Frames(1);
            var air = scene.Find("EnvParticlesContainer")!;
            Assert.Equal(AmbientAir.Of[theme].AtOnce, air.Children.Count(p => p.Active));
            int late = 0;
            for (int i = 0; i < 700; i++)
            {
                camera.Position += new Vector2(0, 1);
                hero.Position = camera.Position;
                scene.RunFrame();
                if (i > 400) late += air.Children.Count(p => p.Active);
            }
            Assert.Equal(AmbientAir.Of[theme].Count, air.Children.Count);
            Assert.True(late > 0, $"{theme}: the air is empty");
            manager.Object.Destroy();
            foreach (var particle in air.Children.ToArray()) particle.Destroy();
            Frames(1);
        }
    }

    [Fact]
    public void Two_bursts_of_confetti_share_fifty_pieces()
    {
        Take(new ConfettiManager());
        Frames(1);
        ConfettiManager.instance!.explodeConfetti(false);
        ConfettiManager.instance.explodeConfetti(false);
        var pieces = ConfettiManager.instance.Object.Children;
        Assert.Equal((50, 50), (pieces.Count, pieces.Count(p => p.Active)));
        var hero = scene.Take(Player.Template.Build());
        hero.Position = new(0, 400);
        hero.Get<Body>()!.Freeze = Freeze.All;
        Frames(1200);       // they sink by 0.2 to 0.5 a frame and lie idle when far below
        Assert.InRange(pieces.Count(p => p.Active), 0, 49);
    }
}
