/*
 * Lists the root objects of the level's scene and registers them under its name. Level.Created
 * looks up "Levels", "BackgroundsContainer", "AdditionalFixableStuff" and "SpawnedEnemies" by
 * those names, so they must stay as they are. Level.Started searches the camera's children for a
 * TweenAnimatedElement, the "wall", and lets its callback give the player control. The containers
 * stand at LEVEL_OFFSET, the player 136 above them at MIN_Y_POS, and the camera 104 higher still,
 * at x 112, the middle of the main path.
 */
namespace Plinder;

/// <summary>What the scene "Level" is made of: one for every day, loaded anew at each start.</summary>
public static class LevelScene
{
    /// <summary>
    /// Level.LoadLevelScene asks for the scene by the same text written out, so the two must change
    /// together.
    /// </summary>
    public const string Name = "Level";

    /// <summary>The player stands on the start chunk's floor; it is the first place to come back to.</summary>
    private static readonly Vector2 playerStart = new(100, Level.MIN_Y_POS);

    /// <summary>
    /// Hands over the method itself, not a finished list, so the objects are made when Roots is
    /// called.
    /// </summary>
    public static void Describe() => Scene.Describe(Name, Roots);

    /// <summary>
    /// Makes new objects at each call and asks then whether it is the King's day, so he is in the
    /// list only on that day.
    /// </summary>
    public static SceneObject[] Roots() =>
    [
        new SceneObject("Level Manager").Add(new Level()).Add(new EnemyInstancer()),
        new SceneObject("Levels").At(0, Level.LEVEL_OFFSET),
        new SceneObject("BackgroundsContainer"),
        new SceneObject("AdditionalFixableStuff"),
        new SceneObject("SpawnedEnemies"),
        new SceneObject("Enemies Tracker").Add(new EnemiesTracker()),
        new SceneObject("ParticlesContainer"),
        new SceneObject("EnvParticlesContainer"),
        new SceneObject("BaseLevel").Tagged("BaseLevel").At(0, Level.LEVEL_OFFSET),
        new SceneObject("Main Camera").At(112, Level.MIN_Y_POS + 104)
            .Add(new Camera { Ground = Rgba.Black })
            .Add(new GameCamera())
            .Add(new Shake())
            .Add(ScreenFlash.Template.Build())
            .Add(BackgroundFlash.Template.Build())
            .Add(new SceneObject("wall").Add(new TweenAnimatedElement { doFadeOnStart = true }))
            .Add(EmptySlot.Template.Build())
            .Add(PowerUpTimeGage.Template.Build())
            .Add(MainCanvas.Template.Build())
            .Add(RobotYolkShootButton.Template.Build())
            .Add(MuscleYolkFruitBar.Template.Build())
            .Add(DebugCanvas.Template.Build())
            .Add(DebugDisplayText.Template.Build())
            .Add(FeedbackButton.Template.Build())
            .Add(TestingAdsText.Template.Build())
            .Add(IngameUI.Template.Build())
            .Add(IngameCog.Template.Build())
            .Add(NewLevelClock.Template.Build())
            .Add(ShareScreen.Template.Build())
            .Add(SpeedrunCanvas.Template.Build()),
        new SceneObject("Speedrun").Add(new SpeedrunMode()),
        new SceneObject("Ambient Particles").Add(new EnvParticlesManager()),
        new SceneObject("Confetti").Add(new ConfettiManager()),
        FireworksManager.Template.Build(),
        Player.Template.Build().At(playerStart),
        Tutorial.Template.Build().At(Tutorial.outside, playerStart.Y + Tutorial.aboveStart),
        .. Globals.IsCurrentDateOnPlinderEvent() ? [King.Template.Build()] : Array.Empty<SceneObject>(),
    ];
}
