using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Plinder.Desktop;

/// <summary>
/// The sound device pulls samples from the mixer on its own thread. Without a device they are made and dropped.
/// </summary>
internal sealed class Speaker : IDisposable
{
    private const int Rate = 44100;
    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(0.5);
    private static Mixer? mixer;            // what the device's thread reads; nothing that moves in memory crosses over
    private readonly float[]? dropped;
    private readonly AudioStream stream;

    public unsafe Speaker(Mixer from)
    {
        mixer = from;
        Hush();
        Raylib.InitAudioDevice();
        if (!Raylib.IsAudioDeviceReady())
        {
            dropped = new float[Rate / 60 * 2];
            return;
        }
        stream = Raylib.LoadAudioStream(Rate, 32, 2);
        Raylib.SetAudioStreamCallback(stream, &Fill);
        Raylib.SetAudioStreamVolume(stream, 16 / 11f);      // its middle plays at 11/16
        Raylib.PlayAudioStream(stream);
    }

    /// <summary>On a Linux machine without a sound device its library would write a page of errors.</summary>
    private static unsafe void Hush()
    {
        if (!OperatingSystem.IsLinux()) return;
        try { _ = SetErrorHandler(&Ignore); }
        catch (DllNotFoundException) { }
    }

    [DllImport("libasound.so.2", EntryPoint = "snd_lib_error_set_handler")]
    private static extern unsafe int SetErrorHandler(delegate* unmanaged[Cdecl]<void> handler);

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Ignore() { }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static unsafe void Fill(void* to, uint frames)
    {
        // An exception that leaves this method ends the process.
        try { mixer?.Fill(new Span<float>(to, (int)frames * 2)); }
        catch { new Span<float>(to, (int)frames * 2).Clear(); }
    }

    /// <summary>Once a frame: lets time pass for the sounds where no device does.</summary>
    public void Step()
    {
        if (dropped != null) mixer!.Fill(dropped);
    }

    public bool Silent
    {
        set
        {
            if (dropped != null) return;
            if (value) Raylib.PauseAudioStream(stream);
            else Raylib.ResumeAudioStream(stream);
        }
    }

    /// <summary>Lets go of the device, or leaves it to the end of the process when that takes long.</summary>
    public void Dispose()
    {
        if (dropped != null) return;
        var closing = new Thread(Close) { IsBackground = true };
        closing.Start();
        closing.Join(Patience);
    }

    private void Close()
    {
        Raylib.UnloadAudioStream(stream);
        Raylib.CloseAudioDevice();
    }
}
