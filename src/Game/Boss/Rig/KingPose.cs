namespace Plinder;

/// <summary>How the King looks in one mood. Places are told from his root, which lies at the top of his head.</summary>
/// <param name="Fist">Of the right side of the picture; the other one mirrors it.</param>
/// <param name="Drum">How far the fists go up and down, in turns.</param>
/// <param name="Rate">Beats a second, of fists and crown.</param>
/// <param name="Nod">How far the head is lifted.</param>
/// <param name="CrownHop">How high the crown jumps off his head.</param>
public readonly record struct KingPose(
    string Face, string Head, Vector2 Fist, float Drum, float Rate, float Nod = 0, float CrownHop = 0)
{
    private const string Calm = "king.head", Angry = "king.head.angry", Pale = "king.head.pale";

    private static Vector2 Resting => new(36, -37);
    private static Vector2 Gripping => new(25, -44);
    private static Vector2 Raised => new(38, -14);
    private static Vector2 Tight => new(33, -27);

    /// <summary>The pose that goes with a clip of his animator.</summary>
    public static KingPose Of(string clip) => clip switch
    {
        "steer" => new("king.face.steer", Calm, Gripping, Drum: 2, Rate: 2, Nod: -2),
        "aim" => new("king.face.aim", Calm, Gripping, Drum: 0, Rate: 1, Nod: -1),
        "hungry" => new("king.face.hungry", Calm, Resting, Drum: 5, Rate: 4, Nod: -2),
        "sly" => new("king.face.sly", Calm, Gripping, Drum: 1, Rate: 3, Nod: -3),
        "grit" => new("king.face.grit", Angry, Gripping, Drum: 1, Rate: 12, Nod: 1, CrownHop: 1),
        "laugh" => new("king.face.grin", Calm, Resting, Drum: 3, Rate: 4, Nod: 1, CrownHop: 3),
        "puff" or "slam" => new("king.face.puff", Angry, Tight, Drum: 1, Rate: 14, Nod: -4),
        "roar" or "dive" => new("king.face.roar", Angry, Raised, Drum: 4, Rate: 7, Nod: 3, CrownHop: 9),
        "hit" => new("king.face.hit", Calm, Raised, Drum: 0, Rate: 0.6f, Nod: 5, CrownHop: 26),
        "panic" => new("king.face.panic", Pale, Raised, Drum: 10, Rate: 3, Nod: 0, CrownHop: 5),
        "talk" => new("king.face.talk", Calm, Resting, Drum: 3, Rate: 2),
        "sleep" => new("king.face.sleep", Calm, Gripping, Drum: 0, Rate: 0.5f, Nod: -4),
        "wake" => new("king.face.wake", Calm, Resting, Drum: 0, Rate: 1.2f, Nod: 2, CrownHop: 8),
        "look up" => new("king.face.up", Calm, Resting, Drum: 0, Rate: 1, Nod: 2),
        _ => new("king.face.idle", Calm, Resting, Drum: 1.5f, Rate: 1),
    };
}
