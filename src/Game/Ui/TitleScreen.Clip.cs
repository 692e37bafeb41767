/*
 * Runs the entrance as a single timed sequence: the name falls, dust and a shake mark the landing,
 * the letters hop, the hero drops and the yolk grows. PlayClip first sets each part to its
 * starting state, because the tweens lead from there to the resting place. Callback comes last and
 * sets ready, which the press and the gift wait for.
 */
namespace Plinder;

/// <summary>How the title comes: it falls in, its letters hop, the hero lands last, and the yolk pops up.</summary>
public sealed partial class TitleScreen
{
    private const float falls = 0.2f, hopsEach = 0.05f, hop = 0.1f, heroLands = 0.7f, yolkPops = 0.9f, clipEnds = 1.1f;
    private const float fromAbove = 150, hopHeight = 7;

    private void PlayClip()
    {
        logo.root.LocalPosition = Ui.At(14, 46 - fromAbove);
        logo.hero.Active = false;
        // TapTitleScreen needs this yolk. The sign on it has its own switch and stays hidden until
        // Callback.
        yolk = new SceneObject("yolk").At(Ui.At(108, 326)).Add(new SpriteRenderer("ui.go", Ui.HUD)).Add(loop).Off();
        Object.Add(logo.root).Add(yolk);

        var clip = Scene.Tweens.Sequence(Object).InGameTime()
            .Append(Scene.Tweens.MoveLocalY(logo.root, Ui.At(14, 46).Y, falls).Ease(Ease.InQuad))
            .Insert(falls, Land);
        for (int i = 0; i < logo.letters.Length; i++) clip.Insert(falls + 0.05f + i * hopsEach, Hop(logo.letters[i]));
        // The drop lasts 0.2 s, so it starts at 0.5 s for the hero to land at 0.7 s.
        clip.Insert(heroLands - falls, () => logo.hero.Active = true)
            .Insert(heroLands - falls, Drop(logo.hero))
            .Insert(yolkPops, () => yolk.Active = true)
            .Insert(yolkPops, Pop(yolk))
            .Insert(clipEnds, Callback);
    }

    private void Land()
    {
        SoundManager.instance.playSound("title_impact", 0.8f);
        Shake.Instance?.DoShakePosition(0.2f, 3, 30);
        // Three puffs a side, 9 apart, from the edge inwards: on the left at 0, 9 and 18, on the
        // right the same counted back from the width.
        foreach (int side in new[] { -1, 1 })
            for (int i = 0; i < 3; i++) Dust(new Vector2(Logo.Width / 2 * (1 + side) - side * i * 9, -Logo.Foot), side);
    }

    private void Dust(Vector2 place, int side)
    {
        var puff = new SceneObject("dust").At(place).Add(new SpriteRenderer("fx.dust", Ui.HUD + 3))
            .Add(new AnimatedElement("fx.dust") { looping = false, destroyAtEnd = true });
        // Hung on the name, so places are told from its corner. Each puff drifts 14 outwards and 5
        // up, and is removed when its frames end.
        logo.root.Add(puff);
        Scene.Tweens.MoveLocal(puff, new Vector2(side * 14, 5), 0.3f).Relative();
    }

    private Tween Hop(SceneObject letter) => Scene.Tweens.MoveLocalY(letter, hopHeight, hop).Relative().Loop(2, Loops.BackAndForth);

    private Tween Drop(SceneObject hero)
    {
        // The resting height is read before the hero is lifted by 90; the other way round he would
        // stay up there. The lift happens while the sequence is planned, when he is still hidden.
        float stands = hero.LocalPosition.Y;
        hero.LocalPosition += new Vector2(0, 90);
        return Scene.Tweens.MoveLocalY(hero, stands, falls).Ease(Ease.InQuad);
    }

    private Tween Pop(SceneObject item)
    {
        // Shrunk at once, while the yolk is still hidden, so that it is small when it appears. It
        // then grows for 0.2 s, a little beyond full size and back.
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
