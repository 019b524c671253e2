using QXFamily;
using QXNet;
using QXRanking;

namespace QXGame;

/// <summary>Reads one ranking, and the player's own place in it.</summary>
public static class RankingResponse
{
    private const int ContestIsOver = -1;

    public static void Read(DataStream reader)
    {
        var type = (RankType)reader.ReadByte();
        if (type == RankType.FAMILYLEVEL)
            ReadFamilies(reader);
        else if (type <= RankType.MARKETSELL)
            ReadPlayers(reader, type);
        FamilyNetTip.Finish(NetProtocols.UI_TYPE_VIEW_RANK);
        RanklistPanel.instance?.Setup(type);
    }

    private static void ReadFamilies(DataStream reader)
    {
        var store = RankMgr.Instance;
        var rows = new List<FamilyRank>();
        for (var count = reader.ReadInt32(); count > 0; count--)
            rows.Add(ReadFamily(reader, reader.ReadInt32()));
        store.FamilyRanks = rows;
        var own = reader.ReadInt32();
        // For a family without a place the server sends nothing more, so what was known stays.
        store.mSelfFamilyRank = own >= 0 ? ReadFamily(reader, own) : store.mSelfFamilyRank is { } known ? known with { familyRank = own } : null;
    }

    private static FamilyRank ReadFamily(DataStream reader, int rank) =>
        new(rank, reader.ReadString8(), reader.ReadByte(), reader.ReadInt32(), reader.ReadString8());

    private static void ReadPlayers(DataStream reader, RankType type)
    {
        var store = RankMgr.Instance;
        var count = reader.ReadInt32();
        if (count == ContestIsOver && type is (RankType.FAMILYPERSONCONTRIBUTTION or RankType.FAMILYREDPACK))
        {
            store.mRankValid[type] = reader.ReadInt32();
            return;
        }
        store.mRankValid.Remove(type);
        var rows = new List<PlayerRank>();
        for (; count > 0; count--)
        {
            var (rank, id) = (reader.ReadInt32(), reader.ReadUInt64());
            rows.Add(new PlayerRank(rank, reader.ReadString8(), id, reader.ReadInt32()));
        }
        store.mRankList[type] = rows;
        var own = reader.ReadInt32();
        var value = type == RankType.FARMLEVEL ? WQLevelManager.CurLevel
            : own >= 0 ? reader.ReadInt32()
            : store.SelfRanks.GetValueOrDefault(type)?.value ?? 0;
        store.SelfRanks[type] = new PlayerRank(own, GameRegister.getPlayerName(), SocialNet.UserID, value);
    }
}
