namespace Shopvane;

/// <summary>Which line of game servers this run speaks with.</summary>
public sealed class ServerManager : Component
{
    public enum ChooseServer
    {
        Hollarin_Online = 0,
        Hollarin_Debug2 = 1,
    }

    private static bool isDebugLine;

    /// <summary>Only developers' builds heed it.</summary>
    public ChooseServer Server;

    /// <summary>The server's module that requests go to.</summary>
    public static uint ModuleId => isDebugLine ? 0x7100u : 0x9200u;

    public override void Awake() => isDebugLine = DebugHelp.isDebug() && Server == ChooseServer.Hollarin_Debug2;
}
