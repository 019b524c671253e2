using QXFamily;
using QXNet;

namespace QXGame;

public sealed partial class LiteResponse
{
    private const string RedPacket = "wbliiww";
    private const int LeastRedPacket = 23;

    /// <summary>A banner of more letters would run for minutes.</summary>
    private const int LongestNotice = 300;

    /// <summary>Said once, however often the server repeats it.</summary>
    private static WQGenericMultifunctionDialog? redPacketWaits;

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
            case NetProtocols.UI_TYPE_REDPACK:
                QxLog.Info("Get Red Packet");
                MarketHud.SGotRedPacket(reader);
                // Now and then it comes once more, for the chat.
                if (HoldsMore(reader, LeastRedPacket))
                    reader.Skip(RedPacket);
                break;
            case NetProtocols.UI_TYPE_RESULT:
                var result = reader.ReadByte();
                OpenRedPacket.SOpen(result);
                MarketHud.Instance.Alive()?.ClickRedPacket(result);
                break;
            case NetProtocols.UI_TYPE_LIST:
                RedPacketList.SList(reader);
                break;
            case NetProtocols.UI_TYPE_RP_OVER:
                var id = reader.ReadString16();
                MarketHud.Instance.Alive()?.RPOver(id);
                break;
            case NetProtocols.UI_TYPE_REDPACKSIZE:
                // The player's own packet waits behind others.
                if (reader.ReadInt32() >= 2 && redPacketWaits == null)
                    redPacketWaits = WQGenericDialog.Open("", GameText.Of("red_packet_waits"), GameText.Of("button_ok"), null);
                break;
            case NetProtocols.UI_TYPE_BAOINFO:
                YiYuanRoravBao.TakeInfo(RoravBaoInfo.Read(reader));
                break;
            case NetProtocols.UI_TYPE_SYS_TIME:
                ServerTimeResponse.Read(reader);
                // The families' time comes with it now and then.
                if (HoldsMore(reader, sizeof(long)))
                    reader.Skip("l");
                break;
            case NetProtocols.UI_TYPE_SEND_NOTICE:
                ReadNotice(reader);
                break;
            case NetProtocols.UI_TYPE_VIEW_ALLY:
                FamilyInfoResponse.Read(reader);
                break;
            case NetProtocols.UI_TYPE_VIEW_ALLY_TASK:
                FamilyInfoMgr.Instance.TakeTasks(reader);
                FamilyNetTip.Finish((int)NetProtocols.C_UI_ALLY_TASK_COMMIT);
                break;
            case NetProtocols.UI_TYPE_VIEW_RANK:
                RankingResponse.Read(reader);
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
            case NetProtocols.UI_TYPE_CHANGESCENE or NetProtocols.UI_TYPE_CHATGROUP:
                reader.Skip("w");
                break;
            case NetProtocols.UI_TYPE_CHANNELINFO:
                reader.Skip("bw", reader.ReadByte());
                break;
            case NetProtocols.UI_TYPE_USERINFO:
                reader.Skip("blll");
                break;
            case NetProtocols.UI_TYPE_ANI:
                reader.Skip("ww");
                break;
            case NetProtocols.UI_TYPE_BAORECORD:
                reader.Skip("wbbii");
                break;
            case NetProtocols.UI_TYPE_BAOAWARD:
                reader.Skip("bw");
                break;
            case NetProtocols.UI_TYPE_EMOJI_CHAT:
                reader.Skip("sb");
                break;
            case NetProtocols.UI_TYPE_VIEW_ALLY_LIST:
                reader.Skip("i");
                reader.Skip("hisbiiu", reader.ReadByte());
                FamilyNetTip.Finish(type);
                break;
            case NetProtocols.UI_TYPE_VIEW_ALLY_ROLES:
                reader.Skip("uisbhbii", reader.ReadInt16());
                FamilyNetTip.Close();
                break;
            case NetProtocols.UI_TYPE_VIEW_ROLE_CONTRI:
                reader.Skip("i");
                break;
            case NetProtocols.UI_TYPE_VIEW_ALLY_CHAT:
                reader.Skip("b");
                reader.Skip("ushiw", reader.ReadByte());
                break;
            case NetProtocols.UI_TYPE_VIEW_RED_ROLES:
                reader.Skip("busibi");
                reader.Skip("usib", reader.ReadByte());
                break;
            default:
                return false;
        }
        return true;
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
        if (text.Length > LongestNotice)
            text = text[..LongestNotice] + "…";
        GlobalNotification.instance?.ShowNotification(text, Math.Clamp(size, 13, 40), Math.Clamp(seconds, 0, 30));
    }
}
