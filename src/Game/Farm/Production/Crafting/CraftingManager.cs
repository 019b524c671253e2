namespace Shopvane;

/// <summary>
/// All that the workshops make: the running job of each, and what is done and waits for the player. Jobs that wait for their turn lie
/// in the queue of their <see cref="WorkshopCollect"/>, which also notices when a job is over.
/// </summary>
public partial class CraftingManager : Component, IUserBlobCallbacks2
{
    private const string StatsToken = "crafting";

    private readonly Dictionary<string, CraftingJob> jobs = [];
    private readonly Dictionary<string, List<CraftingJob>> completedJobs = [];
    private int _uniqueId;

    public delegate void CraftingFastFinishHandler(
        int amount, string currency, string craftingStatsToken, string buildingId, string craftedItem, int secondsRemaining);

    public delegate void CraftRequirementsBuyoutHandler(
        int amount, string currency, string craftingStatsToken, string buildingId, string craftedItem,
        List<string> purchasedResourceIds, List<int> purchasedResourceQuantities);

    /// <summary>Raised for statistics when a job was finished for gems.</summary>
    public static event CraftingFastFinishHandler? OnCraftingFastFinish;

    /// <summary>Raised for statistics when the player bought what a job lacked.</summary>
    public static event CraftRequirementsBuyoutHandler? OnCraftRequirementsBuyout;

    public static CraftingManager? Instance { get; private set; }

    /// <summary>The running job of each workshop.</summary>
    public IReadOnlyDictionary<string, CraftingJob> Jobs => jobs;

    public override void Attached()
    {
        if (GetType() == typeof(CraftingManager))
            Instance = this;
    }

    /// <summary>The id of the kind, such as "Windmill_01" for "Windmill_01,7".</summary>
    public static string GetBaseId(string s) => s.Split(',')[0];

    /// <summary>Makes a name for one of many things of a kind. No name is given twice.</summary>
    public string GetUniqueId(string s)
    {
        var id = $"{s},{_uniqueId}";
        _uniqueId = _uniqueId == int.MaxValue ? 0 : _uniqueId + 1;
        return id;
    }

    public CraftingJob? GetJobByName(string name) => jobs.GetValueOrDefault(name);

    public List<CraftingJob>? GetCompletedJobsById(string workshopId) => completedJobs.GetValueOrDefault(workshopId);

    public CraftingJob? PeekFirstCompletedJob(string workshopId) => completedJobs.GetValueOrDefault(workshopId)?.FirstOrDefault();

    public CraftingJob? PeekLastCompletedJob(string workshopId) => completedJobs.GetValueOrDefault(workshopId)?.LastOrDefault();

    public CraftingState GetState(string jobId)
    {
        if (!jobs.TryGetValue(jobId, out var job))
            return completedJobs.ContainsKey(jobId) ? CraftingState.Done : CraftingState.Idle;
        // A job can only have more time left than it takes if the clock was set back.
        if (job.RemainingTimeInSeconds > job.DurationInSeconds)
            job.CompletesAtTime = WQTime.EndOfWait(job.CompletesAtTime, job.DurationInSeconds);
        return job.State;
    }

    public int GetJobDurationSeconds(string jobId) => jobs.GetValueOrDefault(jobId)?.DurationInSeconds ?? 0;

    public long GetJobFinishSeconds(string jobId) => jobs.GetValueOrDefault(jobId)?.CompletesAtTime ?? 0;

    public string? GetJobReward(string jobId) => jobs.GetValueOrDefault(jobId)?.RewardName is { Length: > 0 } reward ? reward : null;

    public int GetJobRewardCount(string jobId) => jobs.GetValueOrDefault(jobId)?.RewardCount ?? 1;

    /// <summary>Takes what the job needs, buying what is missing, and begins the job or queues it behind the running one.</summary>
    /// <returns>False when it cannot be paid; nothing is taken then.</returns>
    public bool StartWork(
        string jobName, IEnumerable<KeyValuePair<string, int>>? recipe, int durationSeconds,
        string rewardName, int rewardCount, int cost, string? extraData = null)
    {
        var isBusy = jobs.ContainsKey(jobName);
        var workshop = WorkshopCollect.GetInstanceById(jobName);
        if (InventoryHelper.Currency is not { } purse || isBusy && workshop == null)
            return false;
        var price = 0;
        var bought = new Dictionary<string, int>();
        if (!InventoryHelper.DeductRequirements(recipe, purse, ref price, bought, "CraftStart:" + jobName))
            return false;
        var job = new CraftingJob(rewardName, rewardCount, WQTime.CurrentUnix() + durationSeconds, durationSeconds, cost, extraData);
        foreach (var (ingredient, amount) in recipe ?? [])
            job.Ingredients[ingredient] = amount;
        if (isBusy)
        {
            workshop!.PushToWaitingQueue(job);
            return true;
        }
        StatManager.TrackCount("game_actions", WQEvent.GetEventStatsToken(StatsToken, WQEventManager.Instance?.GetFirstEvent()), jobName, rewardName);
        if (price > 0)
            RaiseCraftRequirementsBuyout(price, InventoryHelper.HardCurrency, StatsToken, jobName, rewardName, [.. bought.Keys], [.. bought.Values]);
        Begin(jobName, job);
        WQGameManager.RequestSaveUserBlob();
        return true;
    }

    /// <summary>Gives the player what the workshop finished first.</summary>
    /// <param name="workshopId">The workshop's own id.</param>
    /// <param name="dooberSpawnPos">Where the pickups leap out, in the interface's world.</param>
    /// <returns>Null when nothing is done, or when it does not fit into the storage: then it stays.</returns>
    public CraftingJob? Finish(string workshopId, Vector3 dooberSpawnPos)
    {
        // The time isn't looked at again: what is done stays done after the clock was set back.
        if (PeekFirstCompletedJob(workshopId) is not { } job || !job.CanDooberReward(showDialogsOnFailure: true))
            return null;
        // This comes before the reward, so that no error on the way can give it twice.
        PopFirstCompletedJob(workshopId);
        job.DooberReward(dooberSpawnPos, "CraftFinish:" + workshopId);
        InventoryHelper.AddProgress(1);
        return job;
    }

    /// <summary>Ends the running job at once. The caller has charged for that.</summary>
    public bool PerformFastFinish(string workshopId, Vector3 dooberSpawnPos, int crownCost)
    {
        if (!jobs.TryGetValue(workshopId, out var job))
            return false;
        RaiseCraftingFastFinish(crownCost, InventoryHelper.HardCurrency, StatsToken, workshopId, job.RewardName, (int)job.RemainingTimeInSeconds);
        job.CompletesAtTime = WQTime.CurrentUnix();
        OnJobCompleted(workshopId);
        // What does not fit into the storage waits like anything else that is done.
        if (!job.CanDooberReward(showDialogsOnFailure: true))
            return true;
        PopLastCompletedJob(workshopId);
        job.DooberReward(dooberSpawnPos, "CraftFinish:" + workshopId);
        return true;
    }

    /// <summary>Called when the workshop is sold: what is done goes to the player, even into a full storage, and so do the ingredients of what isn't.</summary>
    public void CloseDown(string workshopId, IEnumerable<CraftingJob> unfinished, Vector3 dooberSpawnPos)
    {
        jobs.Remove(workshopId);
        foreach (var (ingredient, amount) in unfinished.SelectMany(static job => job.Ingredients))
            InventoryHelper.Currency?.Add(ingredient, amount, "CraftStop:" + workshopId);
        while (PopFirstCompletedJob(workshopId) is { } job)
        {
            job.dooberBatch.OverflowMode = VaultOverflowMode.Ignore;
            job.DooberReward(dooberSpawnPos, "CraftFinish:" + workshopId);
        }
    }

    /// <summary>
    /// Ends the running job, and begins the next one at the moment when that was over. This may be noticed late, as after a break of the game.
    /// </summary>
    public void OnJobCompleted(string workshopId)
    {
        var end = WQTime.CurrentUnix();
        if (jobs.Remove(workshopId, out var job))
        {
            end = Math.Min(end, job.CompletesAtTime);
            AddToCompletedJobs(workshopId, job);
        }
        StartNextWaitingJob(workshopId, end);
    }

    public void AddToCompletedJobs(string workshopId, CraftingJob job)
    {
        if (!completedJobs.TryGetValue(workshopId, out var done))
            completedJobs[workshopId] = done = [];
        done.Add(job);
        WQGameManager.RequestSaveUserBlob();
    }

    public CraftingJob? PopFirstCompletedJob(string workshopId) => Pop(workshopId, 0);

    public CraftingJob? PopLastCompletedJob(string workshopId) => Pop(workshopId, ^1);

    /// <param name="workshopId">The workshop's own id.</param>
    /// <param name="now">When the job begins, in Unix seconds.</param>
    public void StartNextWaitingJob(string workshopId, long now)
    {
        if (WorkshopCollect.GetInstanceById(workshopId) is not { } workshop || workshop.DequeueWaitingJob() is not { } job)
            return;
        job.CompletesAtTime = now + job.DurationInSeconds;
        Begin(workshopId, job);
    }

    private static void RaiseCraftingFastFinish(int amount, string currency, string token, string buildingId, string craftedItem, int secondsRemaining) =>
        OnCraftingFastFinish?.Invoke(amount, currency, token, buildingId, craftedItem, secondsRemaining);

    private static void RaiseCraftRequirementsBuyout(
        int amount, string currency, string token, string buildingId, string craftedItem, List<string> boughtIds, List<int> boughtAmounts) =>
        OnCraftRequirementsBuyout?.Invoke(amount, currency, token, buildingId, craftedItem, boughtIds, boughtAmounts);

    private void Begin(string workshopId, CraftingJob job)
    {
        jobs[workshopId] = job;
        InventoryHelper.AddProgress(1);
        WQGameNotifications.RaiseCraftingJobStarted(workshopId, job);
    }

    private CraftingJob? Pop(string workshopId, Index place)
    {
        if (!completedJobs.TryGetValue(workshopId, out var done))
            return null;
        var job = done[place];
        done.Remove(job);
        if (done.Count == 0)
            completedJobs.Remove(workshopId);
        WQGameManager.RequestSaveUserBlob();
        WQEngineNotifications.RaiseDeed(DeedKind.WorkshopJob, job.RewardCount);
        WQGameNotifications.RaiseCraftingJobDone(workshopId, job);
        return job;
    }
}
