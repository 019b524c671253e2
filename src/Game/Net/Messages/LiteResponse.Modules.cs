using QXFamily;
using QXNet;

namespace QXGame;

public sealed partial class LiteResponse
{
    private const string RedPacket = "wbliiww";
    private const int LeastRedPacket = 23;

    /// <summary>Reads one module to its end, whether or not the feature is open. False for a type that nobody knows.</summary>
    private static bool HandlerUIModule(ushort type, DataStream reader)
    {
        switch (type)
        {
            case NetProtocols.UI_TYPE_HINT_MSG:
                FamilyHintResponse.Read(reader);
                break;
            case NetProtocols.UI_TYPE_CHAT:
                ChatManager.Instance.AddWorldChat(ChatMsg.Read(reader), false);
                break;
            case NetProtocols.UI_TYPE_MESSAGE:
                SocketManager.Receive(reader.ReadUInt64(), reader.ReadUInt64(), reader.ReadByte(), reader.ReadString16());
                break;
            case NetProtocols.UI_TYPE_REDPACKSIZE:
                // The player's own packet waits behind others.
                if (reader.ReadInt32() >= 2)
                    WQGenericDialog.Open("", GameText.Of("red_packet_waits"), GameText.Of("button_ok"), null);
                break;
            case NetProtocols.UI_TYPE_BAOINFO:
                YiYuanRoravBao.TakeInfo(RoravBaoInfo.Read(reader));
                break;
            case NetProtocols.UI_TYPE_SYS_TIME:
                ServerTimeResponse.Read(reader);
                // The families' time comes with it now and then.
                if (HoldsMore(reader, sizeof(long)))
                    Skip(reader, "l");
                break;
            case NetProtocols.UI_TYPE_SEND_NOTICE:
                ReadNotice(reader);
                break;
            case NetProtocols.UI_TYPE_VIEW_ALLY_LIST:
                FamilyGetListResponse.Read(reader);
                break;
            case NetProtocols.UI_TYPE_VIEW_ALLY:
                FamilyInfoResponse.Read(reader);
                break;
            case NetProtocols.UI_TYPE_VIEW_ALLY_ROLES:
                FamilyMemberInfoResponse.Read(reader);
                break;
            case NetProtocols.UI_TYPE_VIEW_ALLY_TASK:
                FamilyTaskResponse.Read(reader);
                break;
            case NetProtocols.UI_TYPE_VIEW_RANK:
                RankingResponse.Read(reader);
                break;
            case NetProtocols.UI_TYPE_VIEW_ROLE_CONTRI:
                FamilyInfoMgr.Instance.mLocalPropersity = reader.ReadInt32();
                break;
            case NetProtocols.UI_TYPE_DOWNLOAD_INFO:
                SavedGameFromServer.Read(reader);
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
            case NetProtocols.UI_TYPE_CHANGESCENE or NetProtocols.UI_TYPE_CHATGROUP or NetProtocols.UI_TYPE_RP_OVER:
                Skip(reader, "w");
                break;
            case NetProtocols.UI_TYPE_CHANNELINFO:
                Skip(reader, "bw", reader.ReadByte());
                break;
            case NetProtocols.UI_TYPE_USERINFO:
                Skip(reader, "blll");
                break;
            case NetProtocols.UI_TYPE_REDPACK:
                QxLog.Info("Get Red Packet");
                Skip(reader, RedPacket);
                // For the chat, and now and then once more for the market.
                if (HoldsMore(reader, LeastRedPacket))
                    Skip(reader, RedPacket);
                break;
            case NetProtocols.UI_TYPE_RESULT:
                Skip(reader, "b");
                break;
            case NetProtocols.UI_TYPE_LIST:
                Skip(reader, "iii");
                Skip(reader, "liiwwi", reader.ReadInt32());
                break;
            case NetProtocols.UI_TYPE_ANI:
                Skip(reader, "ww");
                break;
            case NetProtocols.UI_TYPE_BAORECORD:
                Skip(reader, "wbbii");
                break;
            case NetProtocols.UI_TYPE_BAOAWARD:
                Skip(reader, "bw");
                break;
            case NetProtocols.UI_TYPE_EMOJI_CHAT:
                Skip(reader, "sb");
                break;
            case NetProtocols.UI_TYPE_VIEW_ALLY_CHAT:
                Skip(reader, "b");
                Skip(reader, "ushiw", reader.ReadByte());
                break;
            case NetProtocols.UI_TYPE_VIEW_RED_ROLES:
                Skip(reader, "busibi");
                Skip(reader, "usib", reader.ReadByte());
                break;
            default:
                return false;
        }
        return true;
    }

    /// <summary>Passes over values by the letters of <see cref="FmRequest"/>, so many times.</summary>
    private static void Skip(DataStream reader, string letters, int times = 1)
    {
        for (; times > 0; times--)
            foreach (var letter in letters)
                reader.ReadRaw(letter switch
                {
                    'b' => 1,
                    'h' => 2,
                    'i' => 4,
                    's' => reader.ReadByte(),
                    'w' => reader.ReadUInt16(),
                    _ => 8,
                });
    }

    /// <summary>
    /// Some modules have a second part that the server sends now and then. It is there when what follows begins no other module.
    /// </summary>
    private static bool HoldsMore(DataStream reader, int size)
    {
        if (reader.Left < size)
            return false;
        var next = reader.ReadInt16();
        reader.Position -= sizeof(short);
        return next != NetProtocols.DMC_UI;
    }

    private static void ReadNotice(DataStream reader)
    {
        var size = reader.ReadInt32();
        var text = reader.ReadString16();
        var seconds = reader.ReadInt32();
        GlobalNotification.instance?.ShowNotification(text, Math.Clamp(size, 13, 40), Math.Clamp(seconds, 0, 30));
    }
}
