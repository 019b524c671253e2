/*
 * Saves the running and finished jobs in one flat map beside the id counter, and on loading tells
 * them apart by their keys alone.
 */
namespace Shopvane;

public partial class CraftingManager
{
    private const string Counter = "_uniqueId", Completed = "_completed";

    public BlobSaveDictionary GetBlobDataToSave()
    {
        var saved = new BlobSaveDictionary { { Counter, _uniqueId } };
        foreach (var (workshopId, job) in jobs)
            saved.Add(workshopId, job.Save());
        foreach (var (workshopId, done) in completedJobs)
            for (var i = 0; i < done.Count; i++)
                saved.Add($"{workshopId}{Completed}_{i}", done[i].Save());
        return saved;
    }

    public void RestoreFromBlobData(OrderedMap membersAndValues)
    {
        // Without a counter the data is ignored, and the present jobs stay as they are.
        if (QXUtil.GetNullableInt32(membersAndValues, Counter) is not { } counter)
            return;
        _uniqueId = Math.Max(0, counter);
        jobs.Clear();
        foreach (var key in membersAndValues.Keys)
        {
            if (key == Counter || QXUtil.GetDictionary(membersAndValues, key) is not { } saved)
                continue;
            var job = CraftingJob.Load(saved);
            // "Windmill_01,7_completed_0" goes to the finished jobs of "Windmill_01,7". The number
            // at the end isn't read, so finished jobs line up in the order of the map's keys.
            if (key.IndexOf(Completed, StringComparison.Ordinal) is >= 0 and var end)
                AddToCompletedJobs(key[..end], job);
            else
                // The workshop notices if this job ended meanwhile, and goes on from there with those that wait.
                jobs[key] = job;
        }
    }
}
