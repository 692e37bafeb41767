namespace Plinder;

/// <summary>Gear that the player wears until he dies. With three lives it hides then, and comes back with one less.</summary>
public abstract class WornPowerUp(Vector2 offset) : PlayerGear(offset, mirrors: true), IDefiesDeath
{
    public required PowerUpHeartsController heartsController;
    public bool deathDefying;
    public int deathDefyingLives = 1;
    private bool dying;

    /// <summary>The player dies.</summary>
    protected abstract void Hide();
    /// <summary>The player is back, and the gear has lives left.</summary>
    protected abstract void Show();
    /// <summary>Takes its kinds off the player's list.</summary>
    protected abstract void EndPower();

    /// <summary>Goes for good. The player's list is not its business here.</summary>
    public virtual void TakeOff()
    {
        Pet.deathEffect.Copy(null, Position);
        DestroyEffect();
    }

    public void DestroyEffect() => Object.Destroy();

    public void SetDeathDefying()
    {
        deathDefying = true;
        deathDefyingLives = IDefiesDeath.Lives;
        heartsController.ShowLives(deathDefyingLives);
    }

    protected override void FrameStep()
    {
        if (player.dying && !dying)
        {
            dying = true;
            heartsController.ShowSkin(0);
            Hide();
        }
        else if (dying && player.IsAlive())
        {
            dying = false;
            ShowHearts();
        }
    }

    public void ShowHearts()
    {
        if (!deathDefying)
        {
            EndPower();
            DestroyEffect();        // he has been without it since he died
            return;
        }
        heartsController.ShowSkin(deathDefyingLives);
        heartsController.ShowLoss(deathDefyingLives, RemoveLife);
        Show();
    }

    public void RemoveLife()
    {
        deathDefyingLives--;
        if (!dying) heartsController.ShowSkin(deathDefyingLives);
        if (deathDefyingLives != 0) return;
        EndPower();
        TakeOff();
    }
}
