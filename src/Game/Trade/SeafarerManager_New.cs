using System.Globalization;

namespace Shopvane;

/// <summary>
/// The player's side of all stalls: the own one, friends' and those of the whole valley. What is paid or handed over is taken at once, and
/// comes back when the market refuses.
/// </summary>
public partial class SeafarerManager_New : SavedComponent
{
    public enum MessageCode
    {
        TYPE_GET_MINE = 0,
        TYPE_SELL = 1,
        TYPE_GET_WORLD = 2,
        TYPE_GET_FRIEND = 3,
        TYPE_GET_RENT = 4,
        TYPE_BUYITEM = 5,
        TYPE_RECEIVE_SOLD = 6,
        TYPE_CHECKSOLD = 7,
        TYPE_FRIEND = 8,
        TYPE_FRISELLING = 9,
    }

    public const string MarketStand = "Market_Stand_01";

    private const int Day = 86400, MostRefreshes = 20;

    /// <summary>Offers whose answer is still to come.</summary>
    private readonly HashSet<string> pending = [];

    private List<string> buyQueue = [];
    private List<SellerOffers> globalSellers = [];
    private long nextGlobalOfferSync;
    private int refreshDay, refreshes;

    public static SeafarerManager_New? Instance { get; private set; }

    /// <summary>The own stall as it was last seen.</summary>
    public List<SeafarerOffer> Mine { get; private set; } = [];

    public bool HasSoldOffersToCollect => Mine.Exists(static offer => offer.status == SeafarerOfferStatus.STATUS_SOLD);

    public static int UnlockLevel => WQProtoDatabase.GetDataByTypeAndId<ProtoBuilding>(MarketStand)?.levelUnlock ?? 0;

    public override void Attached() => Instance = this;

    /// <summary>Opens the stalls, or tells from which level on there are any.</summary>
    public static void OpenBuyDialog(TradingTab tab)
    {
        if (WQLevelManager.CurLevel < UnlockLevel)
            TellLocked();
        else
            WQUIManager.Instance?.OpenCustomDialog<CommunityDialog>()?.Setup(tab);
    }

    public static void TellLocked() => GenericLockedPanel.SpawnGenericLockedDialog(
        UnlockLevel, "seafarer_intro_title", "seafarer_locked_unlockLevel", "seafarer_locked_message", GenericLockedPanel.IconType.Farmstand);

    /// <summary>Goes to the stall of the friend who is being visited.</summary>
    public static void Request_GetFriend()
    {
        if (NeighborVisitManager.curFriendInfo is { } friend)
            WQUIManager.Instance?.OpenCustomDialog<FriendSellDialog>()?.Setup(friend);
    }

    /// <summary>How often other stalls can still be called today.</summary>
    public int RefreshesLeft => refreshDay == Today ? MostRefreshes - refreshes : MostRefreshes;

    private static int Today => DateOnly.FromDateTime(Clock.LocalNow).DayNumber;

    public int SecondsUntilNextSync() => Math.Max(0, (int)WQTime.SecondsUntil(nextGlobalOfferSync));

    /// <summary>Other stalls come at the next look.</summary>
    public void SpeedUpNextGlobalOfferTime()
    {
        (refreshes, refreshDay) = (MostRefreshes - RefreshesLeft + 1, Today);
        nextGlobalOfferSync = 0;
        WQGameManager.RequestSaveUserBlob();
    }

    /// <summary>Whether today's purchases leave room for one more.</summary>
    public bool CanBuy()
    {
        buyQueue.RemoveAll(static time => long.Parse(time, CultureInfo.InvariantCulture) < WQTime.CurrentUnix() - Day);
        return buyQueue.Count == 0 || buyQueue.Count < WQProtoDatabase.GetSetting("SeafaringBuyLimit");
    }

    public void Request_GetMine(Action<string?> done) => Send(text =>
    {
        Mine = SeafarerOffer.LoadList(Json.ReadMap(text)?.GetValueOrDefault("cells"));
        done(null);
    }, done, "logic=Shop&type={0}", (int)MessageCode.TYPE_GET_MINE);

    /// <summary>The valley's stalls stay for a while; friends' are looked at anew each time.</summary>
    public void FetchSellers(TradingTab tab, Action<List<SellerOffers>, string?> done)
    {
        var isGlobal = tab == TradingTab.Global;
        if (isGlobal && globalSellers.Count > 0 && SecondsUntilNextSync() > 0)
        {
            done(globalSellers, null);
            return;
        }
        Send(text =>
        {
            var sellers = SellerOffers.LoadList(text);
            if (isGlobal)
            {
                (globalSellers, nextGlobalOfferSync) = (sellers, WQTime.CurrentUnix() + WQProtoDatabase.GetSetting("SeafaringRandomOfferTime"));
                WQGameManager.RequestSaveUserBlob();
            }
            done(sellers, null);
        }, problem => done([], problem), "logic=Shop&type={0}", (int)(isGlobal ? MessageCode.TYPE_GET_WORLD : MessageCode.TYPE_GET_FRIEND));
    }

    public void FetchFriend(string friend, Action<List<SeafarerOffer>, string?> done) => Send(
        text => done(SeafarerOffer.LoadList(Json.Read(text)).FindAll(static offer => offer.status == SeafarerOfferStatus.STATUS_SELLING && offer.IsSound), null),
        problem => done([], problem), "logic=Shop&type={0}&fId={1}", (int)MessageCode.TYPE_FRIEND, friend);

    /// <summary>Answers with a number: how many lots were sold, or how many a friend has on sale.</summary>
    public void AskCount(MessageCode question, string friend, Action<int> done) =>
        Send(text => done(Number(text)), static _ => { }, "logic=Shop&type={0}&fId={1}", (int)question, friend);

    protected override void Exchange(SavedFields fields)
    {
        nextGlobalOfferSync = fields.Value("nextGlobalOfferSync", nextGlobalOfferSync);
        refreshDay = fields.Value("refreshDay", refreshDay);
        refreshes = fields.Value("refreshes", refreshes);
        buyQueue = fields.Texts("buyQueue", buyQueue);
        fields.Records("globalSellers", globalSellers);
    }

    private static int Number(string text) => int.TryParse(text, CultureInfo.InvariantCulture, out var number) ? number : 0;

    /// <summary>Whoever asked hears exactly one of the two, a frame later or more.</summary>
    private static void Send(Action<string> done, Action<string> failed, string form, params object[] args) => SocialNet.sendWithCheck(request =>
    {
        if (SocialNet.checkRequestForErrors(request, false))
            failed(SocialNet.sendWithCheckResult is { Length: > 0 } problem ? problem : GameText.Of("net_failed"));
        else
            done(request!.response!.Text);
    }, form, args);
}
