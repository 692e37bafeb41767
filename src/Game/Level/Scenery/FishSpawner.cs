/*
 * Counts time in FrameStep and, when the beat is up, copies the template near one of two points,
 * mirroring the fish that come from the left.
 */
namespace Plinder;

/// <summary>Sends fish from the left or the right at a steady beat.</summary>
public sealed class FishSpawner : Component
{
    public required Template fishTemplate;
    public Vector2 spawnPointL, spawnPointR;
    public float xVariance, frequency;
    private float clock;

    protected override void FrameStep()
    {
        // Here frequency is the seconds between two fish, not fish per second: a larger value
        // sends fewer.
        if (clock > frequency)
        {
            clock = 0;
            Spawn(left: Chance.Value < 0.5f);
        }
        clock += Clock.Delta;
    }

    private void Spawn(bool left)
    {
        var fish = fishTemplate.Copy(
            Object, (left ? spawnPointL : spawnPointR) + new Vector2(Chance.Range(-xVariance, xVariance), 0));
        if (!left) return;
        fish.LocalScale = new Vector2(-1, 1);
        // Fish takes the direction of its leap from this flag, not from the mirrored scale, so the
        // two must be set together.
        if (fish.Get<Fish>() is { } swimmer) swimmer.Left = true;
    }
}
