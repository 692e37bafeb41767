namespace Plinder;

/// <summary>The top of the level: the cup on its steps, the light that lifts the winner, and the marker of the end.</summary>
public static class FinishTemplates
{
    private const int percentSignOffset = 100, beamHeight = 420;
    /// <summary>The buttons beside the share of fruit keep clear of what hangs below the power-up's slot.</summary>
    private const int buttonAside = 66;

    public static readonly Template[] All =
    [
        new("final_chunk", o =>
        {
            // The marker lies a cell above the trophy. Where nobody is timed, a wreath hangs in place of the clock.
            var frontOfSteps = new Vector2(16, -42);
            var watch = SpeedrunWatch.Template.Build().At(frontOfSteps).Off();
            var restart = RestartButtonSpeedrun.Template.Build().At(16 - buttonAside, percentSignOffset - 23).Off();
            var wreath = new SceneObject("wreath").At(frontOfSteps - new Vector2(0, 4))
                .Add(new SpriteRenderer("run.wreath", order: 6));
            o.Add(watch)
                .Add(restart)
                .Add(wreath)
                .Add(new FinalChunk { enableObjectsSpeedrun = [watch, restart], disableObjectsSpeedrun = [wreath] });
        }),
        new("trophy", o =>
        {
            // The cell lies left of the middle of the shaft, and the steps below it.
            var middle = new Vector2(16, 3);
            var beam = new SpriteRenderer("beam.gold", order: 3)
            {
                Alpha = 0.6f,
                Tiles = new(1, (beamHeight + 19) / 4f),
                Visible = false,
            };
            var winner = new SpriteRenderer("hero.jump", order: 4) { Visible = false };
            var crown = new SpriteRenderer("trophy.crown", order: 8) { Visible = false };
            var shine = new AnimatedElement("cup.shine") { started = false, disableSpriteRenderererWhenNotActive = true };
            var number = new NumberComponent
            {
                digits = "digits.Title.Yolk",
                kerning = -1,
                alignment = NumberComponent.Alignment.RIGHT,
                order = 61,
            };
            var sign = new SpriteRenderer("letter.percent.Title.Yolk", order: 61);
            var fruit = new SceneObject("fruit").Add(new SpriteRenderer("fruit.strawberry", order: 61));
            var fruitWords = new SceneObject("fruit words").At(0, -37)
                .Add(new Label(Texts.Get("trophy.fruit"), Face.Sign, order: 61) { Balanced = true })
                .Add(new ShareTag());
            var percent = new SceneObject("percent").At(middle + new Vector2(0, percentSignOffset))
                .Add(new SceneObject("number").At(10, 0).Add(number))
                .Add(new SceneObject("sign").At(10, 0).Add(sign))
                .Add(fruit)
                .Add(fruitWords.Off());
            // High in the view: a press on the lower part leads on to the calendar.
            var share = ShareScreenButton.Make("ui.round.blue", 61, offer => offer.Share())
                .At(middle + new Vector2(buttonAside, percentSignOffset - 10));
            o.In(Layers.scenery)
                .Add(share)
                .Add(new BoxCollider(52, 48, middle.X, 12) { IsTrigger = true })
                .Add(new SceneObject("cup").At(middle).Add(new SpriteRenderer("trophy", order: 5)))
                .Add(new SceneObject("beam").At(middle + new Vector2(0, beamHeight)).Add(beam))
                .Add(new SceneObject("crown").At(middle + new Vector2(0, 48)).Add(crown))
                .Add(new SceneObject("shine").At(middle + new Vector2(0, 28))
                    .Add(new SpriteRenderer("cup.shine", order: 6))
                    .Add(shine))
                .Add(new SceneObject("winner").At(middle + new Vector2(0, 30)).Add(winner))
                .Add(percent)
                .Add(new Trophy
                {
                    beamingRenderer = beam,
                    characterRenderer = winner,
                    crown = crown,
                    shineFace = shine,
                    fruitPercent = percent,
                    fruitPercentNumbers = number,
                    sign = sign,
                    fruit = fruit,
                    fruitWords = fruitWords,
                    share = share,
                });
        }),
    ];
}
