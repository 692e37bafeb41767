using System.Runtime.InteropServices;

namespace Plinder.Engine;

/// <summary>A corner: its place in the view (units, y up) and its place in the atlas (pixels, y down).</summary>
[StructLayout(LayoutKind.Sequential)]
public record struct Corner(float X, float Y, float U, float V);
