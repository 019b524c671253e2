using QXFamily;
using QXNet;

namespace QXGame;

/// <summary>Reads what the server says about the player's own family.</summary>
public static class FamilyInfoResponse
{
    public static void Read(DataStream reader)
    {
        var info = new FamilyInfo { familyRank = reader.ReadInt32(), id = reader.ReadInt32(), leaderId = reader.ReadUInt64() };
        for (int count = reader.ReadByte(); count > 0; count--)
            info.secondLeaders.Add(reader.ReadUInt64());
        info.name = reader.ReadString8();
        info.level = reader.ReadByte();
        info.memberAmount = reader.ReadInt16();
        info.memberAmountLimit = reader.ReadInt16();
        (info.leaderName, info.prosperity) = (reader.ReadString8(), reader.ReadInt32());
        for (int count = reader.ReadByte(); count > 0; count--)
            info.familyNews.Add(reader.ReadString8());
        FamilyInfoMgr.Instance.RefreshInfo(info);
        FamilyNetTip.Finish(NetProtocols.UI_TYPE_VIEW_ALLY);
    }
}
