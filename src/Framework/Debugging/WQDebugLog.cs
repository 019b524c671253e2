namespace Shopvane;

/// <summary>Gives the developers' server a command that switches the game's debug output on and off.</summary>
public class WQDebugLog : Component
{
    public override void Start() => WQDebugServer.registerCall("debug", "Switch debug output", Switch);

    internal static void Switch(OutputCall output, string[] args)
    {
        QxLog.showLog = !QxLog.showLog;
        output(QxLog.showLog ? "Debug enabled" : "Debug disabled");
    }
}
