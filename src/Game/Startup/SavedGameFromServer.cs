using QXNet;

namespace Shopvane;

/// <summary>
/// The player's game as the game server keeps it. It only replaces the local one if it was asked for, is undamaged, and arrives before the start has read the
/// local one.
/// </summary>
internal static class SavedGameFromServer
{
    private static bool isAwaited;

    public static void Ask()
    {
        isAwaited = true;
        FmRequest.Send(NetProtocols.C_UI_DOWNLOAD_MEMORY);
    }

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
        if (!isAwaited || !WQGameManager.IsSaveUnread || !WQBlobIO.IsWhole(saved))
            return;
        QxLog.Info("UI_TYPE_DOWNLOAD_INFO: UI_TYPE_DOWNLOAD_INFO");
        var blob = new WQBlobIO { CompressedContents = saved };
        if (!blob.SetAside("replaced") || !blob.WriteContentsToLocalStorageImmediate())
            return;
        isAwaited = false;
        SavedPreferences.Restore();
        Prefs.SetString(GameRegister.PLAYERKEY_NAME, Uri.EscapeDataString(name));
        Prefs.SetInt(IconManager.OwnHead, icon);
        Prefs.SetInt(GameRegister.PLAYERKEY_SEX, sex);
        GameRegister.PlayerBirthday = birthday;
        WQBootstrap.StartLoadGlobal();
    }
}
