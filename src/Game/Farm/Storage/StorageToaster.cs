namespace Shopvane;

/// <summary>The meter of the barn or the silo.</summary>
public abstract class StorageToaster : CountingToaster
{
    protected abstract FarmStorageType Type { get; }

    public override int GetLimit() => FarmStorageManager.CurrentItemLimit(Type);

    public void Setup(int start, int end) => (startValue, targetValue) = (start, end);

    /// <summary>Shows a new amount. A notice that is still shown counts anew; one that waits will count everything at once.</summary>
    public void UpdateTweenValue(int start, int end)
    {
        var hasChanged = startValue != targetValue;
        Setup(IsWaiting && hasChanged ? startValue : start, end);
        if (IsWaiting)
            return;
        ShowStart();
        Count();
    }

    /// <summary>Shows what the storage holds, if it has no change of its own to count.</summary>
    public override void Start()
    {
        if (startValue == 0 && targetValue == 0)
            startValue = targetValue = FarmStorageManager.GetTotalItemsCount(Type);
        base.Start();
    }
}
