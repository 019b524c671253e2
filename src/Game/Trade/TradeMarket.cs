using System.Globalization;

namespace Shopvane;

/// <summary>
/// The player's side of a market where neighbours offer lots of goods, and the player too. What is paid or handed over is taken at once,
/// and comes back when the market refuses.
/// </summary>
public abstract partial class TradeMarket : SavedComponent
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

    private const int Day = 86400, MostRefreshes = 20;
    private const float SecondsBetweenLooks = 10f;

    /// <summary>Offers whose answer is still to come.</summary>
    private readonly HashSet<string> pending = [];

    /// <summary>
    /// What the market was asked for until it is heard: the money for a sold lot, a place for a lot on sale, or the rent of a locked place, whose
    /// item and amount are the gems paid for it.
    /// </summary>
    private readonly List<SeafarerOffer> unheard = [];

    private List<string> buyQueue = [];
    private List<SellerOffers> globalSellers = [];
    private long nextGlobalOfferSync;
    private int refreshDay, refreshes;

    /// <summary>Whom the questions are for.</summary>
    protected abstract string Logic { get; }

    /// <summary>The own places as they were last seen.</summary>
    public List<SeafarerOffer> Mine { get; private set; } = [];

    /// <summary>Lots whose money waits there.</summary>
    public int Sold => Mine.Count(static offer => offer.status == SeafarerOfferStatus.STATUS_SOLD);

    /// <summary>The money that waits there.</summary>
    public int SoldFor => Mine.Where(static offer => offer.status == SeafarerOfferStatus.STATUS_SOLD).Sum(static offer => offer.Total);

    /// <summary>How often other sellers can still be called today.</summary>
    public int RefreshesLeft => refreshDay == Today ? MostRefreshes - refreshes : MostRefreshes;

    private static int Today => DateOnly.FromDateTime(Clock.LocalNow).DayNumber;

    public override void Awake() => WQEntityChunkManager.LoadAddedEntitiesComplete += AskForSales;

    public override void OnDestroy() => WQEntityChunkManager.LoadAddedEntitiesComplete -= AskForSales;

    public int SecondsUntilNextSync() => Math.Max(0, (int)WQTime.SecondsUntil(nextGlobalOfferSync));

    /// <summary>Others come at the next look.</summary>
    public void SpeedUpNextGlobalOfferTime()
    {
        (refreshes, refreshDay) = (MostRefreshes - RefreshesLeft + 1, Today);
        nextGlobalOfferSync = 0;
        WQGameManager.RequestSaveUserBlob();
    }

    /// <summary>Whether today's purchases leave room for one more.</summary>
    public bool CanBuy()
    {
        // What was bought tomorrow was bought by a wrong clock.
        buyQueue.RemoveAll(static time =>
            !long.TryParse(time, CultureInfo.InvariantCulture, out var bought) || bought < WQTime.CurrentUnix() - Day || bought > WQTime.CurrentUnix());
        return buyQueue.Count == 0 || buyQueue.Count < WQProtoDatabase.GetSetting("SeafaringBuyLimit");
    }

    public void Request_GetMine(Action<string?> done)
    {
        // The answer knows nothing of what is asked for after it.
        List<SeafarerOffer> asked = [.. unheard];
        Send(text =>
        {
            // What is under way changes the places as the player sees them.
            if (pending.Count == 0)
            {
                Mine = SeafarerOffer.LoadList(Json.ReadMap(text)?.GetValueOrDefault("cells"));
                asked.ForEach(Settle);
            }
            RemindOfRent();
            done(null);
        }, done, "type={0}", (int)MessageCode.TYPE_GET_MINE);
    }

    /// <summary>The valley's sellers stay for a while; friends' are looked at anew each time.</summary>
    public void FetchSellers(TradingTab tab, Action<List<SellerOffers>, string?> done)
    {
        var isGlobal = tab == TradingTab.Global;
        if (isGlobal && globalSellers.Count > 0 && SecondsUntilNextSync() > 0)
        {
            done(globalSellers, null);
            return;
        }
        var form = isGlobal
            ? $"type={(int)MessageCode.TYPE_GET_WORLD}&limit={SavedValue.Read(WQVRuntime.Current, "TradingQueryLimit", 7)}"
            : $"type={(int)MessageCode.TYPE_GET_FRIEND}";
        Send(text =>
        {
            var sellers = SellerOffers.LoadList(text);
            if (isGlobal)
            {
                sellers = SellerOffers.PrioritizeUsersByOfferLevel(sellers);
                (globalSellers, nextGlobalOfferSync) = (sellers, WQTime.CurrentUnix() + WQProtoDatabase.GetSetting("SeafaringRandomOfferTime"));
                WQGameManager.RequestSaveUserBlob();
            }
            done(sellers, null);
        }, problem => done([], problem), form);
    }

    public void FetchFriend(string friend, Action<List<SeafarerOffer>, string?> done) => Send(text =>
    {
        var offers = SeafarerOffer.LoadList(Json.Read(text));
        done(offers.FindAll(static offer => offer.status == SeafarerOfferStatus.STATUS_SELLING && offer.IsSound), null);
    }, problem => done([], problem), "type={0}&fId={1}", (int)MessageCode.TYPE_FRIEND, friend);

    /// <summary>Answers with a number: how many lots were sold, or how many a friend has on sale.</summary>
    public void AskCount(MessageCode question, string friend, Action<int> done) =>
        Send(text => done(Number(text)), static _ => { }, "type={0}&fId={1}", (int)question, friend);

    protected override void Exchange(SavedFields fields)
    {
        nextGlobalOfferSync = fields.WaitEnd("nextGlobalOfferSync", nextGlobalOfferSync, WQProtoDatabase.GetSetting("SeafaringRandomOfferTime"));
        refreshDay = fields.Value("refreshDay", refreshDay);
        refreshes = fields.Value("refreshes", refreshes);
        buyQueue = fields.Texts("buyQueue", buyQueue);
        fields.Records("globalSellers", globalSellers);
        fields.Records("unheard", unheard);
    }

    /// <summary>The signs and the greeting tell of what was sold before the player has looked there.</summary>
    private void AskForSales()
    {
        if (!WQGameManager.VisitMode && WQLevelManager.CurLevel >= SeafarerManager_New.UnlockLevel)
            Request_GetMine(static _ => { });
    }

    private static int Number(string text) => int.TryParse(text, CultureInfo.InvariantCulture, out var number) ? number : 0;

    /// <summary>Whoever asked hears exactly one of the two, a frame later or more.</summary>
    private void Send(Action<string> done, Action<string> failed, string form, params object[] args) => Send(done, failed, failed, form, args);

    /// <param name="lost">In place of <paramref name="failed"/> when the question was sent: the market may have heard it.</param>
    private void Send(Action<string> done, Action<string> failed, Action<string> lost, string form, params object[] args) => SocialNet.sendWithCheck(request =>
    {
        if (SocialNet.checkRequestForErrors(request, false))
            (request is null ? failed : lost)(SocialNet.sendWithCheckResult is { Length: > 0 } problem ? problem : GameText.Of("net_failed"));
        else
            done(request!.response!.Text);
    }, $"logic={Logic}&{form}", args);
}
