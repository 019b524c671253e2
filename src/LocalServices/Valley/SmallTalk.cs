using Shopvane.Engine;

namespace Shopvane.LocalServices;

/// <summary>What neighbours say to each other: "config/valley/world-chat.json". No line is repeated before all others that fit have been said.</summary>
public sealed class SmallTalk
{
    /// <summary>For lines about a red packet that the player has handed out.</summary>
    internal const string PlayersPacket = "player-packet";

    private const int Evening = 17, Night = 22, Dawn = 5;

    private static readonly string[] Hours =
    [
        "dawn", "dawn",
        "morning", "morning", "morning", "morning",
        "noon", "noon", "noon",
        "afternoon", "afternoon", "afternoon", "afternoon",
        "evening", "evening", "evening", "evening",
    ];

    private static readonly PerRun<Square> Lines = new(static () => Valley.Read<Square>("valley/world-chat.json"));

    private readonly HashSet<Line> said = [];

    /// <summary>Seconds until the next line. The pauses are longer at night.</summary>
    public static double Pause => Between(Clock.LocalNow.Hour is >= Night or < Dawn ? Valley.Rules.Chat.AtNightSeconds : Valley.Rules.Chat.LineEverySeconds);

    public static double AnswerPause => Between(Valley.Rules.Chat.AnswerAfterSeconds);

    private static WQEvent? Event => WQEventManager.Instance?.GetFirstEvent() is { } running && running.IsActive() ? running : null;

    /// <summary>Picks a line and its answers, each with the seconds to wait before it is said.</summary>
    /// <param name="there">The neighbours who may speak.</param>
    /// <param name="news">Something that the player has done, such as "player-level"; null for a line that fits the date and the hour.</param>
    public List<(Neighbour Speaker, string Words, double Wait)> Next(Neighbour[] there, string? news = null)
    {
        var fitting = Lines.Value.Lines
            .Where(line => news is null ? Fits(line.When, Clock.LocalNow) : line.When == news)
            .Where(line => there.Any(one => one.Talk == line.Talk))
            .ToArray();
        if (fitting.Length == 0)
            return [];
        if (fitting.All(said.Contains))
            said.ExceptWith(fitting);
        var line = Rng.Shared.GetItems(fitting.Where(line => !said.Contains(line)).ToArray(), 1)[0];
        said.Add(line);
        var speaker = Choose(there, line.Talk)!;
        List<(Neighbour, string, double)> all = [(speaker, speaker.Say(line.Said), 0.0)];
        var wait = 0.0;
        foreach (var answer in line.Answers ?? [])
            if (Choose([.. there.Where(one => one != speaker)], answer.Talk) is { } other)
                all.Add((other, other.Say(answer.Said), wait += AnswerPause));
        return all;
    }

    internal static double Between(int[] seconds) => double.Lerp(seconds[0], seconds[1], Rng.Shared.NextDouble());

    private static Neighbour? Choose(Neighbour[] there, string talk) =>
        there.Where(one => one.Talk == talk).ToArray() is { Length: > 0 } alike ? Rng.Shared.GetItems(alike, 1)[0] : null;

    private static bool Fits(string when, DateTime now) => when switch
    {
        "any" => true,
        "spring" => now.Month is >= 3 and <= 5,
        "summer" => now.Month is >= 6 and <= 8,
        "autumn" => now.Month is >= 9 and <= 11,
        "winter" => now.Month is 12 or <= 2,
        "monday" => now.DayOfWeek == DayOfWeek.Monday,
        "friday" => now.DayOfWeek == DayOfWeek.Friday,
        "weekend" => now.DayOfWeek is DayOfWeek.Saturday or DayOfWeek.Sunday,
        "midwinter" => now is { Month: 12, Day: >= 21 and <= 26 },
        "valentine" => now is { Month: 2, Day: 14 },
        "halloween" => now is { Month: 10, Day: 31 },
        "fools-day" => now is { Month: 4, Day: 1 },
        "sunday-evening" => now is { DayOfWeek: DayOfWeek.Sunday, Hour: >= Evening and < Night },
        "event" => Event is not null,
        "boat-race" => Event?.id == "Regatta",
        "merchant-event" => Event is OfferEvent,
        "event-last-day" => Event is { } ending && ending.endTime - WQTime.CurrentUnix() is >= 0 and <= WQTime.DAY,
        _ => when == (now.Hour is >= Night or < Dawn ? "night" : Hours[now.Hour - Dawn]) || when == ValleyPost.Feast(now),
    };

    private sealed record Square(Line[] Lines);

    private sealed record Line(string When, string Talk, string Text, string TextZh, Reply[]? Answers = null)
    {
        public string Said => Valley.InPlayersLanguage(Text, TextZh);
    }

    private sealed record Reply(string Talk, string Text, string TextZh)
    {
        public string Said => Valley.InPlayersLanguage(Text, TextZh);
    }
}
