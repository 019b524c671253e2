using QXFamily;
using QXNet;

namespace QXGame;

/// <summary>The families that a search found. Without somebody who waits for it, it is let go.</summary>
public static class FamilyGetListResponse
{
    public static void Read(DataStream reader)
    {
        reader.ReadInt32();
        var found = new FamilyItem[reader.ReadByte()];
        for (var i = 0; i < found.Length; i++)
            found[i] = FamilyItem.Read(reader);
        if (FamilyNetTip.instance == null)
            return;
        FamilyInfoMgr.Instance.mFamilyItem.Clear();
        FamilyInfoMgr.Instance.mFamilyItem.AddRange(found);
        FamilyNetTip.Finish(NetProtocols.UI_TYPE_VIEW_ALLY_LIST);
    }
}
