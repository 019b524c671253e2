using QXNet;

namespace Shopvane;

/// <summary>Chooses the server line once at the start.</summary>
public sealed class ServerManager : Component
{
    public enum ChooseServer
    {
        Hollarin_Online = 0,
        Hollarin_Debug2 = 1,
    }

    /// <summary>Only developers' builds heed it.</summary>
    public ChooseServer Server;

    public static ChooseServer tempServer { get; private set; }

    public static bool serverChooseComlete { get; private set; }

    public override void Awake()
    {
        tempServer = DebugHelp.isDebug() ? Server : ChooseServer.Hollarin_Online;
        RequestStless.sModId = tempServer == ChooseServer.Hollarin_Online ? 0x9200u : 0x7100u;
        serverChooseComlete = true;
    }
}
