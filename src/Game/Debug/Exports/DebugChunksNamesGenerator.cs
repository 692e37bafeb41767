namespace Plinder;

/// <summary>
/// Builds one day after the other and writes down the chunks and enemies of each. Every level scene of the walk gets a new
/// one of these; all that they share is the next day, <see cref="Globals.DEBUG_EXPORT_CHUNKS_START"/>.
/// </summary>
public sealed class DebugChunksNamesGenerator : Component
{
    private const string FileName = "level_defs.txt";
    private const float SecondsADay = 0.5f;

    /// <summary>The file has been closed.</summary>
    public bool Finished { get; private set; }

    protected override void Started()
    {
        // The first scene of a walk shows whatever day the program began with.
        if (Globals.DEBUG_EXPORT_STARTED) Append(WriteDay);
        else Append(WriteOpening);
        Globals.DEBUG_EXPORT_STARTED = true;

        if (Globals.DEBUG_EXPORT_CHUNKS_START > Globals.DEBUG_EXPORT_CHUNKS_END)
        {
            Finish();
            return;
        }
        After(SecondsADay, LoadLevel);
        Globals.lastPlayedDay = Globals.lastClickedDay = Globals.DEBUG_EXPORT_CHUNKS_START;
    }

    private void LoadLevel()
    {
        int seed = Globals.getSeed(Globals.lastClickedDay);
        Scene.Log.Line($"SEED INIT:{seed}");
        Globals.RefreshSeed(seed);
        Globals.lastPlayedDay = Globals.DEBUG_EXPORT_CHUNKS_START.Date;
        Globals.DEBUG_EXPORT_CHUNKS_START = Globals.DEBUG_EXPORT_CHUNKS_START.AddDays(1);
        Level.LoadLevelScene();
    }

    private void Finish()
    {
        Append(WriteClosing);
        Globals.DEBUG_EXPORT_STARTED = false;
        Finished = true;
        Scene.Log.Line("!!! FINISHED");
    }

    private static void WriteOpening(TextWriter file)
    {
        file.WriteLine("level_defs {");
        file.WriteLine("days {");
    }

    private static void WriteDay(TextWriter file)
    {
        file.WriteLine($"\"{Globals.getLastPlayedDayStr()}\" {Level.currentTheme} {Globals.checksum} chunks [");
        DebugKeys.dumpStringList(file, Level.instance!.levelChunks.Select(chunk => chunk.name));
        file.WriteLine("] enemies [");
        DebugKeys.dumpStringList(file, EnemyInstancer.instance!.preselectedEnemies);
        file.WriteLine("]");
    }

    private static void WriteClosing(TextWriter file)
    {
        file.WriteLine("}");
        file.WriteLine("}");
    }

    private static void Append(Action<TextWriter> write)
    {
        using var file = File.AppendText(OwnFolder.NewFile(FileName));
        write(file);
    }
}
