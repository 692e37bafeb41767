using Plinder.Chunks;

namespace Plinder.Tests;

/// <summary>
/// The King's day in the real game, from its start or from a flag. The player runs, or is held where a test puts him.
/// </summary>
public sealed class KingsDay
{
    public const int LastFlag = 15;
    public static readonly DateTime Date = new(2020, 2, 29);

    private Vector2? held;

    public KingsDay(int flag = 0)
    {
        Scene = DayRig.Start(Date, new GameLog(), flag: flag).Scene;
        Scene.Log.Strict = true;
        SoundManager.instance.Asked += Sounds.Add;
        Run(2);
        Battle = Scene.Find<KingBattle>(alsoInactive: true)!;
    }

    public Scene Scene { get; }
    public KingBattle Battle { get; }
    public List<string> Sounds { get; } = [];
    public Player Player => Player.instance!;
    public King King => Level.instance!.king!;
    public Vector2 Arena => Battle.tileMap!.Position;
    public BossBarrier Barrier => Battle.tileMap!.Object.GetInChildren<BossBarrier>(alsoInactive: true)!;
    public bool CameraIsLocked => GameCamera.instance!.GetTargetY(0) != 0;

    /// <summary>The King's lives that the HUD shows.</summary>
    public int Lives => MainCanvas.instance!.Object.GetAll<SpriteRenderer>().Count(icon => icon.Name == "king.life");

    /// <summary>Where he is held he can't be hurt, unless a test says otherwise.</summary>
    public void Hold(Vector2 place)
    {
        held = Player.Position = place;
        Player.invulnerable = true;
    }

    public void LetGo()
    {
        held = null;
        Player.invulnerable = false;
    }

    public void EnterArena()
    {
        Hold(Arena + new Vector2(112, -24));
        GameCamera.instance!.PlaceBelow(Player.Position.Y);
        Run(0.1f);
        Hold(Arena + new Vector2(30, 25));
        Until(() => Battle.currentState == KingBattle.State.INTRO);
    }

    /// <summary>Skips the attacks of the round.</summary>
    public void HitEngine()
    {
        Until(() => Battle.currentState == KingBattle.State.WAIT);
        Battle.ChangeState(KingBattle.State.VULNERABLE);
        Run(1.5f);
        Hold(Battle.EnginePosition);
        Until(() => !Battle.isVulnerable);
        Hold(Arena + new Vector2(30, 25));
    }

    public void Die()
    {
        LetGo();
        Player.StartDeath(true);
        Until(Player.IsAlive);
    }

    public void Tap()
    {
        Scene.Pointer.Press(0.5f, 0.3f);
        Scene.Pointer.Release();
        Frame();
    }

    public void Run(float seconds)
    {
        for (int frame = 0; frame < MathF.Round(seconds * 60); frame++) Frame();
    }

    /// <summary>Returns the seconds that it took.</summary>
    public float Until(Func<bool> test)
    {
        int frames = 0;
        for (; !test(); frames++)
        {
            Assert.True(frames < 60 * 60, "it never comes");
            Frame();
        }
        return frames / 60f;
    }

    private void Frame()
    {
        if (held is { } place) (Player.Position, Player.rb.Velocity) = (place, default);
        Scene.RunFrame();
    }
}
