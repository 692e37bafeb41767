using Plinder.Chunks;

namespace Plinder.Tests;

/// <summary>A real casino day, which has boxes and both kinds of room, and a player who can be put anywhere in it.</summary>
public sealed class BonusDay
{
    public static readonly DateTime Date = new(2018, 3, 28);

    public BonusDay()
    {
        Scene = DayRig.Start(Date, new GameLog()).Scene;
        Scene.Log.Strict = true;
        TutorialSystem.SetCupBarShown(true);
        TutorialSystem.SetFirstCheckpointCompleted(true);
        SoundManager.instance.Asked += Sounds.Add;
    }

    public Scene Scene { get; }
    public List<string> Sounds { get; } = [];
    public Player Player => Player.instance!;
    public EmptySlot Slot => EmptySlot.instance!;

    /// <summary>Puts him on the floor of the first checkpoint with such a room, running towards its door.</summary>
    public T GoTo<T>(Level.BONUS_ROOM kind, int fruit = 0) where T : BonusRoomBase
    {
        var chunk = Level.instance!.chunks.Find(chunk => chunk.bonusRoomType == kind)!;
        Player.FruitCount = fruit;
        Put(chunk.Position + new Vector2(100, 89));
        return chunk.bonusRoomGO!.Get<T>()!;
    }

    /// <summary>Holds him there until the tower round him is awake, and lets him run to the left.</summary>
    public void Put(Vector2 place)
    {
        GameCamera.instance!.PlaceBelow(place.Y + 60);
        for (int frame = 0; frame < 30; frame++)
        {
            Player.Position = place;
            Player.CancelMovement();
            Scene.RunFrame();
        }
        Player.ChangeDirectionVelocity(Player.Direction.LEFT);
    }

    public void Restart()
    {
        Globals.RefreshSeed(Date);
        Scene.Load(LevelScene.Name);
        Run(0.1f);
    }

    public void Run(float seconds)
    {
        for (int frame = 0; frame < seconds * 60; frame++) Scene.RunFrame();
    }

    /// <returns>The seconds that it took.</returns>
    public float Until(Func<bool> test)
    {
        int frames = 0;
        for (; !test(); frames++)
        {
            Assert.True(frames < 1500, $"it never comes; he is at {Player.Position}");
            Scene.RunFrame();
        }
        return frames / 60f;
    }

    public void Tap()
    {
        Scene.Pointer.Press(new Vector2(0.5f, 0.3f));
        Scene.RunFrame();
        Scene.Pointer.Release();
    }
}
