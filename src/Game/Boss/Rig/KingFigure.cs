using static Plinder.KingParts;

namespace Plinder;

/// <summary>The King in his pan. His animator only names a mood; this moves head, crown and fists into its pose.</summary>
[Order(101)]        // after the animator
public sealed class KingFigure : Component
{
    /// <summary>Seconds into a press: the fist comes down, and is on the button.</summary>
    private const float SlamBegins = 0.4f, SlamLands = 0.48f;
    private const float FlashTime = 0.08f;

    /// <summary>The share of the way to a new pose that a part goes in a frame.</summary>
    private const float Briskness = 0.3f;

    /// <summary>The crown floats by this part of his way down in a frame, so far at most.</summary>
    private const float CrownLag = 2.5f, MostCrownLag = 14;

    private static readonly Vector2 headPlace = new(0, -14), crownOnHead = new(3, 24), shoulder = new(26, -40);
    private static readonly Vector2 fistAloft = new(34, -4), fistOnButton = new(27, -45);
    private static readonly Rgba soot = new(105, 100, 120);

    /// <summary>How far he cranes his neck to the side, to see past the wall that hides the rest of him.</summary>
    public float Peek;

    private readonly SceneObject head = Part("king.head", Ply.Head), face = Part("king.face.idle", Ply.Face);
    private readonly SceneObject crown = Part("king.crown", Ply.Crown), pan = Part("pan", Ply.Pan, 0, -53);
    private readonly SceneObject button = Part("pan.button", Ply.Napkin, 27, -55);
    private readonly SceneObject[] upperArms = [Part("king.elbow", Ply.Mill), Part("king.elbow", Ply.Mill)];
    private readonly SceneObject[] elbows = [Part("king.elbow", Ply.Elbow), Part("king.elbow", Ply.Elbow)];
    private readonly SceneObject[] fists = [Part("king.fist.fork", Ply.Fist), Part("king.fist.knife", Ply.Fist, mirrored: true)];
    private readonly Vector2[] fistPlaces = new Vector2[2];

    private Animator animator = null!;
    private string? clip;
    private float clipTime, pressTime, nod, crownLift, lastY;

    public static KingFigure Build(Animator moods)
    {
        var figure = new KingFigure { animator = moods };
        var item = new SceneObject("figure")
            .Add(moods)
            .Add(figure)
            .Add(Part("pan.back", Ply.PanBack, 0, -53))
            .Add(Part("king.torso", Ply.Torso, 0, -42))
            .Add(Playing("king.napkin", Ply.Napkin, 0, -32));
        SceneObject[] moving =
            [figure.pan, figure.button, figure.head, figure.face, figure.crown,
                .. figure.upperArms, .. figure.elbows, .. figure.fists];
        foreach (var part in moving) item.Add(part);
        return figure;
    }

    /// <summary>The sprite of the fist on the left of the picture, with what it holds.</summary>
    public void HoldInLeftFist(string sprite) => Picture(fists[0]).Name = sprite;

    /// <summary>Black from a blast, all but his eyes and teeth.</summary>
    public void ToggleSoot(bool sooty)
    {
        foreach (var picture in Object.GetAll<SpriteRenderer>(alsoInactive: true))
            if (picture.Object != face) picture.Tint = sooty ? soot : Rgba.White;
    }

    /// <summary>The King's open eye goes to that side, and the pan's handle out of the way.</summary>
    public void AimTo(float side) => (Picture(face).FlipX, Picture(pan).FlipX) = (side < 0, side > 0);

    protected override void Enabled() => (clip, Peek, lastY) = (null, 0, Position.Y);

    protected override void FrameStep()
    {
        if (!Clock.Runs && clip != null && animator.State == clip) return;
        float briskness = clip == null ? 1 : Briskness;
        clipTime = animator.State == clip ? clipTime + Clock.Delta : 0;
        clip = animator.State;
        pressTime = clip == "slam" || animator.Is("ButtonPress") ? pressTime + Clock.Delta : 0;

        var pose = KingPose.Of(clip);
        float beat = MathF.Sin(clipTime * pose.Rate * MathF.Tau);
        ShowHead(pose, beat, briskness);
        ShowArm(0, new Vector2(-pose.Fist.X, pose.Fist.Y + pose.Drum * beat), briskness);
        if (pressTime == 0) ShowArm(1, pose.Fist - new Vector2(0, pose.Drum * beat), briskness);
        else if (pressTime < SlamBegins) ShowArm(1, fistAloft, briskness);
        else ShowArm(arm: 1, Vector2.Lerp(fistAloft, fistOnButton, SlamShare), briskness: 1);
        Picture(button).Frame = pressTime >= SlamLands ? 1 : 0;
    }

    private void ShowHead(KingPose pose, float beat, float briskness)
    {
        float sinking = Math.Clamp((lastY - Position.Y) * CrownLag, 0, MostCrownLag);
        lastY = Position.Y;
        nod += (pose.Nod + beat * 0.7f - nod) * briskness;
        crownLift += (sinking + pose.CrownHop * MathF.Abs(beat) - crownLift) * briskness;
        head.LocalPosition = face.LocalPosition = Vector2.Round(headPlace + new Vector2(Peek, nod));
        crown.LocalPosition = head.LocalPosition + crownOnHead + new Vector2(0, MathF.Round(crownLift));

        var features = Picture(face);
        Picture(head).Name = pose.Head;
        Picture(head).Flash = clip == "hit" && clipTime < FlashTime ? Rgba.White : null;
        features.Name = pose.Face;
        var sprite = features.Sprite!;
        int frame = (int)(clipTime * sprite.Fps);
        features.Frame = sprite.Loop ? frame % sprite.Frames.Length : frame;
    }

    /// <summary>How far the fist has come on its way down to the button, 0 to 1.</summary>
    private float SlamShare => MathF.Min(1, (pressTime - SlamBegins) / (SlamLands - SlamBegins));

    private void ShowArm(int arm, Vector2 fist, float briskness)
    {
        fistPlaces[arm] = Vector2.Lerp(fistPlaces[arm], fist, briskness);
        fists[arm].LocalPosition = Vector2.Round(fistPlaces[arm]);
        var from = arm == 0 ? shoulder with { X = -shoulder.X } : shoulder;
        var wrist = fistPlaces[arm] - new Vector2(0, 6);
        upperArms[arm].LocalPosition = Vector2.Round(Vector2.Lerp(from, wrist, 0.42f));
        elbows[arm].LocalPosition = Vector2.Round(Vector2.Lerp(from, wrist, 0.8f));
    }

    private static SpriteRenderer Picture(SceneObject part) => part.Get<SpriteRenderer>()!;
}
