using QXFamily;
using QXNet;

namespace QXGame;

/// <summary>The server's clock.</summary>
public sealed class ServerTimeResponse : Response
{
    public override void Deserialize(DataStream reader)
    {
        var time = reader.ReadInt64();
        FamilyWelfarerContent.mServertime = time;
        WQTime.setServerTime(time);
        WQGameNotifications.RaiseGetServerTime(time);
        FamilyNetTip.Report(NetProtocols.UI_TYPE_SYS_TIME);
    }
}
