using Type = Plinder.TotemSnakePartData.Type;

namespace Plinder;

/// <summary>
/// The snake's head, and its double one cell ahead. The double is unseen until the head turns into the block behind it; then
/// it slides out of the head's cell into its own and becomes solid.
/// </summary>
public sealed class TotemSnakePartHead : TotemSnakePart
{
    /// <summary>The head's double. The double itself has none.</summary>
    public TotemSnakePartHead? visualHeadPart;
    private TotemSnakePartHead? head;

    private bool IsDouble => partType == Type.HEAD_VISUAL;

    protected override void Created() => bc2d.On = !IsDouble;

    // ---- pictures

    protected override void DescribeTurns()
    {
        picture.Order = sortingOrder + 1;
        if (IsDouble) AddTurn(playStr, ShowSlide);
        else base.DescribeTurns();
    }

    protected override void ShowAtRest()
    {
        base.ShowAtRest();
        picture.Visible = !IsDouble;
    }

    protected override void ShowTurn(float share) => base.ShowTurn(MathF.Max(share, 0.5f));

    private void ShowSlide(float share)
    {
        picture.Visible = true;
        picture.Frame = share is > 0.1f and < 0.8f ? 1 : 0;     // mouth open
        // Where an open track begins anew, there is no way to slide along.
        bool near = Vector2.Distance(head!.Position, Position) <= CableTile.TILE_SIZE;
        picture.Position = near ? Vector2.Round(Vector2.Lerp(head.Position, Position, Ease.OutCubic(share))) : Position;
        picture.Object.Angle = share < 0.8f ? head.Object.Angle : Object.Angle;
    }

    // ---- all that the head does, its double does too

    public override void InitParent(TotemSnake snake)
    {
        base.InitParent(snake);
        visualHeadPart?.head = this;
        visualHeadPart?.InitParent(snake);
    }

    public override void SetPathIndex(int index, int startPathIndex)
    {
        base.SetPathIndex(index, startPathIndex);
        visualHeadPart?.StepOnto(snakeParent.GetNextPathIndex(startPathIndex));
    }

    public override void MoveNext(Type next)
    {
        base.MoveNext(next);
        visualHeadPart?.MoveNext(next);
    }

    public override void PlayAnim(Type next)
    {
        if (IsDouble) PlayAnimExtra(next);
        else base.PlayAnim(next);
    }

    public override void StopAnim()
    {
        if (IsDouble) StopAnimExtra();
        else base.StopAnim();
    }

    /// <summary>The double has one slide, whatever follows the head.</summary>
    public void PlayAnimExtra(Type next) => PlayAnim(next, playStr);

    public void StopAnimExtra()
    {
        EndAnim();
        anim.Set(playStr, false);
    }

    public override void MidAnim()
    {
        if (IsDouble) EnableMainCollider();
        else base.MidAnim();
    }

    public override void EndAnim()
    {
        if (IsDouble) DisableMainCollider();
        else base.EndAnim();
    }
}
