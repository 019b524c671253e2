using System.Globalization;
using QXFamily;
using QXNet;

namespace QXGame;

public sealed partial class LiteResponse
{
    /// <summary>Reads one module to its end, whether or not the feature's screen is open. False for a type that nobody knows.</summary>
    private static bool HandlerUIModule(ushort type, DataStream reader)
    {
        switch (type)
        {
            case NetProtocols.UI_TYPE_CHANGESCENE:
                reader.ReadString16();
                break;
            case NetProtocols.UI_TYPE_CHANNELINFO:
                for (int count = reader.ReadByte(); count > 0; count--)
                {
                    reader.ReadByte();
                    reader.ReadString16();
                }
                break;
            case NetProtocols.UI_TYPE_CHAT:
                ChatManager.Instance.AddWorldChat(ChatMsg.Read(reader), false);
                break;
            case NetProtocols.UI_TYPE_CHATGROUP:
                ChatManager.Instance.GroupId = reader.ReadString16();
                break;
            case NetProtocols.UI_TYPE_MESSAGE:
                SocketManager.Receive(reader.ReadUInt64(), reader.ReadUInt64(), reader.ReadByte(), reader.ReadString16());
                break;
            case NetProtocols.UI_TYPE_USERINFO:
                var isOnline = reader.ReadByte() == 1;
                PrivateChatItemScript.SGotUserInfo(reader.ReadInt64(), reader.ReadInt64(), reader.ReadInt64(), isOnline);
                break;
            case NetProtocols.UI_TYPE_REDPACK:
                ReadRedPacket(reader);
                break;
            case NetProtocols.UI_TYPE_RESULT:
                var result = reader.ReadByte();
                OpenRedPacket.SOpen(result);
                WorldChatScript.SClickRedPacket(result);
                break;
            case NetProtocols.UI_TYPE_LIST:
                WorldChatScript.SList(reader);
                OpenRedPacket.SList();
                break;
            case NetProtocols.UI_TYPE_RP_OVER:
                WorldChatScript.SRPOver(reader.ReadString16());
                break;
            case NetProtocols.UI_TYPE_REDPACKSIZE:
                WorldChatScript.SRPSize(reader.ReadInt32());
                break;
            case NetProtocols.UI_TYPE_ANI:
                WorldChatScript.SEnterShow(reader.ReadString16(), reader.ReadString16());
                break;
            case NetProtocols.UI_TYPE_BAOINFO:
                YiYuanRoravBao.TakeInfo(RoravBaoInfo.Read(reader));
                break;
            case NetProtocols.UI_TYPE_BAORECORD:
                YiYuanRoravBao.AddRecordContent(RoravBaoRecord.Read(reader));
                break;
            case NetProtocols.UI_TYPE_BAOAWARD:
                var isCollected = reader.ReadByte() == 1;
                YiYuanRoravBao.UpdateRecordItem(reader.ReadString16(), isCollected);
                break;
            case NetProtocols.UI_TYPE_SYS_TIME:
                ReadRegistered(type, reader);
                // The server may tell the welfare page's own time as well.
                if (HoldsMore(reader, sizeof(long)))
                    FamilyWelfarerContent.mServertime = reader.ReadInt64();
                break;
            case NetProtocols.UI_TYPE_EMOJI_CHAT:
                FamilyChatScript.SEnterShow(reader.ReadString8(), reader.ReadByte().ToString(CultureInfo.InvariantCulture));
                break;
            case NetProtocols.UI_TYPE_SEND_NOTICE:
                ReadNotice(reader);
                break;
            case NetProtocols.UI_TYPE_VIEW_ROLE_CONTRI:
                FamilyInfoMgr.Instance.mLocalPropersity = reader.ReadInt32();
                break;
            case NetProtocols.UI_TYPE_DOWNLOAD_INFO:
                SavedGameFromServer.Read(reader);
                break;
            case NetProtocols.UI_TYPE_HINT_MSG or (>= NetProtocols.UI_TYPE_VIEW_ALLY_LIST and <= NetProtocols.UI_TYPE_VIEW_RED_ROLES):
                ReadRegistered(type, reader);
                break;
            default:
                return false;
        }
        return true;
    }

    private static void ReadRegistered(ushort type, DataStream reader) => ProtoManager.Instance.TryDeserialize(NetProtocols.MESSAGE_PROTOCOL, type, reader);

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

    /// <summary>For the chat, then for the market's screen, which hears of the same packet when the server names only one.</summary>
    private static void ReadRedPacket(DataStream reader)
    {
        QxLog.Info("Get Red Packet");
        var packet = WorldChatScript.SGotRedPacket(reader);
        if (HoldsMore(reader, RedPacketInfo.LeastBytes))
            MarketHud.SGotRedPacket(reader);
        else if (MarketHud.Instance != null)
            MarketHud.Instance.GotRedPacket(packet);
    }

    private static void ReadNotice(DataStream reader)
    {
        var size = reader.ReadInt32();
        var text = reader.ReadString16();
        var seconds = reader.ReadInt32();
        GlobalNotification.instance?.ShowNotification(text, Math.Clamp(size, 13, 40), Math.Clamp(seconds, 0, 30));
    }
}
