using System.Reflection;
using Vector2 = System.Numerics.Vector2;

namespace Plinder.Chunks;

/// <summary>
/// How things are set while nobody touches them: switches, layers, colliders, bodies, looks, flags. What moves by itself comes
/// round to that again; what never does, somebody has left behind.
/// </summary>
sealed class StillLife
{
    /// <summary>What is meant to stay as he leaves it: one setting, or a thing with all that hangs below it.</summary>
    static readonly (Type Of, string? Setting)[] meant =
    [
        (typeof(NumberComponent), null),                // counts
        (typeof(MuscleYolkFruitBar), null),             // the same
        (typeof(CalendarProgressBar), null),            // the same
        (typeof(Notice), null),                         // there are new characters
        (typeof(Globals), "displayWarning"),            // the same
        (typeof(SpeedrunCanvas), null),                 // shows how high he has come
        (typeof(NewLevelClock), null),                  // goes when he walks away from a flag, but here he is carried
        (typeof(EmptySlot), null),                      // may hold another power-up
        (typeof(RewardPowerupBox), null),               // stays open
        (typeof(Trophy), null),                         // is his
        (typeof(FinalChunk), null),                     // offers another run
        (typeof(PremiumCheckpoint), "CURRENT_MODE"),    // is his choice
        (typeof(Globals), "FORCE_LEVEL_RELOAD"),        // the same

        (typeof(Player), "isABSolid"),                  // changes at each jump
        (typeof(ABElement), null),                      // the same
        (typeof(BotWalkerOnPath), null),                // the same
        (typeof(Player), "PlayRollingAnimation"),       // he has jumped twice
        (typeof(Player), "iceSliding"),                 // until he slides down the next wall
        (typeof(Player), "muscleYolkCurrentState"),     // he grows by fruit
        (typeof(Player), "robotHeadOpen"),              // there was fruit at home
        (typeof(Player), "robotSuckingActive"),         // the same
        (typeof(LickTongue), null),                     // the same
        (typeof(InvincibleDoubleJump), "invincible"),   // until the next one begins

        (typeof(YokeCannon), null),                     // only turns while he is near
        (typeof(SmallCloud), null),                     // only scuds while he is near
        (typeof(ClockworkAudio), null),                 // only heard while he is near
        (typeof(ManholeMonster), null),                 // looks to where he went
        (typeof(EnemyAnimZombie), null),                // lies for as long as a cloud of his hangs there
        (typeof(EnemyAnimSkullSoldier), null),          // loses its body
        (typeof(Asteroid), null),                       // breaks into smaller ones
        (typeof(ChickenSpawning), "Order"),             // gets up from its nest
        (typeof(CuckooClock), null),                    // keeps its bird further back once it has called
        (typeof(FruitBase), "Order"),                   // comes to the front when somebody draws it

        (typeof(HotAirBalloon), null),                  // bobs, and may just be at the turn
        (typeof(TotemSnake), null),                     // is long on its way
        (typeof(Sinking), null),                        // the land sinks as he climbs
        (typeof(Sparkle), null),                        // glints here and there
        (typeof(Firefly), null),                        // flies about
    ];

    /// <summary>These change all the time, or say the same as another one.</summary>
    static readonly string[] moving = ["Position", "Angle", "Velocity", "Spin", "Frame", "Name", "Sway", "Alpha"];
    /// <summary>These matter for what hangs on something and is seen.</summary>
    static readonly string[] placing = ["LocalPosition", "LocalAngle", "LocalScale"];

    static readonly Dictionary<Type, MemberInfo[]> known = [];

    readonly List<Setting> settings = [];

    /// <param name="Thing">None for what belongs to the whole game.</param>
    sealed record Setting(SceneObject? Thing, string Name, Func<object?> Read, object? Before)
    {
        /// <summary>Less than a unit is no difference.</summary>
        public bool IsAsBefore => (Read(), Before) switch
        {
            (Vector2 now, Vector2 before) => Vector2.Distance(now, before) < 1,
            (float now, float before) => MathF.Abs(now - before) < 1,
            var (now, before) => Equals(now, before),
        };

        /// <summary>What is gone, taken or dead need not come back.</summary>
        public bool IsOver => Thing != null
            && (!Thing.Exists()
                || Thing.GetInParents<FruitBase>() is { pickedUp: true }
                || Thing.GetInParents<EnemyBase>() is { dead: true }
                || Thing.GetInParents<NewEnemyBase>() is { dead: true });
    }

    /// <summary>What has not come back yet.</summary>
    public IEnumerable<string> Changes
        => settings.Select(one => $"{one.Name} was {one.Before ?? "nothing"} and stays {one.Read() ?? "nothing"}");

    // ---- before

    /// <summary>A thing with all that hangs below it.</summary>
    public void Add(SceneObject thing) => Add(thing, except: [], hangs: false);

    /// <summary>The flags and sounds of the whole game. No sound may loop on.</summary>
    public void AddGame(Scene scene)
    {
        Add(null, scene.Mixer.Music, "the music", except: []);
        foreach (var channel in scene.Mixer.Effects)
        {
            object? Heard() => channel is { IsPlaying: true, Loop: true, Volume: > 0 } ? channel.Clip!.Name : null;
            settings.Add(new(null, "a loop", Heard, Before: null));
        }
        foreach (var field in Statics.Fields.Where(field => IsFlag(field.FieldType)))
            if (!meant.Any(one => one.Of == field.DeclaringType && (one.Setting ?? field.Name) == field.Name))
                Add(null, $"{field.DeclaringType!.Name}.{field.Name}", () => field.GetValue(null));
    }

    /// <summary>To be called a moment later, while still nobody touches them.</summary>
    public void LeaveOutWhatMoves() => settings.RemoveAll(setting => !setting.IsAsBefore);

    void Add(SceneObject thing, string[] except, bool hangs)
    {
        foreach (var (type, setting) in meant)
        {
            if (!thing.Components.Any(type.IsInstanceOfType)) continue;
            if (setting == null) return;
            except = [.. except, setting];
        }
        var name = thing.Name.Replace("(Clone)", "");
        bool isPlaced = hangs && thing.Get<Renderer>() is not { Visible: false };
        Add(thing, thing, name, isPlaced ? except : [.. except, .. placing]);
        if (!thing.Active) return;
        foreach (var part in thing.Components) Add(thing, part, $"{name}, {part.GetType().Name}", except);
        foreach (var child in thing.Children) Add(child, except, hangs: true);
    }

    void Add(SceneObject? thing, object part, string name, string[] except)
    {
        var only = SwitchOf(part);
        foreach (var member in SettingsOf(part.GetType()))
            if (only == null ? !except.Contains(member.Name) : member.Name == only)
                Add(thing, $"{name}.{member.Name}",
                    member is PropertyInfo property ? () => property.GetValue(part) : () => ((FieldInfo)member).GetValue(part));
    }

    void Add(SceneObject? thing, string name, Func<object?> read) => settings.Add(new(thing, name, read, read()));

    /// <summary>Of what is off, only the switch matters.</summary>
    static string? SwitchOf(object part) => part switch
    {
        SceneObject { Active: false } => nameof(SceneObject.Active),
        Component { On: false } => nameof(Component.On),
        Renderer { Visible: false } => nameof(Renderer.Visible),
        _ => null,
    };

    /// <summary>What others may set of a part of the engine, and the player's flags.</summary>
    static MemberInfo[] SettingsOf(Type type)
    {
        if (known.TryGetValue(type, out var found)) return found;
        var properties = type.GetProperties()
            .Where(property => property is { CanRead: true, SetMethod.IsPublic: true } && !moving.Contains(property.Name)
                && (type == typeof(Player) && IsFlag(property.PropertyType)
                    || property.DeclaringType!.Assembly == typeof(Scene).Assembly && IsPlain(property.PropertyType)));
        var fields = type.GetFields().Where(field => type == typeof(Player) && IsFlag(field.FieldType));
        return known[type] = [.. properties, .. fields];
    }

    static bool IsPlain(Type type) => type.IsValueType || type == typeof(string);
    static bool IsFlag(Type type) => type == typeof(bool) || type.IsEnum;

    // ---- after

    /// <summary>What has come back once is forgotten. True when that is all.</summary>
    public bool IsBack()
    {
        settings.RemoveAll(setting => setting.IsAsBefore || setting.IsOver);
        return settings.Count == 0;
    }
}
