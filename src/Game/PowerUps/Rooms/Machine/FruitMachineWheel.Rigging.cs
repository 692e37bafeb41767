namespace Plinder;

/// <summary>Ways to set a reel by hand. A pull uses none of them.</summary>
public sealed partial class FruitMachineWheel
{
    private const float snapPause = 0.5f, snapTime = 0.8f;

    /// <summary>Where on the strip the result lies.</summary>
    public int forcedTargetIndex = -1;
    private readonly HashSet<int> changedIndexes = [];

    public void clearWheel()
    {
        foreach (var item in _wheelItems) item.Object.Destroy();
        _wheelItems.Clear();
        changedIndexes.Clear();
    }

    public void randomise() => setWheelToIndex(Chance.Range(0, Count));
    public void snapToItem(int index)
        => Slide(-_spacer * index, snapTime).Delay(snapPause).Then(() => spin(_index, _maxSpinTime));
    public void resetTimeLeft(bool lastPause) => _timer = lastPause ? 2 * _maxSpinTime : _maxSpinTime;
    public void setTheWinIndex() => forcedTargetIndex = _wheelItems.FindIndex(item => item.itemType == resultType);

    public void stopAllowingItemsToChange() => ForceAround(_stoppedIndex);
    public void stopAllowingTargetIndex() => ForceAround(forcedTargetIndex);

    public void resetForcedItems()
    {
        Scene.Log.Line("reset forced items");
        foreach (int index in changedIndexes) _wheelItems[index].reset();
        changedIndexes.Clear();
    }

    /// <summary>Paints what the machine wants over a symbol and its two neighbours.</summary>
    private void ForceAround(int index)
    {
        if (index < 0 || !_fm.forceWin && !_fm.teaseWin) return;
        for (int position = index - 1; position <= index + 1; position++)
            if (changedIndexes.Add(Wrap(position))) _wheelItems[Wrap(position)].forceNewSelection(_fm.forceWinType);
    }
}
