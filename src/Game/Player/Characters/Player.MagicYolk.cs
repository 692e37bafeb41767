/*
 * Counts fruit toward a gift, takes the payment, and holds the player still while the gift is
 * given. MagicYolkAddFruit fills magicYolkCollectedFruits; at magicYolkFruitsNeeded it pays and
 * calls MagicYolkGiveGift, which halts him and raises magicYolkGivingGift. That flag stays up
 * until MagicYolkFinishedGivingGift ends the halt and empties the count. MagicYolkSpawnGift, which
 * launches the gift itself, belongs between the two.
 */
namespace Plinder;

/// <summary>
/// Whisk, the magic yolk: he turns every twenty fruit into a gift. His animator times the gift and lets him glide.
/// </summary>
public sealed partial class Player
{
    private static readonly Vector2 giveGiftOffset = new(14, 14), giftVelocity = new(0, 100);

    private static readonly Template magicYolkParts
        = new("magicYolkGO", o => o.Add(FruitCountdown.Make(above: 30, prize: "gift.small")));

    public int magicYolkFruitsNeeded = 20;

    public SceneObject? magicYolkGO;
    public int magicYolkCollectedFruits;
    public bool magicYolkGivingGift;
    private Vector2 magicYolkCachedVelocity;

    public void ActivateMagicYolk()
    {
        Scene.Log.Line("Activate Special MagicYolk");
        magicYolkCollectedFruits = 0;
        magicYolkGO = PutOn(magicYolkParts, SpecialCharactersController.SpecialCharacter.HOODIE);
    }

    public void DeactivateMagicYolk()
    {
        // A gift that is paid for still comes.
        if (magicYolkGivingGift && currentPlayerAnimator is PlayerAnimatorMagicYolk animator) animator.FinishGift();
        TakeOff(ref magicYolkGO);
    }

    public bool CanMagicYolkFillFruitBar() => IsCurrentCharacterMagicYolk();
    public bool DoesMagicYolkHasEnoughFruits() => magicYolkCollectedFruits >= magicYolkFruitsNeeded;
    public bool MagicYolkIsFruitCoundownNumberValid(int number)
        => FruitCountdown.IsFruitCoundownNumberValid(number, magicYolkFruitsNeeded);
    public int MagicYolkGetFruitCountNumber() => magicYolkFruitsNeeded - magicYolkCollectedFruits;

    private void MagicYolkAddFruit(int numberFruits)
    {
        if (magicYolkGivingGift) return;    // else each fruit would pay for the same gift again
        magicYolkCollectedFruits += numberFruits;
        if (DoesMagicYolkHasEnoughFruits())
        {
            // Surplus is dropped: 18 collected and 5 more make 23, cut to 20, so the countdown
            // below shows 0 and not -3.
            magicYolkCollectedFruits = magicYolkFruitsNeeded;
            PayFruit(magicYolkFruitsNeeded);
            MagicYolkGiveGift();
        }
        MagicYolkUpdateFruitCountdown();
    }

    private void MagicYolkUpdateFruitCountdown()
        => magicYolkGO?.GetInChildren<FruitCountdown>()!.Show(MagicYolkGetFruitCountNumber(), magicYolkFruitsNeeded);

    private void MagicYolkGiveGift()
    {
        // Read before the halt, because MagicYolkFinishedGivingGift hands this velocity to EndHalt
        // so that he can go on as he was.
        magicYolkCachedVelocity = rb.Velocity;
        Halt(Freeze.All);
        magicYolkGivingGift = true;
        currentPlayerAnimator.ResetAttackAnimations();
    }

    public void MagicYolkSpawnGift() => PowerupGift.Template.Launch(Object.ToWorld(giveGiftOffset), giftVelocity);

    public void MagicYolkFinishedGivingGift()
    {
        EndHalt(magicYolkCachedVelocity);
        magicYolkGivingGift = false;
        // The count stood at its full value during the gift and fruit picked up meanwhile were not
        // added, so the next gift starts from zero.
        magicYolkCollectedFruits = 0;
    }
}
