/*
 * Assembles the machine as one object with child objects for its parts. The local helpers each add
 * a child and hand back its component, so the initialiser of FruitMachine both builds the scene
 * and wires the fields. The machine component is added last, when its references are set. Other
 * code relies on this layout: prizes start from the places of the wheels and of the cost icon.
 */
namespace Plinder;

/// <summary>What the juke box is made of. Heights are told from the floor.</summary>
public sealed partial class FruitMachine
{
    /// <summary>From the machine's own place.</summary>
    public const float Floor = -64;
    /// <summary>Drawing order; its parts lie before it, and player and companions before them all.</summary>
    public const int CabinetOrder = BonusRoomBase.PictureOrder + 2;
    private const float reelGap = 32, reelHeight = 94;

    public static readonly Template Template = new("fruit machine", o =>
    {
        // Adds a child with a sprite and the given component. A negative inFront puts it behind
        // the cabinet, as with the lever, which at -9 still lies before the room's picture at -10.
        T Part<T>(string sprite, float x, float y, T life, int inFront = 1) where T : Component
        {
            o.Add(new SceneObject(sprite).At(x, Floor + y).Add(new SpriteRenderer(sprite, CabinetOrder + inFront)).Add(life));
            return life;
        }

        SpriteRenderer Picture(string sprite, float x, float y, int order)
        {
            var picture = new SpriteRenderer(sprite, order);
            o.Add(new SceneObject(sprite).At(x, Floor + y).Add(picture));
            return picture;
        }

        // For parts with a template of their own; that template must carry a T, since the result
        // is used unchecked.
        T Piece<T>(Template template, float x, float y) where T : Component
        {
            var piece = template.Build().At(x, Floor + y);
            o.Add(piece);
            return piece.Get<T>()!;
        }

        FruitMachineWheel Reel(float x) => Piece<FruitMachineWheel>(FruitMachineWheel.Template, x, reelHeight);

        Picture("machine.cabinet", 0, 0, CabinetOrder);
        Piece<FruitMachineButton>(FruitMachineButton.Template, 0, 50);
        var cross = new AnimatedElement("machine.deny")
        {
            started = false,
            disableSpriteRenderererWhenNotActive = true,
            disableOnFinish = true,
        };
        // The order of the wheels matters: the first is the one that the others are compared with,
        // and the second must be the middle one, where the symbols of a won power-up meet.
        var machine = new FruitMachine
        {
            wheels = [Reel(-reelGap), Reel(0), Reel(reelGap)],
            treadmill = Piece<FruitMachineTreadmill>(FruitMachineTreadmill.Template, 0, 0),
            resultDisplay = Part("marquee.welcome", 0, 128, new FruitMachineResultDisplay()),
            fruityBonus = Piece<FruityBonusDisplay>(FruityBonusDisplay.Template, 0, 140),
            arm = Part("machine.lever", 64, 78, Once("machine.lever"), inFront: -1),
            costSign = Part("machine.cost", -35, 56, Once("machine.cost")),
            fruitCostIcon = Picture("fruit.strawberry", -40, 56, CabinetOrder + 2),
            fruitTweenAnim = Picture("fruit.strawberry", -40, 56, PrizeIcon.PrizeOrder),
            denyCrossObject = Part("machine.deny", -35, 56, cross, inFront: 3),
        };
        // This second strawberry lies exactly over the cost icon but in the prizes' drawing order,
        // so it starts hidden and leaves the fixed icon to be seen.
        machine.fruitTweenAnim.Visible = false;
        o.Add(machine);
    });

    /// <summary>Shows its first picture, and all of them once when it is played.</summary>
    public static BasicAnim Once(string sprite)
        => new() { sprites = Look.All(sprite), manualStart = true, oneShot = true, ignoreDeath = true, destroyAtEnd = false };
}
