/*
 * Compares the engine's physics with the bare library on the same tower. Piece and Starts give the
 * tiles and the runners for both sides, in game units; Tower and BareTower build from them, and
 * the bare side divides lengths by 16 for the library. Run times the build first, then works on
 * one tower of each kind and changes it as it goes: it switches a piece, turns off all but ten,
 * adds runners, steps, and at last casts rays. Later figures therefore depend on the state that
 * earlier steps leave.
 */
using nkast.Aether.Physics2D.Dynamics;
using LibraryBody = nkast.Aether.Physics2D.Dynamics.Body;
using LibraryType = nkast.Aether.Physics2D.Dynamics.BodyType;
using V = nkast.Aether.Physics2D.Common.Vector2;

namespace Plinder.Bench;

/// <summary>A tower of 50 pieces with 300 objects each, ours beside the bare physics library that is given all of it.</summary>
internal static class PhysicsBench
{
    private const int Pieces = 50, Runners = 30;
    private const float PieceHeight = 160;

    public static void Run()
    {
        Measure.Title("Physics: 50 pieces of 300 objects, 30 runners", "ours", "bare library");
        Measure.Line("build", Measure.Text(Measure.Time(() => Tower(), warmUp: 2)),
            Measure.Text(Measure.Time(() => BareTower(), warmUp: 2)));

        var tower = Tower();
        var bare = BareTower();
        var piece = tower.Pieces[20];
        var barePiece = bare.Pieces[20];
        // Ours switches the one parent object, while the bare library has to be told body by body.
        // Both end switched on, as the next steps expect.
        Measure.Line("switch a piece off and on",
            Measure.Text(Measure.Time(() =>
            {
                piece.Active = false;
                piece.Active = true;
            }, 10)),
            Measure.Text(Measure.Time(() =>
            {
                foreach (var body in barePiece) body.Enabled = false;
                foreach (var body in barePiece) body.Enabled = true;
            })));

        // Pieces 0 to 9 stay on, which are just those that Starts puts runners in.
        for (int i = 10; i < Pieces; i++)
        {
            tower.Pieces[i].Active = false;
            foreach (var body in bare.Pieces[i]) body.Enabled = false;
        }
        AddRunners(tower);
        AddRunners(bare);
        // The speed is set anew before each step, since walls and friction take it away.
        Action step = () => { tower.KeepRunning(); tower.Scene.RunPhysicsStep(); },
            bareStep = () => { bare.KeepRunning(); bare.World.Step(0.02f); };
        Measure.Line("physics step, ten pieces on", Measure.Text(Measure.Time(step, 50, warmUp: 3)),
            Measure.Text(Measure.Time(bareStep, 50, warmUp: 3)));
        Measure.Line("garbage a step", $"{Measure.Garbage(step):0} bytes", $"{Measure.Garbage(bareStep):0} bytes");

        var physics = tower.Scene.Physics;
        bool hit = false;
        // The floor's top is at y = 16, and column 12 at x = 100 is solid, so the ray from 19
        // meets it after 3 of its 6 units.
        Measure.Line("ray of 6 units at the ground",
            Measure.Text(Measure.Time(() => hit |= physics.Ray(new(100, 19), -Vector2.UnitY, 6), 1000)),
            BareRay(new V(100 / 16f, 19 / 16f), new V(100 / 16f, 13 / 16f)));
        // At y = 24 the ray runs along row 1, past the fruit of columns 15 to 25, to the wall that
        // begins at x = 208.
        Measure.Line("ray of 200 units",
            Measure.Text(Measure.Time(() => hit |= physics.Ray(new(120, 24), Vector2.UnitX, 200), 1000)),
            BareRay(new V(120 / 16f, 24 / 16f), new V(20, 24 / 16f)));
        var list = new List<Collider>();
        Measure.Line("all within 48 units", Measure.Text(Measure.Time(() => physics.Circle(new(100, 50), 48, list), 1000)));

        // Returning the fraction of the hit shortens the ray to that point, so the library goes on
        // looking only for nearer ones.
        string BareRay(V from, V to) => Measure.Text(Measure.Time(() => bare.World.RayCast((_, _, _, part) =>
        {
            hit = true;
            return part;
        }, from, to), 1000));
    }

    /// <summary>Walls left and right, two floors with gaps, fruit in between.</summary>
    private static IEnumerable<(float X, float Y, bool Trigger)> Piece(float bottom)
    {
        for (int row = 0; row < 10; row++)
            for (int column = 0; column < 30; column++)
            {
                // Here && binds tighter than ||: columns 0 to 3 and 26 to 29 are walls in every
                // row, while rows 0 and 5 are floors with gaps at columns 8, 16 and 24. That makes
                // 118 solid tiles and 182 triggers.
                bool solid = column < 4 || column > 25 || row is 0 or 5 && column % 8 != 0;
                yield return (column * 8 + 4, bottom + row * 16 + 8, !solid);
            }
    }

    private sealed class OurTower
    {
        public Scene Scene = null!;
        public List<SceneObject> Pieces = [];
        public List<(Plinder.Engine.Body Body, float Speed)> Runners = [];

        public void KeepRunning()
        {
            for (int i = 0; i < Runners.Count; i++)
            {
                // The limit of 15 lies below the slower pace of 30, so a runner on free ground is
                // not taken for one that was stopped.
                var (body, speed) = Runners[i];
                if (MathF.Abs(body.Velocity.X) < 15) Runners[i] = (body, speed = -speed);     // met a wall
                body.Velocity = new(speed, body.Velocity.Y);
            }
        }
    }

    private static OurTower Tower()
    {
        var tower = new OurTower { Scene = new Scene() };
        var level = new SceneObject("level");
        for (int i = 0; i < Pieces; i++)
        {
            var piece = new SceneObject("piece");
            foreach (var (x, y, trigger) in Piece(i * PieceHeight))
                piece.Add(new SceneObject("tile").At(x, y).Add(new BoxCollider(trigger ? 6 : 8, 16) { IsTrigger = trigger }));
            level.Add(piece);
            tower.Pieces.Add(piece);
        }
        tower.Scene.Take(level);
        tower.Scene.Physics.Ray(default, Vector2.UnitX, 1);     // places them all
        return tower;
    }

    private static IEnumerable<(float X, float Y, float Speed)> Starts()
    {
        // Three runners to a piece, since i / 3 is a whole number: runner 7 starts at x = 82, y =
        // 350 in piece 2, with speed 115.
        for (int i = 0; i < Runners; i++) yield return (60 + i % 6 * 22, 30 + i / 3 * PieceHeight, i % 2 == 0 ? 30 : 115);
    }

    private static void AddRunners(OurTower tower)
    {
        // Runners are all put in 1, and 1 does not meet itself, so they pass through one another
        // here as in the bare tower.
        tower.Scene.Physics.SetMeets(1, 1, false);
        foreach (var (x, y, speed) in Starts())
        {
            var body = new Plinder.Engine.Body { Freeze = Freeze.Angle };
            tower.Scene.Take(new SceneObject("runner").In(1).At(x, y).Add(body).Add(new BoxCollider(16, 16)));
            tower.Runners.Add((body, speed));
        }
    }

    private sealed class LibraryTower
    {
        /// <summary>
        /// Gravity is scaled like the lengths: 981 units become about 61.3.
        /// </summary>
        public World World = new(new V(0, -981 / 16f));
        public List<List<LibraryBody>> Pieces = [];
        public List<(LibraryBody Body, float Speed)> Runners = [];

        public void KeepRunning()
        {
            for (int i = 0; i < Runners.Count; i++)
            {
                var (body, speed) = Runners[i];
                // A body starts at rest, so the first call turns every runner: 30 becomes -30
                // before it is used. The limit of 1 is 16 game units, close to the 15 of the other
                // tower.
                if (MathF.Abs(body.LinearVelocity.X) < 1) Runners[i] = (body, speed = -speed);
                body.LinearVelocity = new V(speed / 16, body.LinearVelocity.Y);
            }
        }
    }

    private static LibraryTower BareTower()
    {
        var tower = new LibraryTower();
        for (int i = 0; i < Pieces; i++)
        {
            var piece = new List<LibraryBody>();
            foreach (var (x, y, trigger) in Piece(i * PieceHeight))
            {
                // A solid tile of 8 by 16 becomes 0.5 by 1, and one at x = 100 lies at 6.25.
                // Without a body type the library makes it static.
                var body = tower.World.CreateRectangle((trigger ? 6 : 8) / 16f, 1, 1, new V(x / 16, y / 16));
                body.FixtureList[0].IsSensor = trigger;
                piece.Add(body);
            }
            tower.Pieces.Add(piece);
        }
        // This step belongs to the timed build, as the first ray does in Tower.
        tower.World.Step(0.02f);
        return tower;
    }

    private static void AddRunners(LibraryTower tower)
    {
        foreach (var (x, y, speed) in Starts())
        {
            var body = tower.World.CreateRectangle(1, 1, 1, new V(x / 16, y / 16), 0, LibraryType.Dynamic);
            body.FixedRotation = true;
            // A body asleep is left out of the library's step, which would make its figure look
            // cheaper.
            body.SleepingAllowed = false;
            body.FixtureList[0].CollisionGroup = -1;        // they pass each other
            tower.Runners.Add((body, speed));
        }
    }
}
