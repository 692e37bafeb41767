/*
 * Dresses the player in the roster's current character by copying that pack's sprites into the
 * player's own fields. PutOn stores the choice first, then SetupAnims reads it back through
 * GetCurrentCharacter, so the index must be set before the player is dressed. Where a move has
 * frames common to the whole cast, the two sets are joined into one new array. The fields of the
 * muscle yolk are filled only when he is the one in play.
 */
namespace Plinder;

/// <summary>Makes the player look like the character in play.</summary>
public sealed partial class CharacterManager
{
    /// <summary>
    /// Frames for everybody: after his death, before his return, after his cheer. The cast's own moves need none.
    /// </summary>
    public Look[] defaultDeathFrames = [], defaultRespawnFrames = [], defaultBeamFrames = [];

    /// <summary>The player chooses him, also in the middle of a climb.</summary>
    public void PutOn(int character)
    {
        // An index outside the roster is ignored here, so the steps below then dress the player in
        // the character he already had.
        SetCurrentCharacter(character, save: true);
        if (Player.instance is { } player) SetupAnims(player);
        PlayerPrefsUtil.Save();
    }

    public void SetupAnims(Player p)
    {
        var pack = GetCurrentCharacter();
        p.runningSprites = pack.runningAnim;
        p.rollingSprites = pack.rollingAnim;
        p.slideSprites = pack.slideAnim;
        // Jump and fall are single pictures, written into slot 0 of an array the player must
        // already own with room for one.
        p.jumpSprites[0] = pack.jumpSprite;
        p.fallSprites[0] = pack.fallSprite;
        // The common frames follow a death or a finish but lead into a respawn. With 4 frames of
        // his own and 3 common ones, the death has 7, the common ones at 4 to 6.
        p.deathSprites = [.. pack.deathAnim, .. defaultDeathFrames];
        p.respawnSprites = [.. defaultRespawnFrames, .. pack.respawnAnim];
        p.finishSprites = [.. pack.finishAnim, .. defaultBeamFrames];

        p.grappleSprites = pack.grappleAnim;
        p.glideSprites = pack.glideAnim;
        p.giveGiftSprites = pack.giveGiftAnim;
        p.dropSprites = pack.dropAnim;
        p.fireblastSprites = pack.fireblastAnim;
        (p.robotHeadOpenRunningSprites, p.robotHeadCloseRunningSprites) = pack.robotHeadRunningAnim;
        (p.robotHeadOpenJumpSprites, p.robotHeadCloseJumpSprites) = pack.robotHeadJumpAnim;
        (p.robotHeadOpenFallSprites, p.robotHeadCloseFallSprites) = pack.robotHeadFallAnim;
        (p.robotHeadOpenRollingSprites, p.robotHeadCloseRollingSprites) = pack.robotHeadRollingAnim;
        (p.robotHeadOpenSlideSprites, p.robotHeadCloseSlideSprites) = pack.robotHeadSlideAnim;
        if (pack.IsCharacterMuscleYolk()) SetupMuscleAnims(p, pack);
        // Comes last, when all the sprite fields hold the new character's pictures.
        p.RefreshCharacter();
    }

    private void SetupMuscleAnims(Player p, CharacterPack pack)
    {
        p.dropkickSprites = pack.dropkickAnim;
        p.punchSprites = pack.punchAnim;
        p.piledriverSprites = pack.piledriverAnim;
        p.transformationBigStartSprites = pack.muscleTransformBigStartAnim;
        p.transformationBigFallingSprites = pack.muscleTransformBigFallingAnim;
        p.transformationBigGroundedSprites = pack.muscleTransformBigGroundedAnim;
        p.transformationSmallHitSprites = pack.muscleTransformSmallHit;
        p.transformationSmallFallingSprites = pack.muscleTransformSmallFalling;
        p.transformationSmallGroundedSprites = pack.muscleTransformSmallGrounded;
        p.smallYolkRunningSprites = pack.smallYolkRunningAnim;
        p.smallYolkSlideSprites = pack.smallYolkSlideAnim;
        p.smallYolkRollingSprites = pack.smallYolkRollingAnim;
        p.smallYolkJumpSprites[0] = pack.smallYolkJumpSprite;
        p.smallYolkFallSprites[0] = pack.smallYolkFallSprite;
        // Joined in the same order as for the big body, so that both sizes share the common
        // frames.
        p.smallYolkDeathSprites = [.. pack.smallYolkDeathAnim, .. defaultDeathFrames];
        p.smallYolkRespawnSprites = [.. defaultRespawnFrames, .. pack.smallYolkRespawnAnim];
        p.smallYolkFinishSprites = [.. pack.smallYolkFinishAnim, .. defaultBeamFrames];
    }
}
