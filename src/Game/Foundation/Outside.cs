namespace Plinder;

/// <summary>What the game takes from the machine it runs on. The program fills these in; tests put in their own.</summary>
public static class Outside
{
    /// <summary>Saved data. In memory until the program gives it a file.</summary>
    public static Preferences Prefs { get; set; } = new();

    /// <summary>The wall clock. Ask <see cref="Globals.getCurrentTime"/> for the game's today.</summary>
    public static TimeProvider Clock { get; set; } = TimeProvider.System;

    /// <summary>What the speaker plays. Without one, somebody must still pull its samples, else no effect ever ends.</summary>
    public static Mixer Mixer { get; set; } = new();

    /// <summary>All sounds by name, read when the first one is asked for.</summary>
    public static SoundLibrary Sounds { get => sounds ??= new(); set => sounds = value; }
    private static SoundLibrary? sounds;

    /// <summary>The running scene's log; quiet before there is one.</summary>
    public static Log Log => Scene.Current?.Log ?? silence;
    private static readonly Log silence = new();

    public static string AppVersion { get; set; } = typeof(Outside).Assembly.GetName().Version!.ToString(3);
}
