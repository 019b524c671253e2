using Shopvane.Engine;

namespace Shopvane.LocalServices;

/// <summary>Hears what the game tells of its players, and keeps it to itself.</summary>
public sealed class LocalStatistics
{
    /// <summary>How often each event was told in this run. Many counts may come as one.</summary>
    public Dictionary<string, int> Heard { get; } = [];

    public void AddTo(LocalServiceCalls calls)
    {
        foreach (var group in (ReadOnlySpan<string>)["track", "installtracker"])
            calls.AddGroup(group, (method, arguments) =>
            {
                Heard[method] = Heard.GetValueOrDefault(method) + ((arguments.GetValueOrDefault("logs") as List<object?>)?.Count ?? 1);
                return true;
            });
        // Complaints, and what is told to somebody's phone: there is nobody but the player, who finds them in the log.
        foreach (var letter in (ReadOnlySpan<string>)["CSReport.create", "pushnotification.send"])
            calls.Add(letter, (arguments, _) =>
            {
                Heard[letter] = Heard.GetValueOrDefault(letter) + 1;
                Log.Info($"{letter}: {Json.Write(arguments)}");
                return true;
            });
    }
}
