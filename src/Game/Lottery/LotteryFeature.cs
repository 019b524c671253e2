using QXNet;

namespace Shopvane;

/// <summary>Draws, the raffle and red packets.</summary>
public sealed class LotteryFeature : Feature
{
    private const string RedPacket = "wbliiww";
    private const int LeastRedPacket = 23;

    /// <summary>The notice that a packet has to wait. It opens only once, however often the server repeats that.</summary>
    private static WQGenericMultifunctionDialog? redPacketWaits;

    public override IEnumerable<HudEntry> HudEntries =>
    [
        new(HudGroup.Today, 6, "RedPacket", "red-packet", "ui_RedPacket")
        {
            Place = HudPlace.Farm, Level = 5, Opens = BezierHongBao.OpenFromBook, IsThere = static () => BezierHongBao.Instance != null,
            Waiting = static () => BezierHongBao.WaitsInBook ? 1 : 0,
        },
        new(HudGroup.Today, 9, "Draw", "lucky-ticket", "Market:Draw")
        {
            Place = HudPlace.Market, Dialog = "TotalLuckDrawDialog", Waiting = static () => SuperMarketMgr.ShowRedPointAlert_LuckDraw() ? 1 : 0,
        },
        new(HudGroup.Today, 9, "Wheel", "lucky-wheel", "Market:Wheel")
        {
            Place = HudPlace.Market, Dialog = "SocialDailyBonusDialog", Waiting = static () => SocialDailyBonusManager_New.Instance?.SpinsLeft ?? 0,
        },
        new(HudGroup.Places, 12, "Lottery", "raffle-drum", "ui_Lottery")
        {
            Place = HudPlace.Farm, Level = 6, AppearsAt = 15, Spot = new(-310f, -165f), Dialog = "YiYuanRoravBao",
            IsThere = static () => !GameCenter.isClear, Waiting = static () => Raffle.ToCollect, Deeds = Raffle.Deeds,
        },
    ];

    public override void AddManagers(SceneObject managers) => managers.Add<SocialDailyBonusManager_New>();

    public override void Entered()
    {
        RedPacketPost.SendOwed();
        Raffle.AskForTickets();
    }

    public override bool Answered(uint operation, byte result)
    {
        if (operation != NetProtocols.C_UI_BAO_CLICK)
            return false;
        Raffle.TakeTicket();
        return true;
    }

    public override bool Read(ushort module, DataStream reader)
    {
        switch (module)
        {
            case NetProtocols.UI_TYPE_REDPACK:
                QxLog.Info("Get Red Packet");
                RedPacketNews.Take(reader);
                // Sometimes the packet follows a second time, for the chat.
                if (reader.HoldsMore(LeastRedPacket))
                    reader.Skip(RedPacket);
                break;
            case NetProtocols.UI_TYPE_RESULT:
                var result = reader.ReadByte();
                OpenRedPacket.SOpen(result);
                RedPacketNews.ClickRedPacket(result);
                break;
            case NetProtocols.UI_TYPE_LIST:
                RedPacketList.SList(reader);
                break;
            case NetProtocols.UI_TYPE_RP_OVER:
                RedPacketNews.RPOver(reader.ReadString16());
                break;
            case NetProtocols.UI_TYPE_REDPACKSIZE:
                // The player's own packet waits behind others.
                if (reader.ReadInt32() >= 2 && redPacketWaits == null)
                    redPacketWaits = WQGenericDialog.Open(
                        VLoc.T("Dialogs", "RedPacket_Title"), GameText.Of("red_packet_waits"), GameText.Of("button_ok"), null);
                break;
            case NetProtocols.UI_TYPE_BAOINFO:
                Raffle.TakeInfo(RoravBaoInfo.Read(reader));
                break;
            case NetProtocols.UI_TYPE_BAORECORD:
                Raffle.TakeRecord(RoravBaoRecord.Read(reader));
                break;
            case NetProtocols.UI_TYPE_BAOAWARD:
                Raffle.TakeAward(reader.ReadByte(), reader.ReadString16());
                break;
            default:
                return false;
        }
        return true;
    }
}
