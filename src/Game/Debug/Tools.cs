/*
 * Turns one request, a name with an optional value after an equals sign, into changes to the
 * running game. Add picks the case; some act at once, while others hook the scene's Loaded event
 * through InEachLevel or OnTitle and act again each time that scene is loaded. Helper and Keep put
 * the components that do the work into the scene. Add has to run before the level or title loads,
 * or those hooks miss that load.
 */
namespace Plinder;

/// <summary>What the program adds to the running game on <c>--tool NAME</c>. The README beside this file tells each.</summary>
public static class Tools
{
    /// <summary>After <see cref="Game.Start"/>, before the first frame.</summary>
    public static void Add(Scene scene, string request)
    {
        // Splits at the first equals sign only, so "chunk=a=b" gives "chunk" and "a=b", and a path
        // may contain the sign. A value given to a tool that takes none matches no case and
        // throws.
        switch (request.Split('=', 2))
        {
            case ["chunk"]: TryChunk(scene, ""); break;
            case ["chunk", var file]: TryChunk(scene, file); break;
            case ["folder"]: TryFolder(scene, ""); break;
            case ["folder", var folder]: TryFolder(scene, folder); break;
            case ["server"]: Level.LOAD_FROM_SERVER = true; break;
            case ["traps"]: Helper(scene).testAllTraps(); break;
            case ["enemies"]: Helper(scene).testAllEnemies(); break;
            case ["doubles"]: LookForDoubles(scene); break;
            // Naming the method binds it to its helper here, so the helper is made now and not
            // when the title loads.
            case ["window", "date"]: OnTitle(scene, Helper(scene).ShowDatePopUp); break;
            case ["window", "internet"]: OnTitle(scene, Helper(scene).ShowInternetPopUp); break;
            case ["window", "system"]: OnTitle(scene, Helper(scene).ShowCheckOSPopUp); break;
            case ["window", "version"]: OnTitle(scene, Helper(scene).ShowCheckVersionPopUp); break;
            case ["fps"]: Keep(scene, new FPSReporter()); break;
            // "cap=60" holds 60; "cap=0" and "cap=fast" fail the condition and end in the
            // exception below.
            case ["cap", var rate] when int.TryParse(rate, out int most) && most > 0:
                Keep(scene, new ForceCap { activeCap = true, targetFPS = most });
                break;
            case ["log"]: LogAll(scene); break;
            case ["languages"]: AddLanguageKeys(scene); break;
            case ["wipe"]: Keep(scene, new KillPlayerPrefs { killPlayerPrefs = true }); break;
            default: throw new ArgumentException($"there is no tool \"{request}\"; see --help");
        }
    }

    private static void TryChunk(Scene scene, string file)
    {
        var asset = new LevelTestingAsset { currentTestingMode = Testing.Mode.SINGLE_CHUNK, targetChunkPath = file };
        if (file != "")
        {
            asset.targetChunkFullPath = Path.GetFullPath(file);
            // Read now, so that a bad path stops the program at the start and not when a level
            // loads. Without a file the chunk stays null, and DropChunkFile is still added to each
            // level.
            asset.targetTestingChunk = asset.IsTargetPathValid() ? DropChunkFile.Read(asset.GetTargetFullPath()) : null;
            if (asset.targetTestingChunk == null) throw new ArgumentException($"{file} is no chunk file");
        }
        InEachLevel(scene, level =>
        {
            level.levelTestingAsset = asset;
            level.Object.Add(new DropChunkFile { testChunk = asset.targetTestingChunk });
        });
    }

    private static void TryFolder(Scene scene, string folder)
    {
        // A global switch, set at once; the asset with the folder is made anew for each level.
        Globals.USE_DEBUG_FOLDER_CHUNKS = true;
        InEachLevel(scene, level => level.levelTestingAsset = new()
        {
            currentTestingMode = Testing.Mode.FOLDER_CHUNKS,
            useCustomFolderPath = folder != "",
            customFolderChunks = folder,
        });
    }

    private static void LookForDoubles(Scene scene)
    {
        scene.Log.Loud = true;
        // Set again for every level loaded.
        InEachLevel(scene, _ => Helper(scene).runItOnce = true);
    }

    private static void LogAll(Scene scene)
    {
        scene.Log.Loud = true;
        Keep(scene, new GlobalDebug { LOG_MISC = true, LOG_FILL_CHUNKS = true, LOG_DATE_SEED = true, LOG_LOAD_RESOURCES = true });
    }

    private static void AddLanguageKeys(Scene scene)
    {
        // LENGTH serves as the number of languages. Language 0 gets F1, language 1 gets F2, and so
        // on in the order of the enum.
        var keys = Enumerable.Range(0, (int)Languages.Language.LENGTH)
            .Select(i => new LanguageTester.InputTest((Languages.Language)i, $"F{i + 1}"));
        Keep(scene, new LanguageTester([.. keys]));
    }

    /// <summary>When the level has been made and has not yet chosen its day.</summary>
    private static void InEachLevel(Scene scene, Action<Level> change) => scene.Loaded += () =>
    {
        // Loaded fires for other scenes too, so the name is checked before Level.instance is taken
        // to be there.
        if (scene.Name == LevelScene.Name) change(Level.instance!);
    };

    /// <summary>Once the title has started, and made its windows. That of a first start would lie below.</summary>
    private static void OnTitle(Scene scene, Action show) => scene.Loaded += () =>
    {
        if (scene.Name == TitleScreen.Name) Helper(scene).After(0, () =>
        {
            // The consent window is removed first, without a fade, so that only the requested one
            // is left open.
            scene.Find<CalendarPopUpCheckGDPR>()?.killObject(fade: false);
            show();
        });
    };

    private static DebugHelper Helper(Scene scene) => DebugHelper.instance ?? Keep(scene, new DebugHelper());

    private static T Keep<T>(Scene scene, T tool) where T : Component
    {
        scene.Take(new SceneObject(typeof(T).Name) { Kept = true }.Add(tool));
        return tool;
    }
}
