using System.Diagnostics;
using Raylib_cs;

namespace Plinder.Desktop;

/// <summary>Mouse and keys. The library forgets a press that is over before it looks, so it is made to look often.</summary>
internal sealed class InputReader(Pointer pointer, Keys keys)
{
    /// <summary>How long a busy window manager may keep a press from us that the watch has already told.</summary>
    private static readonly TimeSpan LongestDelay = TimeSpan.FromSeconds(0.15);

    private readonly ClickWatch? watch = ClickWatch.Start();
    private readonly FocusGuard focus = new();
    private int known, seen;            // presses that the watch told before the library last looked; those dealt with
    private long madeUp;
    private bool key;

    /// <summary>The press that the library tells has only come late: the watch knows of none since we made one up.</summary>
    private bool WasMadeUp() => madeUp != 0 && watch?.Count <= seen && Stopwatch.GetElapsedTime(madeUp) < LongestDelay;

    /// <summary>After each look at the devices.</summary>
    public void Take()
    {
        TakeMouse();
        TakeKeys();
    }

    private void TakeMouse()
    {
        var (at, picture) = (Raylib.GetMousePosition(), GpuPainter.Place);
        var place = Vector2.Clamp(
            new((at.X - picture.X) / picture.Width, 1 - (at.Y - picture.Y) / picture.Height), Vector2.Zero, Vector2.One);
        bool inStep = watch?.InStep == true;
        if (inStep) known = watch!.Count;
        if (!focus.LetsClicksIn(Raylib.IsWindowFocused()))
        {
            if (Raylib.IsMouseButtonReleased(MouseButton.Left)) pointer.Release();
            seen = watch?.Count ?? 0;
        }
        else if (Raylib.IsMouseButtonReleased(MouseButton.Left)) pointer.Release();
        else if (Raylib.IsMouseButtonDown(MouseButton.Left))
        {
            if (Raylib.IsMouseButtonPressed(MouseButton.Left))
            {
                if (!WasMadeUp())
                {
                    pointer.Press(place);
                    seen++;
                }
                madeUp = 0;
            }
            else if (Raylib.GetMouseDelta() != Vector2.Zero) pointer.Move(place);
            for (; seen < known; seen++)
            {
                // The button came up and went down again since the last look.
                pointer.Release();
                pointer.Press(place);
            }
        }
        else if (!inStep && !Raylib.IsCursorOnScreen()) seen = known;           // it was for another window
        else if (known > seen)
        {
            pointer.Press(place);
            pointer.Release();
            seen++;
            madeUp = Stopwatch.GetTimestamp();
        }
        else if (Raylib.GetMouseDelta() != Vector2.Zero) pointer.Move(place);
        known = watch?.Count ?? 0;
        pointer.Turn(Raylib.GetMouseWheelMove());
    }

    private void TakeKeys()
    {
        for (int pressed = Raylib.GetKeyPressed(); pressed != 0; pressed = Raylib.GetKeyPressed())
        {
            var name = (KeyboardKey)pressed;
            if (name == KeyboardKey.KpEnter) name = KeyboardKey.Enter;
            keys.Press(name.ToString());
            if (name == KeyboardKey.Escape) pointer.PressBack();
            else if (name == KeyboardKey.Backspace) keys.Type("\b");
            else if (name == KeyboardKey.Enter) keys.Type("\n");
            else if (name == KeyboardKey.Space && !keys.Taken)
            {
                pointer.PressKey();
                key = true;
            }
        }
        if (Raylib.IsKeyPressedRepeat(KeyboardKey.Backspace)) keys.Type("\b");
        for (int typed = Raylib.GetCharPressed(); typed != 0; typed = Raylib.GetCharPressed())
            keys.Type(char.ConvertFromUtf32(typed));
        if (key && !Raylib.IsKeyDown(KeyboardKey.Space))
        {
            pointer.Release();
            key = false;
        }
    }
}
