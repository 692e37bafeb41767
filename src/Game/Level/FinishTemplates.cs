namespace Plinder;

/// <summary>The top of the level: the cup on its steps, the light that lifts the winner, and the marker of the end.</summary>
public static class FinishTemplates
{
    public static readonly Template[] All =
    [
        new("final_chunk", o => o.Add(new FinalChunk())),
        new("trophy", o =>
        {
            // The cell lies left of the middle of the shaft, and the steps below it.
            var middle = new Vector2(16, 3);
            var beam = new Plate(44, 420, new Rgba(255, 235, 150, 90), order: 3) { Visible = false };
            var winner = new SpriteRenderer("hero.win", order: 6) { Visible = false };
            var crown = new SpriteRenderer("trophy.crown", order: 8) { Visible = false };
            var number = new NumberComponent { kerning = -1, order = 61 };
            var percent = new SceneObject("percent").At(middle + new Vector2(0, 100))
                .Add(new SceneObject("number").Add(number))
                .Add(new SceneObject("sign").At(16, 0).Add(new SpriteRenderer("letter.percent", order: 61)))
                .Add(new SceneObject("fruit").At(-24, -5).Add(new SpriteRenderer("fruit.strawberry", order: 61)));
            o.In(Layers.scenery).Add(new BoxCollider(40, 36, middle.X, 6) { IsTrigger = true })
                .Add(new SceneObject("cup").At(middle).Add(new SpriteRenderer("trophy", order: 5)))
                .Add(new SceneObject("beam").At(middle + new Vector2(0, 190)).Add(beam))
                .Add(new SceneObject("crown").At(middle + new Vector2(0, 48)).Add(crown))
                .Add(new SceneObject("winner").At(middle + new Vector2(0, 58)).Add(winner).Add(new AnimatedElement("hero.win")))
                .Add(percent)
                .Add(new Trophy { beamingRenderer = beam, characterRenderer = winner, crown = crown, fruitPercent = percent, fruitPercentNumbers = number });
        }),
    ];
}
