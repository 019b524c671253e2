using System.Text;

namespace QX.Vdk;

/// <summary>Keeps reports that couldn't be sent in two files that only this player can read: one for those that must not get lost, one for the rest.</summary>
internal static class OfflineCalls
{
    private const int MostKept = 2000;

    private static readonly (string Category, string File)[] Places =
    [
        (QXTrack.VTRACK_SAVE_CATEGORY, "save.txt"),
        (QXTrack.VTRACK_TEMP_SAVE_CATEGORY, "tempsave.txt"),
    ];

    /// <summary>Whether a loss has been reported since the files were last read.</summary>
    private static bool isLossTold;

    /// <summary>
    /// Whether nothing waits in the files. Every statistic looks for that, and no frame may wait for the player's folder, which may be on a slow network.
    /// </summary>
    private static bool areFilesEmpty;

    public static bool Takes(DaduCallV2 call) => call is DADUCallV2_Track track && Array.Exists(Places, place => place.Category == track.Category);

    /// <summary>Adds calls to those that are already waiting. If there are too many of those that may get lost, the oldest are dropped.</summary>
    public static void Save(IReadOnlyCollection<DaduCallV2> calls)
    {
        foreach (var (category, name) in Places)
        {
            var added = calls.OfType<DADUCallV2_Track>().Where(call => call.Category == category).Select(static call => Json.Write(new OrderedMap
            {
                ["name"] = call.MethodName, ["arguments"] = call.Arguments, ["retryCount"] = call.RetryCount, ["category"] = call.Category,
            })).ToList();
            if (added.Count == 0)
                continue;
            areFilesEmpty = false;
            var limit = category == QXTrack.VTRACK_SAVE_CATEGORY ? int.MaxValue : SavedValue.Read(WQVRuntime.Current, "DaduBatchLimitStats", MostKept);
            Try(name, file =>
            {
                string[] lines = [.. File.Exists(file) ? File.ReadLines(file) : [], .. added];
                AtomicFile.Write(file, Encoding.UTF8.GetBytes(string.Join('\n', lines.TakeLast(limit))), onlyForThisUser: true);
                if (lines.Length <= limit || isLossTold)
                    return;
                isLossTold = true;
                QXTrack.LogMilestone("offline_loststats", "1");
            });
        }
    }

    /// <summary>Takes the calls out of the files. A line that can't be read is left out, and a file that can't be read stays.</summary>
    public static List<DaduCallV2> Load()
    {
        var calls = new List<DaduCallV2>();
        if (areFilesEmpty)
            return calls;
        areFilesEmpty = true;
        isLossTold = false;
        foreach (var (_, name) in Places)
            Try(name, file =>
            {
                if (!AtomicFile.Exists(file))
                    return;
                var lines = File.ReadAllLines(file);
                AtomicFile.Delete(file);
                foreach (var line in lines)
                    if (Read(line) is { } call)
                        calls.Add(call);
            });
        return calls;
    }

    private static DADUCallV2_Track? Read(string line)
    {
        if (Json.ReadMap(line) is not { } kept
            || kept.GetValueOrDefault("name") is not string method
            || kept.GetValueOrDefault("arguments") is not OrderedMap arguments)
            return null;
        return new DADUCallV2_Track(method, arguments, SavedValue.Read(kept, "category", ""))
        {
            RetryCount = SavedValue.Read(kept, "retryCount", 0),
        };
    }

    private static void Try(string name, Action<string> work)
    {
        try
        {
            work(Path.Combine(Paths.Data, name));
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            areFilesEmpty = false;
            Log.Warning($"{name} cannot be used: {e.Message}");
        }
    }
}
