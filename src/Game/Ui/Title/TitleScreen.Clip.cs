/*
 * Plays the title's entrance as one sequence, with each step set at its own second. PlayClip puts
 * the parts in their first places and plans the steps; Land, Hop and Pop are those steps. Callback
 * ends it and sets ready, without which FrameStep lets no press through and no gift out.
 */
namespace Plinder;

/// <summary>How the title comes: it falls in, its letters hop, the hero lands last, and the yolk pops up.</summary>
public sealed partial class TitleScreen
{
    private const float falls = 0.2f, hopsEach = 0.05f, hop = 0.1f, heroLands = 0.7f, yolkPops = 0.9f, clipEnds = 1.1f;
    private const float fromAbove = 150, hopHeight = 7;

    private void PlayClip()
    {
        // Starts at a height of 296 and falls to 146, where the name rests.
        logo.root.LocalPosition = Ui.At(14, 46 - fromAbove);
        logo.hero.Active = false;
        yolk = new SceneObject("yolk").At(Ui.At(108, 326)).Add(new SpriteRenderer("ui.go", Ui.HUD)).Add(loop).Off();
        Object.Add(logo.root).Add(yolk);

        var clip = Scene.Tweens.Sequence(Object).InGameTime()
            .Append(Scene.Tweens.MoveLocalY(logo.root, Ui.At(14, 46).Y, falls).Ease(Ease.InQuad))
            .Insert(falls, Land);
        // Letter 0 hops at 0.25 s, letter 1 at 0.30 s, each for 0.2 s up and down.
        for (int i = 0; i < logo.letters.Length; i++) clip.Insert(falls + 0.05f + i * hopsEach, Hop(logo.letters[i]));
        clip.Insert(heroLands - falls, () => logo.DropHero())
            .Insert(yolkPops, () => yolk.Active = true)
            .Insert(yolkPops, Pop(yolk))
            .Insert(clipEnds, Callback);
    }

    private void Land()
    {
        SoundManager.instance.playSound("title_impact", 0.8f);
        Shake.Instance?.DoShakePosition(duration: 0.2f, strength: 3, vibrato: 30);
        logo.Dust();
    }

    /// <summary>
    /// Relative and played back again, so each letter ends where it stood.
    /// </summary>
    private Tween Hop(SceneObject letter)
        => Scene.Tweens.MoveLocalY(letter, hopHeight, hop).Relative().Loop(2, Loops.BackAndForth);

    private Tween Pop(SceneObject item)
    {
        item.LocalScale = new Vector2(0.2f);
        return Scene.Tweens.Scale(item, 1, clipEnds - yolkPops).Ease(Ease.OutBack);
    }

    private void Callback()
    {
        ready = true;
        loop.Active = true;
        yolk.Add(new Breathing());
    }
}
