using QXGame;
using QXNet;
using Shopvane.Engine;

namespace Shopvane.LocalServices;

/// <summary>
/// Six pools of tickets. Neighbours buy some every hour, the player as many as they like; when a pool is full, one of its tickets wins. Tickets and
/// winners are kept in the saved game, as are the gems that paid for them, and are written down before anybody hears of them.
/// </summary>
public sealed class LocalRaffle
{
    private const int DrawSeconds = 10, MostRecords = 60;
    private const string Book = "RaffleBook";

    private static readonly PerRun<Rules> rules = new(static () => Valley.Read<Rules>("raffle.json"));

    private readonly LocalGameLogic logic;

    public LocalRaffle(LocalGameLogic logic)
    {
        this.logic = logic;
        Add(NetProtocols.C_UI_BAO_INFO, static _ => 0, _ => [.. rules.Value.Pools.Select(Describe)]);
        Add(NetProtocols.C_UI_BAO_CLICK, static request => request.ReadInt32(), Join);
        Add(NetProtocols.C_UI_BAO_RECORD, static _ => 0, _ => [.. Tickets.Cast<OrderedMap>().Select(Describe)]);
        Add(NetProtocols.C_UI_BAO_AWARD, static request => request.ReadString16(), Collect);
    }

    /// <summary>The book in the saved game, read anew for each request.</summary>
    private OrderedMap Known { get; set; } = [];

    private List<object?> Tickets
    {
        get
        {
            if (Known.GetValueOrDefault("tickets") is not List<object?> tickets)
                Known["tickets"] = tickets = [];
            return tickets;
        }
    }

    /// <summary>Draws the winning ticket. Each has the same chance.</summary>
    /// <returns>The number of the player's ticket that wins; null for a neighbour's.</returns>
    public static int? Winner(int own, int all) => Rng.Shared.Next(all) is var drawn && drawn < own ? drawn : null;

    private void Add<T>(uint operation, Func<DataStream, T> read, Func<T, Action<DataStream>[]?> answer) => logic.AddBetweenFrames(operation, read, value =>
    {
        // Older versions kept the book in a file of its own.
        Known = Json.ReadMap(Prefs.GetString(Book)) ?? new ServiceMemory("raffle").Content;
        DrawFull(rules.Value.Pools);
        return answer(value);
    });

    private void Save() => Prefs.SetString(Book, Json.Write(Known));

    private OrderedMap RunOf(Pool pool)
    {
        var key = $"pool{pool.Id}";
        var run = Known.GetValueOrDefault(key) as OrderedMap ?? Begin(pool, key, 1);
        // After the clock was set back, times in the future become now.
        foreach (var time in (ReadOnlySpan<string>)["start", "joined"])
            run[time] = WQTime.EndOfWait(Number(run, time), 0);
        return run;
    }

    /// <summary>Starts a new run of a pool. Neighbours have already bought some of its tickets.</summary>
    private OrderedMap Begin(Pool pool, string key, long run)
    {
        var before = Valley.Luck((ulong)pool.Id, (int)run + 1, Draw.Raffle) * 0.7f * pool.Tickets / pool.RateOf(run);
        var begun = new OrderedMap { ["run"] = run, ["start"] = WQTime.CurrentUnix() - (long)(before * 3600f), ["own"] = 0L, ["joined"] = 0L };
        Known[key] = begun;
        Save();
        return begun;
    }

    private static int Taken(Pool pool, OrderedMap run)
    {
        var hours = Math.Max(0, WQTime.CurrentUnix() - Number(run, "start")) / 3600f;
        return (int)Math.Min(pool.Tickets, Number(run, "own") + hours * pool.RateOf(Number(run, "run")));
    }

    /// <summary>
    /// Draws the winners of all full pools. After days away these are many, but the town crier only announces one: the player, if the player has won.
    /// </summary>
    private void DrawFull(IEnumerable<Pool> pools)
    {
        var winners = pools.Select(DrawIfFull).OfType<(bool IsPlayer, int Gems, string Name)>().ToList();
        if (winners.Count == 0)
            return;
        var best = winners.Max();
        ValleyChat.Announce(SquareNews.DescribeWinner(best.Name, best.Gems));
    }

    /// <returns>The winner; null if no draw is due yet.</returns>
    private (bool IsPlayer, int Gems, string Name)? DrawIfFull(Pool pool)
    {
        var run = RunOf(pool);
        var own = (int)Number(run, "own");
        var full = Math.Max(Number(run, "joined"), Number(run, "start") + (long)((pool.Tickets - own) / pool.RateOf(Number(run, "run")) * 3600f));
        if (WQTime.CurrentUnix() < full + DrawSeconds)
            return null;
        var winner = Winner(own, pool.Tickets);
        for (var i = 0; i < own; i++)
            Tickets.Insert(0, new OrderedMap
            {
                ["uuid"] = $"{pool.Id}-{Number(run, "run")}-{i}",
                ["pool"] = (long)pool.Id,
                ["won"] = i == winner,
                ["gems"] = (long)(i == winner ? pool.Gems : pool.Back),
                ["collected"] = false,
            });
        while (Tickets.Count > MostRecords && Tickets.FindLastIndex(IsCollected) is >= 0 and var old)
            Tickets.RemoveAt(old);
        Begin(pool, $"pool{pool.Id}", Number(run, "run") + 1);
        var name = winner is null ? Valley.People.MinBy(one => one.Luck((int)Number(run, "run"), Draw.Raffle))!.Name : GameRegister.getPlayerName();
        return (winner is not null, pool.Gems, name);

        static bool IsCollected(object? ticket) => ticket is OrderedMap one && one["collected"] is true;
    }

    /// <summary>Buys a ticket. If the pool is full, its winner is drawn first, and the ticket is for the next run.</summary>
    private Action<DataStream>[]? Join(int id)
    {
        if (rules.Value.Pools.Find(one => one.Id == id) is not { } pool)
            return [];
        var run = RunOf(pool);
        if (Taken(pool, run) >= pool.Tickets)
        {
            run["joined"] = 0L;
            run["start"] = 0L;
            DrawFull([pool]);
            run = RunOf(pool);
        }
        run["own"] = Number(run, "own") + 1;
        run["joined"] = WQTime.CurrentUnix();
        Save();
        // The ticket is saved and no longer owed within one frame, so no answer has to confirm it.
        Raffle.TakeTicket();
        logic.Server.Push(LocalGameLogic.Lite(0, Describe(pool)));
        return null;
    }

    private Action<DataStream>[] Collect(string uuid)
    {
        var ticket = Tickets.Cast<OrderedMap>().FirstOrDefault(one => one["uuid"] as string == uuid && one["collected"] is false);
        if (ticket is not null)
        {
            ticket["collected"] = true;
            Save();
        }
        return
        [
            part =>
            {
                part.WriteUInt16(NetProtocols.UI_TYPE_BAOAWARD);
                part.WriteByte(ticket is null ? (byte)0 : (byte)1);
                part.WriteString16(uuid);
            },
        ];
    }

    private Action<DataStream> Describe(Pool pool)
    {
        var taken = Taken(pool, RunOf(pool));
        return part =>
        {
            part.WriteUInt16(NetProtocols.UI_TYPE_BAOINFO);
            part.WriteInt32(pool.Id);
            part.WriteString16($"pool-{pool.Id}");
            part.WriteInt32(taken);
            part.WriteInt32(pool.Tickets);
            part.WriteByte(taken < pool.Tickets ? (byte)0 : (byte)1);
        };
    }

    private static Action<DataStream> Describe(OrderedMap ticket) => part =>
    {
        part.WriteUInt16(NetProtocols.UI_TYPE_BAORECORD);
        part.WriteString16((string)ticket["uuid"]!);
        part.WriteByte(ticket["collected"] is true ? (byte)1 : (byte)0);
        part.WriteByte(ticket["won"] is true ? (byte)1 : (byte)0);
        part.WriteInt32((int)Number(ticket, "gems"));
        part.WriteInt32((int)Number(ticket, "pool"));
    };

    private static long Number(OrderedMap map, string key) => LocalGuild.Number(map.GetValueOrDefault(key));

    private sealed record Rules(List<Pool> Pools);

    private sealed record Pool(int Id, int Gems, int Back, int Tickets, float[] NeighboursAnHour)
    {
        public float RateOf(long run) => float.Lerp(NeighboursAnHour[0], NeighboursAnHour[1], Valley.Luck((ulong)Id, (int)run, Draw.Raffle));
    }
}
