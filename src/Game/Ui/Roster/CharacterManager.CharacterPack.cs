using static Plinder.SpecialCharactersController;

namespace Plinder;

public sealed partial class CharacterManager
{
    /// <summary>
    /// One who can be played: his rules and his pictures. The sheets name these after him, as in "nori.run"; the list of a move
    /// that he does not have is empty. Each list is made when it is asked for, and belongs to whoever asked.
    /// </summary>
    public sealed class CharacterPack(CastMember member)
    {
        private const int lick = 1, superYolk = 56, robotYolk = 57, muscleYolk = 58;

        /// <summary>The robot's lid during one of his moves.</summary>
        public sealed record RobotHeadAnim(Look[] openAnim, Look[] closeAnim);

        public string characterName => member.Name;
        public int characterID => member.Index;
        public bool startsUnlocked => characterID == 0;

        public SpecialCharacter specialCharacter => characterID switch
        {
            lick => SpecialCharacter.LICK,
            superYolk => SpecialCharacter.SUPER_YOLK,
            robotYolk => SpecialCharacter.ROBOT_YOLK,
            muscleYolk => SpecialCharacter.MUSCLE_YOLK,
            HOODIE_CHARACTER_ID => SpecialCharacter.HOODIE,
            MAUL_CHARACTER_ID => SpecialCharacter.MAUL,
            _ => SpecialCharacter.NONE,
        };

        /// <summary>Everybody has him from the first start, and no present holds him.</summary>
        public bool isSpecialCharacter => specialCharacter != SpecialCharacter.NONE;
        /// <summary>What his window says of him: how he plays, or who he is.</summary>
        public string Words => Texts.Get(
            isSpecialCharacter ? "special." + specialCharacter.ToString().ToLowerInvariant() : "friend." + member.Prefix);

        /// <summary>A guest at the breakfast table: his name is written in white.</summary>
        public bool isGetAppCharacter => IsCharacterLick();

        public bool IsCharacterSuperYolk() => specialCharacter == SpecialCharacter.SUPER_YOLK;
        public bool IsCharacterRobotYolk() => specialCharacter == SpecialCharacter.ROBOT_YOLK;
        public bool IsCharacterMuscleYolk() => specialCharacter == SpecialCharacter.MUSCLE_YOLK;
        public bool IsCharacterLick() => characterID == lick;
        public bool IsCharacterMagicYolk() => characterID == HOODIE_CHARACTER_ID;
        public bool IsCharacterNewHelmet() => characterID == MAUL_CHARACTER_ID;

        // ---- in the menus

        public Look portrait => new(member.Portrait);
        public Look head => new(member.Head);

        /// <summary>A picture for menus, for characters whose running frames lack a part that is drawn apart.</summary>
        public Look specificCharSelectedSprite { get; } = new(member.Prefix + ".button");
        public bool haveSpecificCharSelectedSprite => SpriteSheets.Shared.Find(specificCharSelectedSprite.Sprite) != null;
        /// <summary>How he runs where he is a picture only.</summary>
        public Look[] PicturedRun => haveSpecificCharSelectedSprite ? [specificCharSelectedSprite] : runningAnim;

        // ---- what everybody does

        public Look jumpSprite => new(member.Jump);
        public Look fallSprite => new(member.Fall);
        public Look[] runningAnim => Look.All(member.Run);
        public Look[] rollingAnim => Look.All(member.Roll);
        public Look[] slideAnim => Look.All(member.Slide);
        public Look[] deathAnim => Look.All(member.Dead);
        public Look[] respawnAnim => Look.All(member.Back);
        public Look[] finishAnim => Look.All(member.Up);

        // ---- what only special characters do

        public Look[] dropAnim => Move("drop");
        public Look[] grappleAnim => Move("grapple");
        public Look[] glideAnim => Move("glide");
        public Look[] giveGiftAnim => Move("gift");
        public Look[] fireblastAnim => Move("fireblast");

        public RobotHeadAnim robotHeadRunningAnim => Head("run");
        public RobotHeadAnim robotHeadJumpAnim => Head("jump");
        public RobotHeadAnim robotHeadFallAnim => Head("fall");
        public RobotHeadAnim robotHeadRollingAnim => Head("roll");
        public RobotHeadAnim robotHeadSlideAnim => Head("slide");

        public Look[] dropkickAnim => Move("dropkick");
        public Look[] punchAnim => Move("punch");
        public Look[] piledriverAnim => Move("piledriver");
        public Look[] muscleTransformBigStartAnim => Move("grow.start");
        public Look[] muscleTransformBigFallingAnim => [fallSprite];
        public Look[] muscleTransformBigGroundedAnim => runningAnim[..1];
        public Look[] muscleTransformSmallHit => Move("shrink.hit");
        public Look[] muscleTransformSmallFalling => Move("shrink.fall");
        public Look[] muscleTransformSmallGrounded => Move("shrink.land");

        public Look smallYolkJumpSprite => new(member.Prefix + ".small.jump");
        public Look smallYolkFallSprite => new(member.Prefix + ".small.fall");
        public Look[] smallYolkRunningAnim => Move("small.run");
        public Look[] smallYolkRollingAnim => Move("small.roll");
        public Look[] smallYolkSlideAnim => Move("small.slide");
        public Look[] smallYolkDeathAnim => Move("small.dead");
        public Look[] smallYolkRespawnAnim => Move("small.back");
        public Look[] smallYolkFinishAnim => Move("small.up");

        private RobotHeadAnim Head(string move) => new(Move($"open.{move}"), Move(move));

        private Look[] Move(string move)
        {
            var sprite = $"{member.Prefix}.{move}";
            return SpriteSheets.Shared.Find(sprite) == null ? [] : Look.All(sprite);
        }
    }
}
