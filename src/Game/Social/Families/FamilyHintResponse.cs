using QXFamily;
using QXNet;

namespace QXGame;

/// <summary>Something that the server wants the player to know, shown as it stands.</summary>
public sealed class FamilyHintResponse : Response
{
    private const float Delay = 0.2f;

    public override void Deserialize(DataStream reader)
    {
        var text = reader.ReadString16();
        FamilyBackgroundMgr.WaitTime(Delay, () => FamilyNetTip.ShowTip(true, text));
    }
}
