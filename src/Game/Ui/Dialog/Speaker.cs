namespace Plinder;

/// <summary>Who can talk, and how he sounds and looks.</summary>
public static class Speaker
{
    public enum Name { NULL, NOBODY, PRINCE, KING, TEST_PRINCE_B, TEST_PRINCE_C }

    /// <summary>The sound of his letters.</summary>
    public static string Voice(Name speaker) => speaker == Name.KING ? "voice_king" : "voice_prince";

    /// <summary>The testers' princes are the prince in other colours.</summary>
    public static float Hue(Name speaker) => speaker switch { Name.TEST_PRINCE_B => 0.33f, Name.TEST_PRINCE_C => -0.33f, _ => 0 };
}
