using QXFamily;
using QXNet;

namespace QXGame;

/// <summary>Who belongs to the player's family. Without somebody who waits for it, it is let go.</summary>
public static class FamilyMemberInfoResponse
{
    public static void Read(DataStream reader)
    {
        var members = new List<FamilyMember>();
        for (int count = reader.ReadInt16(); count > 0; count--)
            members.Add(FamilyMember.Read(reader));
        if (FamilyNetTip.instance == null)
            return;
        FamilyNetTip.Close();
        FamilyInfoMgr.Instance.mFamilyMember.Clear();
        FamilyInfoMgr.Instance.mFamilyMember.AddRange(members);
    }
}
