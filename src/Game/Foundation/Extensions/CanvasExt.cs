namespace Plinder;

/// <summary>From the world to a sheet of the user interface that covers a camera's view.</summary>
public static class CanvasExt
{
    /// <summary>Told from the sheet's middle, in its own units.</summary>
    public static Vector2 WorldToCanvas(this Area canvas, Vector2 worldPosition, Camera? camera = null)
    {
        var view = (camera ?? Scene.Current.Drawing.MainCamera!).View;
        return (worldPosition - view.Middle) / view.Size * canvas.Size;
    }
}
