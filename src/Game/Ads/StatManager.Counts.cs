namespace Shopvane;

/// <summary>Keeps what features report. The console's "statistics" shows the latest.</summary>
public sealed partial class StatManager
{
    /// <summary>Stands for a level that a caller leaves open.</summary>
    public const string kUnspecifiedFieldValue = "_";

    private const int Kept = 100;

    private static readonly PerRun<Queue<string>> Latest = new(static () => []);

    public static IReadOnlyCollection<string> Heard => Latest.Value;

    /// <param name="counter">The kind of thing that is counted, such as "hud_clicks". The levels after it narrow it down.</param>
    public static void TrackCount(
        string counter, string kingdom, string phylum = kUnspecifiedFieldValue, string classValue = kUnspecifiedFieldValue,
        string family = kUnspecifiedFieldValue, string genus = kUnspecifiedFieldValue, int val = 1) =>
        Note($"{counter}: {kingdom}/{phylum}/{classValue}/{family}/{genus} +{val}");

    public static void TrackMilestone(string milestone, string value) => Note($"{milestone}: {value}");

    private static void Note(string line)
    {
        Latest.Value.Enqueue(line);
        if (Latest.Value.Count > Kept)
            Latest.Value.Dequeue();
    }
}
