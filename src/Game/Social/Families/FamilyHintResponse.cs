using QXFamily;
using QXNet;

namespace QXGame;

/// <summary>Something that the server wants the player to know, shown as it stands.</summary>
public static class FamilyHintResponse
{
    private const float Delay = 0.2f;
    private const string PacketIsGone = "当前红包已经消失";

    public static void Read(DataStream reader)
    {
        var text = reader.ReadString16();
        if (text == PacketIsGone)
            FamilyRedPack.Kind = FamilyRedPack.None;
        FamilyBackgroundMgr.WaitTime(Delay, () => FamilyNetTip.ShowTip(text));
    }
}
