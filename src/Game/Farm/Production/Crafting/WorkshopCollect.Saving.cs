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

    /// <summary>All that waited waits again; the first look at the running job goes on from where that one ended.</summary>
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
