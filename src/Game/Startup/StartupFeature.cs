using QXNet;

namespace Shopvane;

/// <summary>Reads the saved game that the game server may keep for the player.</summary>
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
