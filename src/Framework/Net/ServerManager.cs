namespace Shopvane;

/// <summary>Chooses the game servers that this run talks to.</summary>
public sealed class ServerManager : Component
{
    public enum ChooseServer
    {
        Hollarin_Online = 0,
        Hollarin_Debug2 = 1,
    }

    private static bool isDebugLine;

    /// <summary>Only used in developers' builds.</summary>
    public ChooseServer Server;

    /// <summary>The module of the server that requests go to.</summary>
    public static uint ModuleId => isDebugLine ? 0x7100u : 0x9200u;

    public override void Awake() => isDebugLine = DebugHelp.isDebug() && Server == ChooseServer.Hollarin_Debug2;
}
