/*
 * Keeps the kind of one symbol and shows its sharp or blurred picture on two renderers at once.
 * setType loads both pictures, and has to come with a real kind before focusDisplay or
 * blurDisplay, because until then there is no picture to show. The duplicate gets its place from
 * setDuplicateSprite, once the reel knows its length.
 */
namespace Plinder;

/// <summary>One symbol on a reel, and its duplicate a whole strip higher, by which the strip looks endless.</summary>
public sealed partial class FruitMachineWheelItem : Component
{
    private const string fruitPrefix = "fruit_";

    public required SpriteRenderer _sr, duplicate;
    public SelectionType itemType = SelectionType.none;
    /// <summary>The symbol's place on the strip.</summary>
    public int index = -1;

    /// <summary>Sharp and blurred.</summary>
    private Look[] _curSprites = [];
    private int _spriteIndex;
    private SelectionType earlierType = SelectionType.none;

    public static readonly Template Template = new("fruit machine symbol", o =>
    {
        var picture = new SpriteRenderer { Order = FruitMachine.CabinetOrder + 1, Masking = Masking.Inside };
        var second = new SpriteRenderer { Order = picture.Order, Masking = Masking.Inside };
        o.Add(picture)
            .Add(new SceneObject("duplicate").Add(second))
            .Add(new FruitMachineWheelItem { _sr = picture, duplicate = second });
    });

    /// <summary>
    /// Relies on the order of the enum: the fruit have to stay first, with fruit_strawberry last
    /// among them.
    /// </summary>
    public static bool IsFruit(SelectionType kind) => kind <= SelectionType.fruit_strawberry;

    public void setType(SelectionType kind)
    {
        itemType = kind;
        if (kind == SelectionType.none) return;
        // A fruit loses its prefix here: fruit_apple becomes "fruit.apple.big".
        var sharp = IsFruit(kind) ? new Look($"fruit.{kind.ToString()[fruitPrefix.Length..]}.big") : PowerUpIcons.Still(kind);
        _curSprites = [sharp, new("blur." + kind)];
        Show(_spriteIndex);
    }

    public void focusDisplay() => Show(0);
    public void blurDisplay() => Show(1);
    public void setDuplicateSprite(float yDif) => duplicate.Object.LocalPosition = new Vector2(0, yDif);

    /// <summary>Shows another kind until it is reset.</summary>
    public void forceNewSelection(SelectionType kind)
    {
        // Remembers one step back only: a second call before reset would lose the first kind,
        // which the reel prevents with changedIndexes.
        earlierType = itemType;
        setType(kind);
    }

    public void reset() => setType(earlierType);

    private void Show(int spriteIndex)
    {
        _spriteIndex = spriteIndex;
        _sr.Show(_curSprites[spriteIndex]);
        duplicate.Show(_curSprites[spriteIndex]);
    }
}
