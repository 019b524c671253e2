using QXNet;

namespace Shopvane;

public partial class MarketHud
{
    /// <summary>The latest red packet of another player. Its notice appears once packets can be opened.</summary>
    [Runtime]
    public RedPacketInfo? redPacketInfo;

    public static void SGotRedPacket(DataStream reader)
    {
        var packet = RedPacketInfo.Read(reader);
        Instance?.GotRedPacket(packet);
    }

    public void GotRedPacket(RedPacketInfo rpi) => redPacketInfo = rpi;
}
