using QXFamily;
using QXNet;

namespace QXGame;

/// <summary>The player's own family.</summary>
public static class FamilyInfoResponse
{
    public static void Read(DataStream reader)
    {
        reader.Skip("ii");
        var info = new FamilyInfo { leaderId = reader.ReadUInt64() };
        for (int count = reader.ReadByte(); count > 0; count--)
            info.secondLeaders.Add(reader.ReadUInt64());
        info.name = reader.ReadString8();
        reader.Skip("bhhsi");
        reader.Skip("s", reader.ReadByte());
        FamilyInfoMgr.Instance.RefreshInfo(info);
        FamilyNetTip.Finish(NetProtocols.UI_TYPE_VIEW_ALLY);
    }
}
