using QXNet;

namespace Shopvane;

/// <summary>What the start adds: the server may keep the player's game.</summary>
public sealed class StartupFeature : Feature
{
    public override bool Answered(uint operation, byte result)
    {
        if (operation != NetProtocols.C_UI_DOWNLOAD_MEMORY)
            return false;
        WQBootstrap.StartLoadGlobal();
        return true;
    }

    public override bool Read(ushort module, DataStream reader)
    {
        if (module != NetProtocols.UI_TYPE_DOWNLOAD_INFO)
            return false;
        SavedGameFromServer.Read(reader);
        return true;
    }
}
