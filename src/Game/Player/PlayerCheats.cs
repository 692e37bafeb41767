/*
 * Turns key presses into calls on the player, for trying out powers and travel. EditorCheats runs
 * through three groups in turn, and each asks the scene's keys and acts at once. Nothing is
 * remembered between frames, and the key names are fields that can be set anew, but for the one of
 * the random power.
 */
namespace Plinder;

/// <summary>
/// Keys for whoever works on the game. No step of the game asks them: call <see cref="EditorCheats"/> once a frame.
/// </summary>
public sealed class PlayerCheats : Component
{
    private const string randomPowerUpKeyCode = "Y";

    public required Player playerReference;
    public string temporaryKeyCode = "K", invincibleKeyCode = "I", shieldKeyCode = "O", goldShieldKeyCode = "G";
    public string petEnemyKeyCode = "P", petTornadoKeyCode = "T", ironSuitKeyCode = "R", magnetKeyCode = "M", noneKeyCode = "N";
    public string nextTrophyKeyCode = "Up", finishKeyCode = "F";

    public void EditorCheats()
    {
        PowerUps();
        LevelFastTravel();
        Temporary();
    }

    private void PowerUps()
    {
        // These two are held back while such a protection is already there; the others are passed
        // on at each press.
        if (!playerReference.IsInvincible()) Give(invincibleKeyCode, Player.Power.invincible);
        if (!playerReference.IsShieldActive()) Give(shieldKeyCode, Player.Power.shield);
        Give(goldShieldKeyCode, Player.Power.super_shield);
        Give(petEnemyKeyCode, Player.Power.pet_enemy);
        Give(petTornadoKeyCode, Player.Power.pet_ice);
        Give(ironSuitKeyCode, Player.Power.ironsuit);
        Give(magnetKeyCode, Player.Power.magnet);
        // Asked after the powers above, so if both keys come in one frame the new power is taken
        // away again.
        if (Scene.Keys.Pressed(noneKeyCode)) playerReference.RemoveAllPowerups(playerDied: false);
        // This one goes into the slot, not straight to him, and does nothing without a slot.
        if (Scene.Keys.Pressed(randomPowerUpKeyCode)) EmptySlot.instance?.addPowerUp(EmptySlot.GetRandomPowerUp(), 0);
    }

    private void Give(string key, Player.Power power)
    {
        if (Scene.Keys.Pressed(key)) playerReference.triggerPowerUp(power);
    }

    private void LevelFastTravel()
    {
        if (Scene.Keys.Pressed(nextTrophyKeyCode)) playerReference.FastTravelToNextTrophyChunk();
        if (Scene.Keys.Pressed(finishKeyCode)) playerReference.FastTravelToFinalTrophyChunk();
    }

    private void Temporary()
    {
        if (Scene.Keys.Pressed(temporaryKeyCode)) playerReference.FireBouncingShot();
    }
}
