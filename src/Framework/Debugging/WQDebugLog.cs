namespace Shopvane;

/// <summary>Offers the developers' server a switch for what the game writes into the log.</summary>
public class WQDebugLog : Component
{
    public override void Start() => WQDebugServer.registerCall("debug", "Switch debug output", Switch);

    internal static void Switch(OutputCall output, string[] args)
    {
        QxLog.showLog = !QxLog.showLog;
        output(QxLog.showLog ? "Debug enabled" : "Debug disabled");
    }
}
