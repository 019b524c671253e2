using QXFamily;
using QXNet;

namespace QXGame;

/// <summary>Reads the time of the game server's clock.</summary>
public static class ServerTimeResponse
{
    public static void Read(DataStream reader)
    {
        var time = reader.ReadInt64();
        WQTime.setServerTime(time);
        WQGameNotifications.RaiseGetServerTime(time);
        FamilyNetTip.Report(NetProtocols.UI_TYPE_SYS_TIME);
    }
}
