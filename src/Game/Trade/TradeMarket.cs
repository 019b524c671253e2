using System.Globalization;

namespace Shopvane;

/// <summary>
/// The player's side of a market where neighbours and the player offer lots of goods. What is paid or handed over is taken
/// at once, and comes back if the market refuses.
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
    /// Changes that the market was asked for, until it is known whether they were made: to collect the money of a sold lot, to put a lot on sale, or
    /// to rent a locked place. For a rent, item and amount are the gems that were paid.
    /// </summary>
    private readonly List<SeafarerOffer> unheard = [];

    private List<string> buyQueue = [];
    private long nextGlobalOfferSync;
    private int refreshDay, refreshes;

    /// <summary>The name of the market in requests.</summary>
    protected abstract string Logic { get; }

    /// <summary>The valley's sellers whom the player was shown last.</summary>
    public List<SellerOffers> GlobalSellers { get; private set; } = [];

    /// <summary>The player's places, as they were last seen.</summary>
    public List<SeafarerOffer> Mine { get; private set; } = [];

    /// <summary>How many lots are sold and still have their money in the place.</summary>
    public int Sold => Mine.Count(static offer => offer.status == SeafarerOfferStatus.STATUS_SOLD);

    /// <summary>How much money waits in all places.</summary>
    public int SoldFor => Mine.Where(static offer => offer.status == SeafarerOfferStatus.STATUS_SOLD).Sum(static offer => offer.Total);

    /// <summary>How often the player can still call other sellers today.</summary>
    public int RefreshesLeft
    {
        get
        {
            if (OnceADay.IsNewDay(ref refreshDay))
                refreshes = 0;
            return MostRefreshes - refreshes;
        }
    }

    public override void Awake() => WQEntityChunkManager.LoadAddedEntitiesComplete += AskForSales;

    public override void OnDestroy() => WQEntityChunkManager.LoadAddedEntitiesComplete -= AskForSales;

    public override void OnApplicationPause(bool paused)
    {
        if (!paused)
            AskForSales();
    }

    public int SecondsUntilNextSync() => Math.Max(0, (int)WQTime.SecondsUntil(nextGlobalOfferSync));

    /// <summary>Brings other sellers the next time that they are fetched.</summary>
    public void SpeedUpNextGlobalOfferTime()
    {
        refreshes = MostRefreshes - RefreshesLeft + 1;
        nextGlobalOfferSync = 0;
        WQGameManager.RequestSaveUserBlob();
    }

    /// <summary>Whether today's purchases leave room for one more.</summary>
    public bool CanBuy()
    {
        // Purchases in the future were made by a wrong clock.
        buyQueue.RemoveAll(static time =>
            !long.TryParse(time, CultureInfo.InvariantCulture, out var bought) || bought < WQTime.CurrentUnix() - Day || bought > WQTime.CurrentUnix());
        return buyQueue.Count == 0 || buyQueue.Count < WQProtoDatabase.GetSetting("SeafaringBuyLimit");
    }

    public void Request_GetMine(Action<string?> done)
    {
        // The answer knows nothing of changes that are asked for after it.
        List<SeafarerOffer> asked = [.. unheard];
        Send(text =>
        {
            // A deal that is under way has already changed the places that the player sees.
            if (pending.Count == 0)
            {
                Mine = SeafarerOffer.LoadList(Json.ReadMap(text)?.GetValueOrDefault("cells"));
                asked.ForEach(Settle);
            }
            RemindOfRent();
            done(null);
        }, done, "type={0}", (int)MessageCode.TYPE_GET_MINE);
    }

    /// <summary>Keeps asking for the player's places, for a window that shows them: goods may be sold and rents may end while it is open.</summary>
    /// <param name="done">Called after each answer, with what went wrong.</param>
    public IEnumerator KeepAskingForMine(Action<string?> done)
    {
        while (true)
        {
            Request_GetMine(done);
            yield return Wait.RealSeconds(SecondsBetweenLooks);
        }
    }

    /// <summary>The valley's sellers stay for a while, but friends are asked anew each time.</summary>
    public void FetchSellers(TradingTab tab, Action<List<SellerOffers>, string?> done)
    {
        var isGlobal = tab == TradingTab.Global;
        if (isGlobal && GlobalSellers.Count > 0 && SecondsUntilNextSync() > 0)
        {
            done(GlobalSellers, null);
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
                (GlobalSellers, nextGlobalOfferSync) = (sellers, WQTime.CurrentUnix() + WQProtoDatabase.GetSetting("SeafaringRandomOfferTime"));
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

    /// <summary>Asks for a number: how many lots were sold, or how many a friend has on sale.</summary>
    public void AskCount(MessageCode question, string friend, Action<int> done) =>
        Send(text => done(Number(text)), static _ => { }, "type={0}&fId={1}", (int)question, friend);

    /// <summary>Plans a reminder of the rents that run out, if the player can do something about it.</summary>
    protected virtual void RemindOfRent() { }

    protected override void Exchange(SavedFields fields)
    {
        nextGlobalOfferSync = fields.WaitEnd("nextGlobalOfferSync", nextGlobalOfferSync, WQProtoDatabase.GetSetting("SeafaringRandomOfferTime"));
        refreshDay = fields.Value("refreshDay", refreshDay);
        refreshes = fields.Value("refreshes", refreshes);
        buyQueue = fields.Texts("buyQueue", buyQueue);
        fields.Records("globalSellers", GlobalSellers);
        fields.Records("unheard", unheard);
    }

    /// <summary>Signs and the greeting tell about sales before the player has looked at the places.</summary>
    private void AskForSales()
    {
        if (!WQGameManager.VisitMode && WQLevelManager.CurLevel >= SeafarerManager_New.UnlockLevel)
            Request_GetMine(static _ => { });
    }

    private static int Number(string text) => int.TryParse(text, CultureInfo.InvariantCulture, out var number) ? number : 0;

    /// <summary>Calls exactly one of the two, a frame later or more.</summary>
    private void Send(Action<string> done, Action<string> failed, string form, params object[] args) => Send(done, failed, failed, form, args);

    /// <param name="lost">Called in place of <paramref name="failed"/> if the question was sent, as the market may have heard it.</param>
    private void Send(Action<string> done, Action<string> failed, Action<string> lost, string form, params object[] args) => SocialNet.sendWithCheck(request =>
    {
        if (SocialNet.checkRequestForErrors(request, isTip: false))
            (request is null ? failed : lost)(SocialNet.sendWithCheckResult is { Length: > 0 } problem ? problem : GameText.Of("net_failed"));
        else
            done(request!.response!.Text);
    }, $"logic={Logic}&{form}", args);
}
