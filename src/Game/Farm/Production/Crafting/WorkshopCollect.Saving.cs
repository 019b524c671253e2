namespace Shopvane;

public partial class WorkshopCollect
{
    private const string WaitingJob = "waitingJob";

    public BlobSaveDictionary GetBlobDataToSave()
    {
        var saved = new BlobSaveDictionary { { "id", _workshopId }, { "level", _level }, { "queueSlots", _waitingQueueSlots } };
        foreach (var (i, (job, end)) in Waiting.Index())
        {
            job.CompletesAtTime = end;
            saved.Add($"{WaitingJob}_{i}", job.Save());
        }
        return saved;
    }

    /// <summary>Puts the waiting jobs back into the queue. If the running one has ended since, they go on from that moment.</summary>
    public void RestoreFromBlobData(OrderedMap membersAndValues)
    {
        if (WQGameManager.VisitMode)
            return;
        _workshopId = QXUtil.GetOrDefault(membersAndValues, "id", "");
        _level = QXUtil.GetOrDefault(membersAndValues, "level", _level);
        _waitingQueueSlots = QXUtil.GetOrDefault(membersAndValues, "queueSlots", FirstSlots);
        _waitingJobQueue.Clear();
        foreach (var key in membersAndValues.Keys)
            if (key.StartsWith(WaitingJob, StringComparison.Ordinal) && QXUtil.GetDictionary(membersAndValues, key) is { } job)
                _waitingJobQueue.Add(CraftingJob.Load(job));
    }
}
