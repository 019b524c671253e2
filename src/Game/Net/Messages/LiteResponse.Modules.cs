using QXNet;

namespace QXGame;

public sealed partial class LiteResponse
{
    /// <summary>A banner of more letters would run for minutes.</summary>
    private const int LongestNotice = 300;

    /// <summary>Reads one module to its end, whether or not the feature is open. False for a type that nobody knows.</summary>
    private static bool HandlerUIModule(ushort type, DataStream reader)
    {
        switch (type)
        {
            case NetProtocols.UI_TYPE_SYS_TIME:
                ServerTimeResponse.Read(reader);
                // The families' time comes with it now and then.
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

    /// <summary>True, and read to its end, for what screens would show that are not open yet.</summary>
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
