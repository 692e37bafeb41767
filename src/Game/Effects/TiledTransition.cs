/*
 * Covers the main camera's view once, in Started, with copies of one of two templates, chosen by
 * reversed and hung under this object.
 */
namespace Plinder;

/// <summary>A wall of tiles that is laid when its scene starts, and stays.</summary>
public sealed class TiledTransition : Component
{
    private const int Tile = 64, Columns = 4;

    public static TiledTransition? instance;

    public required Template transitionTemplate, transitionTemplateReversed;
    public bool reversed;

    protected override void Started()
    {
        instance = this;
        generateTiles(reversed);
    }

    public void generateTiles(bool reversed)
    {
        var view = Scene.Drawing.MainCamera!.View;
        Scene.Log.Line($"w:{view.Size.X} h:{view.Size.Y}");
        var tile = reversed ? transitionTemplateReversed : transitionTemplate;
        // The extra row covers the remainder that the cast cuts off: a view 640 high gives 11
        // rows, from 5 tiles above the middle to 5 below.
        int rows = (int)(view.Size.Y / Tile) + 1;
        var first = view.Middle + new Vector2(-Columns / 2, rows / 2) * Tile;
        for (int row = 0; row < rows; row++)
            for (int column = 0; column < Columns; column++)
                tile.CopyInWorld(Object, first + new Vector2(column, -row) * Tile);
    }
}
