namespace Plinder;

/// <summary>The snake's tail. Nothing follows it, so it slips under the block ahead and leaves its cell free.</summary>
public sealed class TotemSnakePartEnd : TotemSnakePart
{
    protected override string AnimStr(TotemSnakePartData.Type next) => playStr;

    protected override void DescribeTurns()
    {
        picture.Order = sortingOrder - 1;
        AddTurn(playStr, ShowTurn);
    }

    protected override void ShowAtRest() => ShowTurn(0);
    protected override void ShowTurn(float share)
        => picture.Object.LocalPosition = new(0, MathF.Round(Ease.InOutSine(share) * CableTile.TILE_SIZE));

    public override void MidAnim() => DisableMainCollider();
    public override void EndAnim() => EnableMainCollider();
}
