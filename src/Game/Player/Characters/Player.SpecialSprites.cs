/*
 * Holds the lists of pictures for special moves, apart from the code that plays them. The lists
 * are public and replaceable, so an animator that has taken one must take it again, through
 * RefreshCharacter, after it is filled anew.
 */
namespace Plinder;

/// <summary>
/// The pictures of moves that only special characters have. <see cref="CharacterManager.SetupAnims"/> fills them.
/// </summary>
public sealed partial class Player
{
    public Look[] grappleSprites = [], glideSprites = [], giveGiftSprites = [], dropSprites = [], fireblastSprites = [];

    /// <summary>
    /// These come in pairs, one list for the open lid and one for the shut lid, for the same move.
    /// </summary>
    public Look[] robotHeadOpenRunningSprites = [], robotHeadCloseRunningSprites = [];
    public Look[] robotHeadOpenJumpSprites = [], robotHeadCloseJumpSprites = [];
    public Look[] robotHeadOpenFallSprites = [], robotHeadCloseFallSprites = [];
    public Look[] robotHeadOpenRollingSprites = [], robotHeadCloseRollingSprites = [];
    public Look[] robotHeadOpenSlideSprites = [], robotHeadCloseSlideSprites = [];

    public Look[] dropkickSprites = [], punchSprites = [], piledriverSprites = [];
    public Look[] transformationBigStartSprites = [], transformationBigFallingSprites = [], transformationBigGroundedSprites = [];
    public Look[] transformationSmallHitSprites = [], transformationSmallFallingSprites = [];
    public Look[] transformationSmallGroundedSprites = [];
    public Look[] smallYolkRunningSprites = [], smallYolkSlideSprites = [], smallYolkRollingSprites = [];
    /// <summary>
    /// These two start with one picture each, while the other lists start empty.
    /// </summary>
    public Look[] smallYolkJumpSprites = [new("hero.jump")], smallYolkFallSprites = [new("hero.fall")];
    public Look[] smallYolkDeathSprites = [], smallYolkRespawnSprites = [], smallYolkFinishSprites = [];
}
