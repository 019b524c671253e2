using Shopvane.Engine;

namespace Shopvane.LocalServices;

/// <summary>Receives the statistics that the game sends, and keeps them to itself.</summary>
public sealed class LocalStatistics
{
    /// <summary>How often each event was reported in this run. One call may report several.</summary>
    public Dictionary<string, int> Heard { get; } = [];

    public void AddTo(LocalServiceCalls calls)
    {
        foreach (var group in (ReadOnlySpan<string>)["track", "installtracker"])
            calls.AddGroup(group, (method, arguments) =>
            {
                Heard[method] = Heard.GetValueOrDefault(method) + ((arguments.GetValueOrDefault("logs") as List<object?>)?.Count ?? 1);
                return true;
            });
        // Complaints and messages to phones have no receiver here: the player finds them in the log.
        foreach (var letter in (ReadOnlySpan<string>)["CSReport.create", "pushnotification.send"])
            calls.Add(letter, (arguments, _) =>
            {
                Heard[letter] = Heard.GetValueOrDefault(letter) + 1;
                Log.Info($"{letter}: {Json.Write(arguments)}");
                return true;
            });
    }
}
