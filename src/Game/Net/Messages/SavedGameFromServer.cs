using QXNet;

namespace QXGame;

/// <summary>The player's game as the server keeps it. It takes the place of the local one only until the start has read that, and only when it is whole.</summary>
internal static class SavedGameFromServer
{
    public static void Read(DataStream reader)
    {
        var saved = reader.ReadRaw(reader.ReadInt32());
        var name = reader.ReadString16();
        reader.ReadInt16();
        var icon = reader.ReadInt32();
        reader.ReadByte();
        var sex = reader.ReadByte();
        var birthday = reader.ReadString16();
        reader.ReadString16();
        reader.ReadInt64();
        if (!WQGameManager.IsSaveUnread || !WQBlobIO.IsWhole(saved))
            return;
        QxLog.Info("UI_TYPE_DOWNLOAD_INFO: UI_TYPE_DOWNLOAD_INFO");
        var blob = new WQBlobIO { CompressedContents = saved };
        if (!blob.SetAside(".replaced") || !blob.WriteContentsToLocalStorageImmediate())
            return;
        Prefs.SetString("QxName", Uri.EscapeDataString(name));
        Prefs.SetInt("QxIconId", icon);
        Prefs.SetInt("QxSex", sex);
        GameRegister.PlayerBirthday = birthday;
        WQBootstrap.StartLoadGlobal();
    }
}
