using System.Globalization;
using QXGame;
using QXNet;

namespace Shopvane;

/// <summary>What the player knows about the raffle, and can do there. The server keeps the pools and draws the winners.</summary>
public static class Raffle
{
    /// <summary>The price of a ticket in gems.</summary>
    public const int Cost = 20;

    public const int TicketsADay = 20, Pools = 6;

    private const string Reason = "YiYuanRoravBao", DayFormat = "yyyy/MM/dd H:mm:ss";

    private const string Day = "RoravBaoLastRefreshTime", Left = "RoravBaoRefreshAmount", Claims = "RaffleClaims", Owed = "RaffleOwed";

    private static readonly PerGame<List<RoravBaoInfo>> infos = new(static () => []);
    private static readonly PerGame<List<RoravBaoRecord>> records = new(static () => []);
    private static readonly PerGame<bool> isOwedSent = new(static () => false);

    /// <summary>The server has told something new.</summary>
    public static event Action? Changed;

    public static List<RoravBaoInfo> Prizes => infos.Value;

    public static List<RoravBaoRecord> Tickets => records.Value;

    public static int ToCollect => Tickets.Count(static ticket => !ticket.isCollected);

    /// <summary>How many tickets can still be bought today.</summary>
    public static int TicketsLeft => OnceADay.IsFromToday(Day) ? Math.Clamp(Prefs.GetInt(Left, TicketsADay), 0, TicketsADay) : TicketsADay;

    /// <summary>The ids of tickets whose gems the player has asked for.</summary>
    private static string[] Claimed
    {
        get => Prefs.GetString(Claims).Split(';', StringSplitOptions.RemoveEmptyEntries);
        set => Prefs.SetString(Claims, string.Join(';', value));
    }

    private static bool IsConnected => NetworkManager.Connector.Alive() is { IsConnected: true };

    /// <summary>What the player's tickets have brought, as the book shows it: one line for all.</summary>
    public static IEnumerable<Deed> Deeds()
    {
        if (Tickets.FindAll(static ticket => !ticket.isCollected) is { Count: > 0 } drawn)
            yield return new Deed("raffle", "raffle-drum", GameText.Of("raffle_title"), 1, 1)
            {
                Rewards = [(InventoryHelper.HardCurrency, drawn.Sum(static ticket => ticket.num))], Collect = _ => drawn.ForEach(Collect),
            };
    }

    /// <summary>Asks what has become of the player's tickets. A player who has never bought one needn't hear who else has won.</summary>
    public static void AskForTickets()
    {
        if (Prefs.GetString(Day).Length > 0)
            Ask();
    }

    public static void Ask()
    {
        if (!isOwedSent.Value && IsConnected)
        {
            isOwedSent.Value = true;
            foreach (var pool in Prefs.GetString(Owed))
                FmRequest.Send(NetProtocols.C_UI_BAO_CLICK, "i", pool - '0');
        }
        FmRequest.Send(NetProtocols.C_UI_BAO_INFO);
        FmRequest.Send(NetProtocols.C_UI_BAO_RECORD);
    }

    /// <summary>Asks whether to buy a ticket. Without a connection nothing is paid.</summary>
    public static void Join(RoravBaoInfo prize)
    {
        if (TicketsLeft == 0)
            ToasterHelper.ShowInfoToaster(GameText.Of("raffle_full_day"));
        else if (!IsConnected)
            ToasterHelper.ShowInfoToaster(VLoc.T("Dialogs", "Raffle_Offline") ?? "");
        else
            Question.Ask(GameText.Of("raffle_" + prize.id), GameText.Of("raffle_ask", Cost, TicketsLeft), () => Buy(prize));
    }

    /// <summary>
    /// Asks the server for what a ticket brings. This is saved until it is paid, as the answer may get lost or the game may end before it comes.
    /// </summary>
    public static void Collect(RoravBaoRecord ticket)
    {
        if (!Claimed.Contains(ticket.uuid))
            Claimed = [.. Claimed, ticket.uuid];
        FmRequest.Send(NetProtocols.C_UI_BAO_AWARD, "w", ticket.uuid);
    }

    /// <summary>Takes news of one of the six prizes, which replaces the old.</summary>
    public static void TakeInfo(RoravBaoInfo info)
    {
        if (info is not { id: >= 0 and < Pools, maxNum: > 0 })
            return;
        Put(Prizes, info, other => other.id == info.id);
        Prizes.Sort(static (a, b) => a.id.CompareTo(b.id));
    }

    /// <summary>Called when the server has written down a ticket that was paid for.</summary>
    public static void TakeTicket() => Prefs.SetString(Owed, string.Concat(Prefs.GetString(Owed).Skip(1)));

    public static void TakeRecord(RoravBaoRecord ticket)
    {
        if (ticket.id is < 0 or >= Pools)
            return;
        Put(Tickets, ticket, other => other.uuid == ticket.uuid);
        if (ticket.isCollected && Claimed.Contains(ticket.uuid))
            Pay(ticket);
    }

    /// <summary>Called when the server has handed out what a ticket brings. Pays it once, whether or not anybody looks.</summary>
    public static void TakeAward(byte result, string uuid)
    {
        if (result != 1 || Tickets.Find(ticket => ticket.uuid == uuid) is not { isCollected: false } ticket)
            return;
        Put(Tickets, ticket with { isCollected = true }, other => other.uuid == uuid);
        Pay(ticket);
    }

    private static void Pay(RoravBaoRecord ticket)
    {
        Claimed = [.. Claimed.Where(uuid => uuid != ticket.uuid)];
        Shopvane.Prizes.Give(InventoryHelper.HardCurrency, ticket.num, "Raffle", Vector3.Zero);
    }

    private static void Buy(RoravBaoInfo prize)
    {
        if (TicketsLeft == 0 || !IsConnected || !InventoryHelper.Pay(InventoryHelper.HardCurrency, Cost, Reason, Reason))
            return;
        var left = TicketsLeft - 1;
        Prefs.SetString(Day, Clock.LocalNow.Date.ToString(DayFormat, CultureInfo.InvariantCulture));
        Prefs.SetInt(Left, left);
        // If the game ends before the server has heard of the ticket, the next start tells it.
        Prefs.SetString(Owed, $"{Prefs.GetString(Owed)}{prize.id}");
        Prefs.Save();
        WQEngineNotifications.RaiseSound("sndRaffleTicket");
        FmRequest.Send(NetProtocols.C_UI_BAO_CLICK, "i", prize.id);
        Changed?.Invoke();
    }

    private static void Put<T>(List<T> list, T news, Predicate<T> isSame)
    {
        var known = list.FindIndex(isSame);
        if (known >= 0)
            list[known] = news;
        else
            list.Add(news);
        Changed?.Invoke();
    }
}
