/*
 * Builds character sprites in two stages. MakeFigures runs after the sheets' own sprites are
 * finished and starts one task per figure recipe; MakeFigure reads that recipe's commands, makes
 * the missing moves and passes each selfie with its pose to MakeSelfie. The tasks look sprites up
 * in byName, and the results are added there after all tasks have ended, so one figure cannot use
 * what is made for another.
 */
namespace Plinder.Engine;

/// <summary>
/// Reads the recipes of characters ("@ nori figure") and of poses ("@ wink pose"), and makes moves and selfies by them.
/// </summary>
public sealed partial class SpriteSheets
{
    private const string FigureRecipe = "figure", PoseRecipe = "pose";

    /// <summary>Whose moves give all others their timing.</summary>
    private const string Model = "hero";

    /// <summary>A line of a recipe.</summary>
    private readonly record struct Command(Entry Entry, int Line, string[] Words)
    {
        /// <summary>
        /// Word 0 is the command itself, so its arguments count from 1; a word that is no whole
        /// number throws with this command's line.
        /// </summary>
        public int this[int word] => Whole(Entry, Line, Words[word]);
        public ContentException Wrong(string what) => Entry.Wrong(what, Line);
        public ContentException NotUnderstood() => Wrong($"'{string.Join(' ', Words)}' means nothing in a {Entry.Recipe}");
    }

    /// <summary>
    /// Splits at single spaces, so a doubled space yields an empty word and the patterns that count
    /// words no longer match.
    /// </summary>
    private static IEnumerable<Command> CommandsOf(Entry recipe)
        => recipe.Commands!.Select(c => new Command(recipe, c.Line, c.Text.Split(' ')));

    private List<Sprite> MakeFigures(List<Entry> recipes)
    {
        var poses = new Dictionary<string, Entry>();
        // Poses never enter byName, so the check for doubled names there does not cover them.
        foreach (var pose in recipes.Where(recipe => recipe.Recipe == PoseRecipe))
            if (!poses.TryAdd(pose.Sprite.Name, pose))
                throw pose.Wrong($"the pose '{pose.Sprite.Name}' stands in the sheets twice");

        var figures = recipes.FindAll(recipe => recipe.Recipe == FigureRecipe);
        // All tasks start before the first is awaited. By now unmade is empty, so Made merely
        // looks sprites up and the tasks do not alter shared collections.
        var work = figures.ConvertAll(figure => Task.Run(() => MakeFigure(figure, poses)));
        var made = work.ConvertAll(task => task.GetAwaiter().GetResult());
        // Adding in the order of the recipes keeps the result, and the name reported as doubled,
        // independent of which task ended first.
        for (var i = 0; i < made.Count; i++)
            foreach (var sprite in made[i])
                if (!byName.TryAdd(sprite.Name, sprite)) throw figures[i].Wrong($"'{sprite.Name}' stands in the sheets twice");
        return [.. made.SelectMany(sprites => sprites)];
    }

    /// <summary>A character's selfies and, if he has a body, those of his moves that no sheet has drawn.</summary>
    private List<Sprite> MakeFigure(Entry recipe, Dictionary<string, Entry> poses)
    {
        var name = recipe.Sprite.Name;
        Sprite Needed(string sprite) => Made(recipe, recipe.Line, sprite);
        // Without a body there is no figure: the commands guarded by "figure != null" then count
        // as not understood, and no moves are made.
        var figure = Find($"{name}.body") is { } body
            ? new Figure(body, Needed($"{name}.face"), Needed($"{name}.lag"), Needed("figure.legs"))
            : null;
        var features = new Sitter.Features();
        var selfies = new List<Command>();
        foreach (var c in CommandsOf(recipe))
            switch (c.Words)
            {
                case ["face", _, _] when figure != null: figure.FaceAt = (c[1], c[2]); break;
                case ["lag", _, _, "behind" or "before"] when figure != null:
                    (figure.LagAt, figure.LagsBehind) = ((c[1], c[2]), c.Words[3] == "behind");
                    break;
                case ["waist", _, _] when figure != null: figure.Waist = (c[1], c[2]); break;
                case ["legs", var colours] when figure != null:
                    // Read once here, so that a wrong colour is reported with this line and not
                    // while a move is being made.
                    var swap = ReadSwap(recipe, c.Line, colours);
                    figure.LegColours = colour => swap[colour];
                    break;
                // The eyes differ in their first number and share the other three: "eyes 5 12 9 3
                // 2" gives (5, 9, 3, 2) and (12, 9, 3, 2).
                case ["eyes", _, _, _, _, _]:
                    (features.LeftEye, features.RightEye) = (new(c[1], c[3], c[4], c[5]), new(c[2], c[3], c[4], c[5]));
                    break;
                case ["mouth", _, _, _, _]: features.Mouth = new(c[1], c[2], c[3], c[4]); break;
                case ["crown", _, _]: features.Crown = (c[1], c[2]); break;
                // Kept until all commands are read, so features may also stand below the selfies
                // that need them.
                case ["selfie", _, _, ..]: selfies.Add(c); break;
                default: throw c.NotUnderstood();
            }

        var made = new List<Sprite>();
        foreach (var move in Figure.Moves)
            if (figure != null && Find($"{name}.{move}") == null)
                made.Add(figure.Make($"{name}.{move}", move, Needed($"{Model}.{move}")));
        // Selfies are numbered from 1 in the order of their lines, so moving a line renames them.
        // Each gets its own Sitter, but all share one features object.
        for (var i = 0; i < selfies.Count; i++)
        {
            var pose = poses.GetValueOrDefault(selfies[i].Words[1])
                ?? throw selfies[i].Wrong($"no pose is called '{selfies[i].Words[1]}'");
            made.Add(MakeSelfie($"{name}.selfie{i + 1}", selfies[i], pose, new(Needed($"{name}.portrait"), features)));
        }
        return made;
    }

    /// <summary>
    /// "selfie POSE BACKDROP PROP ...": he poses before the backdrop and behind the props, and the photo is framed.
    /// </summary>
    private Sprite MakeSelfie(string name, Command selfie, Entry pose, Sitter sitter)
    {
        // The asking command decides whether a missing sprite is reported in the figure's recipe
        // or in the pose's.
        Sprite Named(Command asking, string sprite) => Made(asking.Entry, asking.Line, sprite);
        // A copy, because the backdrop's sprite may serve other selfies too and the photo is drawn
        // on.
        var photo = Sketch.Of(Named(selfie, $"photo.{selfie.Words[2]}")).Copy();
        foreach (var c in CommandsOf(pose))
            switch (c.Words)
            {
                case ["eyes", var eyes]: sitter.ChangeEyes(Named(c, eyes)); break;
                case ["mouth", var mouth]: sitter.ChangeMouth(Named(c, mouth)); break;
                case ["glasses", var lens]: sitter.WearGlasses(Named(c, lens)); break;
                case ["hat", var hat]: sitter.WearHat(Named(c, hat)); break;
                case ["lip", var thing]: sitter.WearOverMouth(Named(c, thing)); break;
                case ["turn", _]: sitter.Turn(c[1]); break;
                case ["lean", _]: sitter.Lean(c[1]); break;
                case ["stand", _]: sitter.Stand(photo, c[1]); break;
                case ["look", _, _]: sitter.Look(photo, c[1], c[2]); break;
                case ["loom", _, _]: sitter.Loom(photo, c[1], c[2]); break;
                case ["put", var thing, _, _]: photo.Pin(Named(c, thing), c[2], c[3]); break;
                default: throw c.NotUnderstood();
            }
        // Words from the fourth on are props; "selfie wink beach" has none. They come after the
        // pose's commands, so they lie over what those drew.
        foreach (var prop in selfie.Words[3..]) photo.Pin(Named(selfie, $"prop.{prop}"), photo.Width, photo.Height);

        var frame = Named(selfie, "photo.frame");
        // The frame sets the size of the picture, and its pivot is read as the place where the
        // photo goes. The frame is put last to cover the photo's edges.
        var framed = new Sketch(frame.Width, frame.Height);
        framed.Put(photo, (int)frame.Pivot.X, (int)frame.Pivot.Y);
        framed.Put(Sketch.Of(frame), 0, 0);
        return new()
        {
            Name = name,
            Width = frame.Width,
            Height = frame.Height,
            Pivot = new(frame.Width / 2, frame.Height / 2),
            Fps = frame.Fps,
            Play = [0],
            Drawings = [framed.Pixels],
        };
    }
}
