using System.Runtime.CompilerServices;

namespace Plinder.Engine.Tests;

/// <summary>What the engine keeps for later use must not keep what was destroyed.</summary>
public class MemoryTests
{
    private readonly Scene scene = new() { Log = { Strict = true } };

    [Fact]
    public void A_room_in_which_things_touched_and_were_pressed_goes_for_good()
    {
        scene.Take(new SceneObject("camera").Add(new Camera()));
        var room = PlayAndDestroyRoom();
        // The next room has fewer contacts, so some of the old ones stay spare.
        scene.Take(Room(things: 1));
        Frames();
        GC.Collect();
        Assert.False(room.IsAlive);
    }

    [MethodImpl(MethodImplOptions.NoInlining)]      // else its locals hold the room
    private WeakReference PlayAndDestroyRoom()
    {
        var room = scene.Take(Room(things: 4));
        scene.Pointer.Press(0.5f, 0.5f);
        scene.Pointer.Release();
        Frames();
        room.Destroy();
        Frames();
        return new WeakReference(room);
    }

    private static SceneObject Room(int things)
    {
        var room = new SceneObject("room").Add(new SceneObject("area").Add(new BoxCollider(200, 200) { IsTrigger = true }));
        for (int i = 0; i < things; i++)
            room.Add(new SceneObject("thing").At(i * 20, 0).Add(new Body { GravityScale = 0 }).Add(new BoxCollider(8, 8)));
        return room;
    }

    private void Frames()
    {
        for (int i = 0; i < 5; i++) scene.RunFrame();
    }
}
