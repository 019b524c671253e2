namespace Shopvane;

/// <summary>Jobs that wait behind the running one, each in a place that the player owns.</summary>
public partial class WorkshopCollect
{
    private const int FirstSlots = 2, _queueSlotPriceFactor = 5;

    private readonly List<CraftingJob> _waitingJobQueue = [];
    private int _waitingQueueSlots = FirstSlots;

    public IReadOnlyList<CraftingJob> WaitingJobQueue => _waitingJobQueue;

    public int WaitingJobCount => _waitingJobQueue.Count;

    public int WaitingQueueSlots => _waitingQueueSlots;

    /// <summary>Of the next place, in gems.</summary>
    public int QueueSlotCost => _waitingQueueSlots * _queueSlotPriceFactor;

    public void PushToWaitingQueue(CraftingJob job)
    {
        _waitingJobQueue.Add(job);
        WQGameManager.RequestSaveUserBlob();
    }

    public CraftingJob? DequeueWaitingJob()
    {
        if (_waitingJobQueue is not [var next, ..])
            return null;
        _waitingJobQueue.RemoveAt(0);
        WQGameManager.RequestSaveUserBlob();
        return next;
    }

    public void BuyQueueSlot(WQButtonCallDelegate button)
    {
        var (price, reason) = (QueueSlotCost, "BuyQueueSlots:" + (Get<WQDataScript>()?.ProtoInstanceName ?? _workshopId));
        GemPurchase.Offer(price, "buyQueueSlot", "", reason, () => this != null && !Lessons.IsFTUEActive() && QueueSlotCost == price, () =>
        {
            _waitingQueueSlots++;
            WQGameManager.RequestSaveUserBlob();
        });
    }
}
