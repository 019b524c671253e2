namespace QX.Vdk;

/// <summary>Combines many small counts of a player into one call.</summary>
internal static class CountFolding
{
    private const string Count = "track.logCount";
    private const int MostCounts = 100;

    private static readonly string[] Shared = ["qid", "clientId", "overrideSnid"];

    /// <summary>
    /// Returns the calls, with the counts of the first player combined. Counts of other players stay single. Each caller gets the answer to the combined call.
    /// </summary>
    public static List<DaduCallV2> Fold(IReadOnlyCollection<DaduCallV2> calls)
    {
        var limit = Math.Max(1, SavedValue.Read(WQVRuntime.Current, "LogMultiCountLimit", MostCounts));
        var (folded, counts, first) = (new List<DaduCallV2>(), new List<DaduCallV2>(), "");
        foreach (var call in calls)
        {
            var player = call.Arguments?.ContainsKey("qid") == true ? string.Join('|', Shared.Select(key => call.Arguments.GetValueOrDefault(key))) : "";
            if (first.Length == 0)
                first = player;
            if (call.MethodName != Count || player.Length == 0 || player != first)
                folded.Add(call);
            else
                counts.Add(call);
            if (counts.Count < limit)
                continue;
            folded.Add(Join([.. counts]));
            counts.Clear();
            first = "";
        }
        return counts.Count > 0 ? [.. folded, Join([.. counts])] : folded;
    }

    private static DaduCallV2 Join(DaduCallV2[] counts)
    {
        var arguments = new OrderedMap(counts[0].Arguments!.Where(static value => Shared.Contains(value.Key)));
        arguments["logs"] = counts.Select(static call => new OrderedMap(call.Arguments!.Where(static value => !Shared.Contains(value.Key)))).ToList();
        return new DaduCallV2("track.logMultiCount", arguments, answer => Array.ForEach(counts, call => call.Answer(answer)));
    }
}
