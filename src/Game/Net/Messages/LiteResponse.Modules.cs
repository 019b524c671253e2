using QXNet;

namespace QXGame;

public sealed partial class LiteResponse
{
    /// <summary>The most letters of a banner: a longer one would run for minutes.</summary>
    private const int LongestNotice = 300;

    /// <summary>Reads a module that no feature has taken, to its end. False for an unknown type.</summary>
    private static bool HandlerUIModule(ushort type, DataStream reader)
    {
        switch (type)
        {
            case NetProtocols.UI_TYPE_SYS_TIME:
                ServerTimeResponse.Read(reader);
                // The server sometimes adds the families' time, which the game doesn't need.
                if (reader.HoldsMore(sizeof(long)))
                    reader.Skip("l");
                break;
            case NetProtocols.UI_TYPE_SEND_NOTICE:
                ReadNotice(reader);
                break;
            default:
                return IsForLater(type, reader);
        }
        return true;
    }

    /// <summary>Skips a module that no screen shows yet. False for an unknown type.</summary>
    private static bool IsForLater(ushort type, DataStream reader)
    {
        switch (type)
        {
            case NetProtocols.UI_TYPE_CHANGESCENE:
                reader.Skip("w");
                break;
            case NetProtocols.UI_TYPE_CHANNELINFO:
                reader.Skip("bw", reader.ReadByte());
                break;
            default:
                return false;
        }
        return true;
    }

    private static void ReadNotice(DataStream reader)
    {
        var size = reader.ReadInt32();
        var text = reader.ReadString16();
        var seconds = reader.ReadInt32();
        if (text.Length > LongestNotice)
            text = text[..LongestNotice] + "…";
        GlobalNotification.instance?.ShowNotification(text, Math.Clamp(size, 13, 40), Math.Clamp(seconds, 0, 30));
    }
}
