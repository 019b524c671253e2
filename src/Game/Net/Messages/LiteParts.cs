using System.Globalization;
using System.Text;
using QXNet;

namespace QXGame;

/// <summary>The parts of answers that are read without any feature's help.</summary>
internal static class LiteParts
{
    /// <summary>Parts of features that are not open yet: they are passed over by their form, with the letters of requests.</summary>
    private static readonly (ushort Type, string Form)[] Closed =
    [
        (NetProtocols.UI_TYPE_CHANGESCENE, "w"),
        (NetProtocols.UI_TYPE_CHATGROUP, "w"),
        (NetProtocols.UI_TYPE_USERINFO, "blll"),
        (NetProtocols.UI_TYPE_RESULT, "b"),
        (NetProtocols.UI_TYPE_RP_OVER, "w"),
        (NetProtocols.UI_TYPE_REDPACKSIZE, "i"),
        (NetProtocols.UI_TYPE_ANI, "ww"),
        (NetProtocols.UI_TYPE_BAOINFO, "iwiib"),
        (NetProtocols.UI_TYPE_BAORECORD, "wbbii"),
        (NetProtocols.UI_TYPE_BAOAWARD, "bw"),
        (NetProtocols.UI_TYPE_EMOJI_CHAT, "sb"),
        (NetProtocols.UI_TYPE_VIEW_ROLE_CONTRI, "i"),
    ];

    public static Dictionary<ushort, Action<DataStream>> Make()
    {
        var parts = new Dictionary<ushort, Action<DataStream>>
        {
            [NetProtocols.UI_TYPE_CHANNELINFO] = static reader =>
            {
                for (int count = reader.ReadByte(); count > 0; count--)
                    Skip(reader, "bw");
            },
            [NetProtocols.UI_TYPE_SYS_TIME] = ReadTime,
            [NetProtocols.UI_TYPE_SEND_NOTICE] = ReadNotice,
            [NetProtocols.UI_TYPE_DOWNLOAD_INFO] = ReadSavedGame,
        };
        foreach (var (type, form) in Closed)
            parts[type] = reader => Skip(reader, form);
        return parts;
    }

    private static void Skip(DataStream reader, string form)
    {
        foreach (var letter in form)
            switch (letter)
            {
                case 's':
                    reader.ReadString8();
                    break;
                case 'w':
                    reader.ReadString16();
                    break;
                default:
                    reader.ReadRaw(letter switch { 'b' => 1, 'i' => 4, _ => 8 });
                    break;
            }
    }

    private static void ReadTime(DataStream reader)
    {
        var time = reader.ReadInt64();
        WQTime.setServerTime(time);
        WQGameNotifications.RaiseGetServerTime(time);
    }

    private static void ReadNotice(DataStream reader)
    {
        var size = reader.ReadInt32();
        var text = reader.ReadString16();
        var seconds = reader.ReadInt32();
        if (GlobalNotification.instance != null)
            GlobalNotification.instance.ShowNotification(text, Math.Clamp(size, 13, 40), Math.Clamp(seconds, 0, 30));
    }

    /// <summary>The player's game as the server keeps it. It takes the place of the local one only while the game starts, and only when it is whole.</summary>
    private static void ReadSavedGame(DataStream reader)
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
        if (WQBootstrap.Instance == null || !IsWhole(saved))
            return;
        Prefs.SetString("QxName", Uri.EscapeDataString(name));
        Prefs.SetInt("QxIconId", icon);
        Prefs.SetInt("QxSex", sex);
        Prefs.SetString("QxBirthday", birthday);
        if (new WQBlobIO { CompressedContents = saved }.WriteContentsToLocalStorageImmediate())
            WQBootstrap.StartLoadGlobal();
    }

    private static bool IsWhole(byte[] saved)
    {
        try
        {
            return Json.ReadMap(Encoding.UTF8.GetString(Zip.Decompress(saved))) is not null;
        }
        catch (InvalidDataException e)
        {
            QxLog.Error(string.Create(CultureInfo.InvariantCulture, $"The server's saved game of {saved.Length} bytes is damaged: {e.Message}"));
            return false;
        }
    }
}
