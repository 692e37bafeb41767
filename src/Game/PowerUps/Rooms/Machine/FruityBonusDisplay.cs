/*
 * Swaps the picture sequence of the BasicAnim beside it between wandering and flashing lights, and
 * restarts it only when the state really changes.
 */
namespace Plinder;

/// <summary>The fan of lights in the juke box's arch: they wander, and all flash after a win.</summary>
public sealed class FruityBonusDisplay : Component
{
    public enum State { NORM, FLASH }

    private const int _fps = 15;
    private const string spritesSeq = "machine.lights", spritesFlash = "machine.lights.flash";

    private State _state;

    public static readonly Template Template = new("fruit machine lights", o => o
        .Add(new SpriteRenderer(spritesSeq, FruitMachine.CabinetOrder + 1))
        .Add(new BasicAnim { sprites = Look.All(spritesSeq), _fps = _fps, ignoreDeath = true, destroyAtEnd = false })
        .Add(new FruityBonusDisplay()));

    public void updateState(State state)
    {
        // _state starts as NORM, which matches the pictures in the template, so pull after pull
        // without a win leaves the lights running undisturbed.
        if (state == _state) return;
        _state = state;
        var lights = Get<BasicAnim>()!;
        lights.sprites = Look.All(state == State.FLASH ? spritesFlash : spritesSeq);
        lights.play(_fps);
    }
}
