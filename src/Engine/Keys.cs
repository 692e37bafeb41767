using System.Text;

namespace Plinder.Engine;

/// <summary>The keyboard, for whoever types or keeps a shortcut. It changes once a frame and loses nothing.</summary>
public sealed class Keys
{
    private readonly StringBuilder typing = new();
    private readonly List<string> waiting = [], pressed = [];

    /// <summary>Characters since the last frame; <c>\b</c> takes one back, <c>\n</c> is the enter key.</summary>
    public string Typed { get; private set; } = "";

    /// <summary>Somebody takes in text: the keys belong to him, none is a shortcut, and Space no press of the pointer.</summary>
    public bool Taken { get; set; }

    /// <summary>Whether the key went down since the last frame: "K", "F1", "Up".</summary>
    public bool Pressed(string key) => pressed.Contains(key);

    // ---- fed by the window, a script or a test

    public void Type(string text) => typing.Append(text);
    public void Press(string key) => waiting.Add(key);

    internal void Sample()
    {
        pressed.Clear();
        if (!Taken) pressed.AddRange(waiting);
        waiting.Clear();
        if (typing.Length == 0 && Typed.Length == 0) return;
        Typed = typing.ToString();
        typing.Clear();
    }
}
