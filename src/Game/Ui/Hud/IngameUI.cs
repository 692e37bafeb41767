namespace Plinder;

/// <summary>What stands over the climb: how many fruit the player has, and a line at the height of his best climb.</summary>
public sealed partial class IngameUI : Component
{
    private const float fromTop = 8, left = 31;
    private const int stepEvery = 4, iconFps = 30;
    private const int lineSlides = 11, rowHeight = 16;
    private const float blink = 0.05f;
    private static readonly Rgba red = new(255, 0, 0);

    public static IngameUI? instance;
    /// <summary>What the counter shows. It runs after what the player has; a restored level sets both.</summary>
    public static int m_LocalFruitCount;

    public required NumberComponent fruit_count;
    public required AnimatedElement fruitIcon;
    /// <summary>The camera for selfies.</summary>
    public ShareScreenButton? shareScreenButton;
    public readonly SceneObject bestLine = new("best line");
    /// <summary>By kind of fruit: what the icon shows after it has popped.</summary>
    public Look[][] fruitUpdateAnims = [.. FruitBase.Kinds.Select(kind => Look.All("fruit." + kind))];
    private readonly Look[] originalFruitEffectFrames = Look.All("fx.pop");
    private int lastPlayerFruitCount;
    private bool isFruitCounterFlashing;
    /// <summary>The highest row that he has reached in this tower, counted from the ground.</summary>
    private int bestRow;

    /// <summary>Where it is saved how high he has come in the played day's tower.</summary>
    private static string BestRowKey => Globals.getLastPlayedDayStr() + "bestScore";
    public static int BestRow => Outside.Prefs.GetInt(BestRowKey, OldBestRow);

    /// <summary>Older builds kept one height only. Some also said in which day's tower it was.</summary>
    private static int OldBestRow
    {
        get
        {
            var day = Globals.getLastPlayedDayStr();
            return Outside.Prefs.GetString("bestScoreDay", day) == day ? Outside.Prefs.GetInt("bestScore") : 0;
        }
    }

    /// <summary>Where fruit fly to, and where paid ones come from.</summary>
    public Vector2 FruitIconPlace => fruitIcon.Position;

    public static readonly Template Template = new("hud", o =>
    {
        var number = new NumberComponent { kerning = -1, alignment = NumberComponent.Alignment.LEFT, order = Ui.HUD };
        var icon = new AnimatedElement { animationFPS = iconFps, looping = false, started = false, ignoreInitStart = true };
        var camera = ShareScreenButton.Template.Build();
        o.Add(new SceneObject("counter")
                .Add(new SceneObject("plate").At(Ui.FromTop(36, fromTop + 5)).Add(new Panel("hud.plate", 46, 15, Ui.HUD - 1)))
                .Add(new SceneObject("icon").Tagged("FruitCount").At(Ui.FromTop(22, fromTop + 6))
                    .Add(new SpriteRenderer("fruit.strawberry", Ui.HUD))
                    .Add(icon))
                .Add(new SceneObject("count").At(Ui.FromTop(left, fromTop)).Add(number))
                .Add(new RestSign()))
            .Add(camera)
            .Add(new IngameUI
            {
                fruit_count = number,
                fruitIcon = icon,
                shareScreenButton = camera.Get<ShareScreenButton>(),
            });
    });

    protected override void Created() => instance = this;

    protected override void Destroyed()
    {
        if (instance == this) instance = null;
    }

    protected override void Started()
    {
        ShowCount();
        bestRow = BestRow;
        bestLine.LocalPosition = new Vector2(0, Level.MIN_Y_POS + (bestRow + 1) * rowHeight);
        Scene.Take(bestLine.Add(new SpriteRenderer("hud.best") { Tiles = new(21, 1), Alpha = 0.6f, Visible = bestRow > 0 }));
    }

    protected override void FrameStep()
    {
        bestLine.LocalPosition = bestLine.LocalPosition with { X = Clock.Frames % lineSlides };
        if (Player.instance is not { } player) return;
        if (player.FruitCount != m_LocalFruitCount) StepTowards(player);
        if (player.IsAlive()) RememberRow((int)(player.Position.Y - Level.MIN_Y_POS) / rowHeight);
    }

    /// <summary>The line itself stays where it is until the next start, so that the player sees himself pass it.</summary>
    private void RememberRow(int row)
    {
        if (row <= bestRow) return;
        bestRow = row;
        Outside.Prefs.SetInt(BestRowKey, row);
    }

    private void StepTowards(Player player)
    {
        if (player.FruitCount != lastPlayerFruitCount)
        {
            lastPlayerFruitCount = player.FruitCount;
            fruitIcon.init([.. originalFruitEffectFrames, .. fruitUpdateAnims[player.lastFruitID]], iconFps, looping: false);
            fruitIcon.start();
        }
        if (Clock.Frames % stepEvery == 1) m_LocalFruitCount += Math.Sign(player.FruitCount - m_LocalFruitCount);
        ShowCount();
    }

    /// <summary>What he owes stands there in red.</summary>
    private void ShowCount()
    {
        fruit_count.SetNumber(Math.Abs(m_LocalFruitCount));
        if (!isFruitCounterFlashing) fruit_count.setColor(m_LocalFruitCount < 0 ? red : Rgba.White);
    }

    /// <summary>For a player who can't pay.</summary>
    public void FlashFruitCounterRed()
    {
        if (isFruitCounterFlashing) return;
        isFruitCounterFlashing = true;
        foreach (var digit in fruit_count.sprites)
        {
            var picture = digit.Get<SpriteRenderer>()!;
            var blinks = Scene.Tweens.Sequence(picture);
            for (int i = 0; i < 3; i++)
                blinks.Wait(i == 0 ? 0 : blink)
                    .Append(Scene.Tweens.Tint(picture, red, blink))
                    .Wait(blink)
                    .Append(Scene.Tweens.Tint(picture, Rgba.White, blink));
            blinks.Then(() =>
            {
                isFruitCounterFlashing = false;
                ShowCount();
            });
        }
    }

    /// <summary>Fruit fly into the counter, one after the other. The call comes when they have left.</summary>
    public void MoveFruit(Vector2 startPos, float moveTime, int num, Action? OnCompleteCallback)
    {
        CheckpointFruitCostAnim.Fly(startPos, FruitIconPlace, moveTime, num);
        OnCompleteCallback?.Invoke();
    }
}
