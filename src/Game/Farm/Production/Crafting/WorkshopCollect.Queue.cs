namespace Shopvane;

/// <summary>Jobs that wait behind the running one, each in a place that the player owns.</summary>
public partial class WorkshopCollect
{
    private const int FirstSlots = 2, _queueSlotPriceFactor = 5;

    private readonly List<CraftingJob> _waitingJobQueue = [];
    private int _waitingQueueSlots = FirstSlots;

    public IReadOnlyList<CraftingJob> WaitingJobQueue => _waitingJobQueue;

    /// <summary>Whether something is being made or waits for its turn, so that the player would get its ingredients back.</summary>
    public bool HoldsIngredients => Unfinished.Any(static job => job.Ingredients.Count > 0);

    /// <summary>The running job and those that wait.</summary>
    private IEnumerable<CraftingJob> Unfinished =>
        CraftingManager.Instance?.GetJobByName(_workshopId) is { } running ? _waitingJobQueue.Prepend(running) : _waitingJobQueue;

    /// <summary>The jobs that wait, each with the Unix second at which it will be done.</summary>
    private IEnumerable<(CraftingJob Job, long End)> Waiting
    {
        get
        {
            var end = Math.Max(WQTime.CurrentUnix(), CraftingManager.Instance?.GetJobFinishSeconds(_workshopId) ?? 0);
            foreach (var job in _waitingJobQueue)
                yield return (job, end += job.DurationInSeconds);
        }
    }

    public int WaitingJobCount => _waitingJobQueue.Count;

    public int WaitingQueueSlots => _waitingQueueSlots;

    /// <summary>Whether another job can be begun here, or wait for its turn.</summary>
    public bool HasRoom => CraftingManager.Instance?.GetJobByName(_workshopId) is null || WaitingJobCount < WaitingQueueSlots;

    /// <summary>How long until there is something to begin or to collect here; null when there is now.</summary>
    public Delay? Delay => HasRoom || CraftingManager.Instance!.PeekFirstCompletedJob(_workshopId) is not null ? null
        : Delay.For("Queue", CraftingManager.Instance.GetJobFinishSeconds(_workshopId) - WQTime.CurrentUnix());

    /// <summary>Whether the player has paid for a level or for places in the queue. They go with the workshop when it is sold.</summary>
    public bool HasGrown => _level > 0 || _waitingQueueSlots > FirstSlots;

    /// <summary>The price of the next place in the queue, in gems.</summary>
    public int QueueSlotCost => _waitingQueueSlots * _queueSlotPriceFactor;

    /// <summary>How long the player has to wait for this many of an item. Null while there is something to begin or to collect for them.</summary>
    public static Delay? DelayOf(string itemId, int amount)
    {
        if (WithReady(itemId) is not null || CraftingManager.Instance is not { } crafting)
            return null;
        var planned = crafting.Jobs.Values.Select(static job => (Job: job, End: job.CompletesAtTime))
            .Concat(Usable.SelectMany(static workshop => workshop.Waiting))
            .Where(plan => plan.Job.RewardName == itemId)
            .ToList();
        if (planned.Count == 0 || planned.Sum(static plan => plan.Job.RewardCount) < amount)
            return ItemManager.Instance?.GetItem(itemId) is { } item ? GetInstanceByIdHashSet([.. item.locations()]).Alive()?.Delay : null;
        return Delay.For("Workshop", planned.Min(static plan => plan.End) - WQTime.CurrentUnix());
    }

    public void PushToWaitingQueue(CraftingJob job)
    {
        _waitingJobQueue.Add(job);
        job.CompletesAtTime = Waiting.Last().End;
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
