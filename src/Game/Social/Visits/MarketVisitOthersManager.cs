using QXGame;

namespace Shopvane;

/// <summary>Brings the player to other markets: those of the neighbours, who live in the game, and those that the game server sends.</summary>
public static class MarketVisitOthersManager
{
    private static readonly PerRun<VisitFocusArea> Focus = new(static () => VisitFocusArea.Market);

    /// <summary>The part of the market that the player came for.</summary>
    public static VisitFocusArea FocusArea => Focus.Value;

    /// <summary>Goes to a market behind clouds; from the farm, by way of the player's own market. False when already there, or on the way.</summary>
    public static bool Visit(ulong visitUid, VisitFocusArea area)
    {
        if (CloudTransition.flag)
            return false;
        if (OnTheFarm.IsThere)
        {
            MarketWay.Go(() => Visit(visitUid, area));
            return true;
        }
        if (MarketHud.isVisitMode && ParkSystemManager.Instance.FriendUid == visitUid)
        {
            MarketTools.Notice("InOthersMarket");
            return false;
        }
        if (GetNeighbour(visitUid) is { } neighbour)
        {
            FriendSystemManager.visitHomeBytes = NeighbourMarket.Pack(neighbour);
            return Enter(visitUid, area);
        }
        FmRequest.SendWithReconnect(
            NetProtocols.C_UI_FRIEND_VISIT, (int)NetProtocols.C_UI_FRIEND_VISIT, _ => Enter(visitUid, area), null,
            "lb", (long)visitUid, (byte)0);
        return true;
    }

    /// <summary>A player's name and face; null for somebody who is unknown here.</summary>
    public static OthersInfo? GetOthersInfoByUid(ulong uid) =>
        GetNeighbour(uid) is { } neighbour ? new OthersInfo(neighbour.NameInPlayersLanguage, neighbour.headIcon)
        : FriendSystemManager.FriendList.Find(friend => friend.uid == uid) is { } friend ? new OthersInfo(friend.name, friend.headIcon)
        : null;

    /// <summary>Whether a market's praise has opened its car park.</summary>
    public static bool UserParkUnlock(ulong uid) => uid == (ulong)ParkSystemManager.SelfUid
        ? MarketConst.ParkSysUnlock
        : MarketConfManager.instance!.GetPriseLevel(SuperMarketMgr.Instance.someonePrise) >= MarketConst.ParkUnlockLevel;

    private static PlayerConf? GetNeighbour(ulong uid) => MarketConfManager.instance!.lstPlayersConf.Find(player => (ulong)player.uid == uid);

    private static bool Enter(ulong uid, VisitFocusArea area)
    {
        // The player may have gone elsewhere before the answer came.
        if (CloudTransition.flag || OnTheFarm.IsThere)
            return false;
        var (parks, before) = (ParkSystemManager.Instance, ParkSystemManager.Instance.FriendUid);
        (parks.FriendUid, Focus.Value) = (uid, area);
        if (MarketDataManager.Instance!.ReceiveFriendBlob())
            return true;
        parks.FriendUid = before;
        return false;
    }
}
