using QXFamily;
using QXNet;

namespace QXGame;

/// <summary>A text of the server's, which is shown to the player as it is.</summary>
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
