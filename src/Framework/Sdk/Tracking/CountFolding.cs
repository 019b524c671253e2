namespace QX.Vdk;

/// <summary>Many small counts of one player travel as one call.</summary>
internal static class CountFolding
{
    private const string Count = "track.logCount";
    private const int MostCounts = 100;

    private static readonly string[] Shared = ["qid", "clientId", "overrideSnid"];

    /// <summary>The calls with the counts folded at their end. Whoever counted hears the answer to the whole.</summary>
    public static List<DaduCallV2> Fold(IReadOnlyCollection<DaduCallV2> calls)
    {
        var limit = Math.Max(1, SavedValue.Read(WQVRuntime.Current, "LogMultiCountLimit", MostCounts));
        var counts = calls
            .Where(static call => call.MethodName == Count)
            .ToLookup(static call => string.Join('|', Shared.Select(key => call.Arguments!.GetValueOrDefault(key))));
        return [.. calls.Where(static call => call.MethodName != Count), .. counts.SelectMany(player => player.Chunk(limit)).Select(Join)];
    }

    private static DaduCallV2 Join(DaduCallV2[] counts)
    {
        if (counts.Length == 1)
            return counts[0];
        var arguments = new OrderedMap(counts[0].Arguments!.Where(static value => Shared.Contains(value.Key)));
        arguments["logs"] = counts.Select(static call => new OrderedMap(call.Arguments!.Where(static value => !Shared.Contains(value.Key)))).ToList();
        return new DaduCallV2("track.logMultiCount", arguments, answer => Array.ForEach(counts, call => call.Answer(answer)));
    }
}
