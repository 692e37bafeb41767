/*
 * Holds a prompt for the first tap and a centred row of boss lives, both built switched off. The
 * prompt is switched by outside calls, while the row follows static events of the battle, the
 * barrier, the cog and the calendar. Showing the row sets activeLifesIndex to the last life, a hit
 * counts it down, and the end of the fight puts it at -1. Opening the calendar only hides the row,
 * so the index survives and helps decide whether the row comes back.
 */
namespace Plinder;

/// <summary>
/// What stands over the climb on the King's day: the hand that asks for the first press, and his lives in the battle.
/// </summary>
public sealed class MainCanvas : Component
{
    private const int LifeSpacing = 26;

    public const float showLifeTime = 0.35f;
    public static readonly Func<float, float> showLifeCurve = Ease.OutBack;

    public static MainCanvas? instance;

    /// <summary>The battle says so when it starts.</summary>
    public KingBattle? kingBattle;

    private readonly SceneObject bossBattleGO = new("boss lives"), tapScreenParent = new("tap");
    private readonly List<BossLifeUI> bossLifes = [];
    /// <summary>
    /// Index of the life that the next hit takes, or -1 when none is left: with three lives it runs
    /// 2, 1, 0, -1.
    /// </summary>
    private int activeLifesIndex = -1;

    public static readonly Template Template = new("event canvas", o =>
    {
        var canvas = new MainCanvas();
        for (int i = 0; i < KingBattle.INITIAL_HP; i++)
        {
            var life = BossLifeUI.Build();
            canvas.bossLifes.Add(life);
            // Centres the row on its parent: three lives would stand at x = -26, 0 and 26, four at
            // -39, -13, 13 and 39.
            canvas.bossBattleGO.Add(life.Object.At((i - (KingBattle.INITIAL_HP - 1) / 2f) * LifeSpacing, 0));
        }
        canvas.tapScreenParent
            .Add(new SpriteRenderer("ui.round", Ui.HUD))
            .Add(new Breathing(2))
            .Add(new SceneObject("hand").At(-2, 9).Add(new SpriteRenderer("ui.hand", Ui.HUD + 1)));
        // The lives lie below the arena's floor: he comes from above, and they would hide his face.
        o.Add(canvas)
            .Add(canvas.bossBattleGO.At(Ui.At(108, 360)).Off())
            .Add(canvas.tapScreenParent.At(Ui.At(108, 320)).Off());
    });

    protected override void Created()
    {
        // A second canvas removes itself and leaves the first in place, so Destroyed may clear the
        // field only for its owner.
        if (instance.Exists()) Object.Destroy();
        else instance = this;
    }

    protected override void Destroyed()
    {
        if (instance == this) instance = null;
    }

    protected override void Enabled()
    {
        // The events are static and would go on calling a disabled canvas, so Disabled has to take
        // off each handler added here.
        KingBattle.onBossBattleMidIntro += ShowBossHealth;
        KingBattle.onBossBattleExit += HideBossHealth;
        KingBattle.onBossBattleDamage += LoseLife;
        BossBarrier.onBarrierEndDisappear += HideBossHealth;
        IngameCog.onPressPauseEvent += SetInvisible;
        CalendarController.onReturnLevelEvent += SetVisible;
    }

    protected override void Disabled()
    {
        KingBattle.onBossBattleMidIntro -= ShowBossHealth;
        KingBattle.onBossBattleExit -= HideBossHealth;
        KingBattle.onBossBattleDamage -= LoseLife;
        BossBarrier.onBarrierEndDisappear -= HideBossHealth;
        IngameCog.onPressPauseEvent -= SetInvisible;
        CalendarController.onReturnLevelEvent -= SetVisible;
    }

    public void EnableTapScreen() => tapScreenParent.Active = true;
    public void DisableTapScreen() => tapScreenParent.Active = false;

    public bool IsBossBattleUIActive() => bossBattleGO.ActiveInTree;
    public bool HaveAnyMoreLifes() => activeLifesIndex >= 0;
    public void ToggleBossBattle(bool active) => bossBattleGO.Active = active;
    public void SetInvisible() => ToggleBossBattle(false);

    /// <summary>
    /// Needs a life left and a kingBattle that agrees. While kingBattle is null the comparison with
    /// true fails, and the row stays hidden.
    /// </summary>
    public void SetVisible()
    {
        if (CanTurnVisible()) ToggleBossBattle(true);
    }

    /// <summary>Those of the last fight don't come back while he begins a new one.</summary>
    private bool CanTurnVisible() => HaveAnyMoreLifes() && kingBattle?.ShouldKingShowLifesUI() == true;

    private void ShowBossHealth()
    {
        ToggleBossBattle(true);
        activeLifesIndex = bossLifes.Count - 1;
        foreach (var life in bossLifes) life.Show();
    }

    private void HideBossHealth()
    {
        ToggleBossBattle(false);
        // Without this, a return from the calendar could bring back the row of a fight that is
        // over.
        activeLifesIndex = -1;
    }

    private BossLifeUI GetCurrentBossLife() => bossLifes[activeLifesIndex];

    private void LoseLife()
    {
        // A hit on a hidden or empty row is only logged and leaves the index alone, which keeps -1
        // away from the list lookup below.
        if (!IsBossBattleUIActive()) Scene.Log.Line("ERROR! Boss Battle UI not active!");
        else if (!HaveAnyMoreLifes()) Scene.Log.Line("ERROR! No more Boss lifes!");
        else
        {
            GetCurrentBossLife().Lose();
            activeLifesIndex--;
        }
    }
}
