using QXFamily;
using QXGame;
using QXNet;
using Shopvane.Engine;

namespace Shopvane.LocalServices;

/// <summary>The leaderboards. Neighbours work every day, and the player is ranked among them.</summary>
public static class LocalRanks
{
    /// <summary>Praise goes on growing after this, but a market that has everything can't sell more.</summary>
    private const int PraiseOfLargestMarket = 400_000;

    /// <summary>Adds the answers to the game server.</summary>
    public static void Serve(LocalGameLogic logic)
    {
        logic.Add(NetProtocols.C_UI_RANK_VIEW, request =>
        {
            var type = (RankType)request.ReadByte();
            // The player's figures may only be read on the game's thread.
            App.Post(() =>
            {
                LocalContests.EndThoseThatAreOver();
                logic.Server.Push(LocalGameLogic.Lite(NetProtocols.C_UI_RANK_VIEW, Answer(type)));
            });
            return null;
        });
    }

    /// <summary>A list in its order, and the player's own row, whose rank is -1 if the player has nothing to show.</summary>
    internal static (List<PlayerRank> All, PlayerRank Own) Rank(RankType type) => Rank(type, Own(type), Clock.LocalNow);

    /// <param name="own">What the player has reached.</param>
    /// <param name="time">The time for which everybody's figures are compared.</param>
    internal static (List<PlayerRank> All, PlayerRank Own) Rank(RankType type, int own, DateTime time)
    {
        var me = new PlayerRank(-1, GameRegister.getPlayerName(), SocialNet.UserID, own);
        var rivals = type == RankType.MARKETSELL ? Rivals(Valley.DayOf(time), ValleyBook.Instance!.Takings, one => Takings(one, Valley.DayOf(time))) : [];
        var rows = Valley.People.Select(one => new PlayerRank(0, one.Name, one.Id, Value(type, one, time, rivals))).Where(static row => row.value > 0).ToList();
        if (me.value > 0)
            rows.Insert(0, me);
        // Neighbours who have as much as the player stand behind.
        rows = [.. rows.OrderByDescending(static row => row.value).Select(static (row, place) => row with { playerRank = place + 1 })];
        return (rows, rows.Find(row => row.playerId == me.playerId) ?? me);
    }

    /// <summary>The game server's answer: one of the lists.</summary>
    internal static Action<DataStream> Answer(RankType type) => part =>
    {
        part.WriteUInt16(NetProtocols.UI_TYPE_VIEW_RANK);
        part.WriteByte((byte)type);
        if (type == RankType.FAMILYLEVEL)
            WriteFamilies(part);
        else if (type.IsOfFamilies() && Clock.LocalNow.DayOfWeek == DayOfWeek.Sunday)
        {
            // On Sundays these contests pause. The answer only says when they start again.
            part.WriteInt32(-1);
            part.WriteInt32((int)(Clock.LocalNow.Date.AddDays(1) - Clock.LocalNow).TotalSeconds);
        }
        else if (!type.IsToCome())
            WritePlayers(part, type);
    };

    /// <summary>The publisher's answer: the best of a list, as JSON.</summary>
    internal static string Answer(string list, int limit)
    {
        if (!Enum.TryParse<RankType>(list[(list.IndexOf('_') + 1)..], out var type))
            return """{"status":0}""";
        var (all, own) = Rank(type);
        return Json.Write(new OrderedMap { ["status"] = 1, ["myRank"] = Row(own), ["data"] = all.Take(limit).Select(Row).ToList<object?>() });

        static OrderedMap Row(PlayerRank row) =>
            new() { ["uid"] = $"{row.playerId}", ["nickname"] = row.playerName, ["rank"] = row.playerRank, ["score"] = row.value };
    }

    internal static int Own(RankType type) => type switch
    {
        RankType.FARMLEVEL => WQLevelManager.CurLevel,
        RankType.MARKETLEVEL => SuperMarketMgr.Instance.mPrise,
        RankType.FAMILYPERSONCONTRIBUTTION => FamilyBook.Instance?.Share ?? 0,
        RankType.FAMILYREDPACK => FamilyBook.Instance?.Packets ?? 0,
        RankType.MARKETSELL when SuperMarketMgr.Instance.IncomeDay >= Clock.Today => SuperMarketMgr.Instance.mTodayIncome,
        _ => 0,
    };

    /// <summary>
    /// Makes rivals of the neighbours who are closest to the player's last results. Each gets an aim before the contest begins, and keeps it.
    /// </summary>
    /// <param name="usually">Returns what a neighbour usually reaches.</param>
    public static Dictionary<ulong, int> Rivals(int contest, IEnumerable<int> lastResults, Func<Neighbour, int> usually)
    {
        var rule = Valley.Rules.Rivals;
        if (!lastResults.Any())
            return [];
        var own = lastResults.Average();
        return Valley.People.OrderBy(one => Math.Abs(usually(one) - own)).Take(rule.Places)
            .Zip(rule.Reach, (one, reach) => (one.Id, Aim: (int)(own * reach * (1f + (one.Luck(contest, Draw.Rival) * 2f - 1f) * rule.Luck))))
            .ToDictionary(static rival => rival.Id, static rival => rival.Aim);
    }

    private static void WriteFamilies(DataStream part)
    {
        var (book, own) = (FamilyBook.Instance!, FamilyBook.Instance!.Own);
        var all = Valley.Families
            .Where(family => family.Id != own?.Id)
            .Select(static family => (family.Name, family.Level, family.Contribution, family.Leader))
            .ToList();
        if (own is not null)
            all.Add((own.Name, book.Level, book.Prosperity, own.Leader));
        part.WriteInt32(all.Count);
        all.Sort(static (one, other) => other.Contribution.CompareTo(one.Contribution));
        foreach (var (place, family) in all.Index())
            Write(place, family);
        // -1 says that the player has no family.
        var ownPlace = own is null ? -1 : all.FindIndex(family => family.Name == own.Name);
        if (ownPlace < 0)
            part.WriteInt32(-1);
        else
            Write(ownPlace, all[ownPlace]);

        void Write(int place, (string Name, int Level, int Contribution, ulong Leader) family)
        {
            part.WriteInt32(place + 1);
            part.WriteString8(family.Name);
            part.WriteByte((byte)family.Level);
            part.WriteInt32(family.Contribution);
            part.WriteString8(Valley.Find(family.Leader)?.Name ?? GameRegister.getPlayerName());
        }
    }

    private static void WritePlayers(DataStream part, RankType type)
    {
        var (all, own) = Rank(type);
        part.WriteInt32(all.Count);
        foreach (var row in all)
        {
            part.WriteInt32(row.playerRank);
            part.WriteUInt64(row.playerId);
            part.WriteString8(row.playerName);
            part.WriteInt32(row.value);
        }
        part.WriteInt32(own.playerRank);
        if (own.playerRank >= 0 && type != RankType.FARMLEVEL)
            part.WriteInt32(own.value);
    }

    /// <summary>What a neighbour sells in a whole day.</summary>
    private static int Takings(Neighbour one, int day) =>
        (int)(15f * MathF.Pow(Math.Min(one.Praise, PraiseOfLargestMarket), 0.75f) * (0.6f + 0.8f * one.Luck(day, Draw.Takings)));

    /// <summary>What a neighbour has reached so far. Results of a day or a week grow with the time.</summary>
    private static int Value(RankType type, Neighbour one, DateTime time, Dictionary<ulong, int> rivals)
    {
        var (today, monday) = (Valley.DayOf(time), Valley.WeekOf(time));
        var (day, week) = ((float)time.TimeOfDay.TotalDays, Valley.PartOfFamilyWeek(time));
        return type switch
        {
            RankType.FARMLEVEL => one.Level,
            RankType.MARKETLEVEL => one.Praise,
            RankType.MARKETSELL => (int)((rivals.TryGetValue(one.Id, out var aim) ? aim : Takings(one, today)) * day),
            RankType.FAMILYPERSONCONTRIBUTTION => (int)(one.WeekForFamily(monday) * week),
            RankType.FAMILYREDPACK => (int)(90f * one.Luck(monday, Draw.Packet) * week),
            _ => 0,
        };
    }
}
