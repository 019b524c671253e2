using System.Globalization;
using Economy;

namespace Shopvane;

/// <summary>
/// Lets the shop sell what an online catalogue offers, unless the runtime value "EconomyClient" is false. Its purchases are saved
/// with the game, together with what they brought.
/// </summary>
public sealed class EconomyRoad : SavedComponent, IEconomyGame, IEconomyService
{
    private const int Place = 51;
    private const string Bonus = "bonus", Card = "card";

    private static readonly PerRun<IStoreFront?> store = new(static () => null);

    private EconomyManager? manager;
    private string state = "{}";
    private (long Qid, string PlayerId, string Token) account;
    private Action? paid, cancelled;

    /// <summary>What is being bought now, and how to ask for it again if that fails.</summary>
    private (string Goods, string Price, string Picture, Action Again)? order;

    /// <summary>Whether something is paid for, but the service doesn't answer. Until that is over, no more money is taken.</summary>
    private bool isWaiting;

    /// <summary>Whether the catalogue may sell anything. What was paid for before comes in any case.</summary>
    private bool isSelling;

    public static EconomyRoad? Instance { get; private set; }

    /// <summary>The store that takes the money.</summary>
    public static IStoreFront? Store
    {
        get => store.Value;
        set => store.Value = value;
    }

    private static (long Qid, string PlayerId, string Token) CurrentAccount =>
        DaduClientV2.Singleton.CurrentSessionObject is { } session ? (session.Qid, session.PlayerId, session.SessionToken) : default;

    public override void Attached() => Instance = this;

    public override void Awake() => WQMECOInitializer.SessionIsReady += OnSession;

    public override void OnDestroy() => WQMECOInitializer.SessionIsReady -= OnSession;

    public override void Update()
    {
        if (WQGameManager.VisitMode || manager is null)
            return;
        // Another account has its own purchases at the shop. A payment that is under way ends first.
        if (account != CurrentAccount && !manager.IsBuying)
        {
            state = Json.Write(manager.Write());
            manager.Stop();
            manager = null;
            Open();
        }
        manager?.Update();
    }

    public void Open()
    {
        if (manager is not null || WQGameManager.VisitMode || Store is not { } front || ServiceAddresses.Current.ReceiptKey is not { Length: > 0 } key)
            return;
        var (calls, endpoints) = (ServiceAddresses.Current.OnlineShop, ServiceAddresses.Current.OnlineShopEndpoints);
        var (device, session) = (DeviceInfo.Current, DaduClientV2.Singleton.CurrentSessionObject);
        account = CurrentAccount;
        var configuration = new EconomyConfiguration
        {
            ClientReceiptKey = key, GameVersion = device.AppVersion, Snid = Snid.Anonymous, Qid = session?.Qid.ToString(CultureInfo.InvariantCulture),
            Snuid = session?.Qid.ToString(CultureInfo.InvariantCulture), PlayerId = session?.PlayerId,
            // Calls through the shared services prove by themselves who asks.
            Token = calls.Length > 0 ? session?.SessionToken : null,
            DeviceLanguage = PlayerLanguage.Locale, DeviceLocale = device.Locale,
            GameConfig = Parser.ParseGameConfig(Json.ReadMap(Assets.Load<TextAsset>("config/QXEconomyGameConfigData")?.Text)) ?? GameConfigData.Empty,
        };
        IEconomyService service = calls.Length > 0 ? new EconomyServiceCalls(calls, session?.SessionToken)
            : endpoints.Length > 0 ? new EconomyEndpoints(endpoints, configuration)
            : this;
        manager = new EconomyManager(configuration, Paths.Data, service, front, this);
        manager.Read(Json.ReadMap(state) ?? []);
        StartRoutine(Begin(manager));
    }

    /// <summary>What the catalogue sells in a package's place; null if nothing, or while it is closed.</summary>
    public static Item? OfferFor(ProtoInAppPurchase package)
    {
        if (package.itemCode is not { } code || Instance.Alive() is not { isSelling: true } road)
            return null;
        return road.manager?.Catalog.ItemByCode(code) is { Sku: not null, Price: not null, LocalizedPrice: not null } offer ? offer : null;
    }

    /// <param name="bonus">What the game adds to the offer.</param>
    /// <param name="done">Called when it is paid. The goods come as soon as the service has confirmed that.</param>
    /// <param name="refused">Called if the player changes their mind.</param>
    /// <param name="card">The news card that made this offer, if any. It ends once the goods have come, as the service may still refuse.</param>
    public void Buy(Item offer, IEnumerable<Currency.Item> bonus, Action? done, Action? refused = null, ProtoMotd? card = null)
    {
        if (manager!.IsPaying)
            return;
        if (isWaiting)
        {
            TellThatItComes();
            return;
        }
        var extra = new OrderedMap(bonus.Select(static item => KeyValuePair.Create(item.key, (object?)item.amount)));
        var properties = new OrderedMap { [Bonus] = extra, [Card] = card?.id };
        if (manager.Purchase(offer.Code, properties))
        {
            (paid, cancelled) = (done, refused);
            var goods = Currency.Words(GoodsOf(offer.Adjustments, properties));
            var picture = PackageSale.PackageOf(offer.Code)?.icon ?? "gems-jar";
            order = (goods, PackageSale.PriceOf(offer), picture, () => Buy(offer, bonus, done, refused, card));
        }
        else
            TellThatItComes();
    }

    public static List<Currency.Item> GoodsOf(IEnumerable<AccountAdjustmentRecord> adjustments) =>
    [
        .. adjustments
            .Where(static one => one.IsGrant() && one.Amount > 0)
            .Select(static one => new Currency.Item { key = one.Code, amount = (int)Math.Min(one.Amount, int.MaxValue) }),
    ];

    /// <param name="properties">The properties of the purchase, which contain what the game has added.</param>
    public static List<Currency.Item> GoodsOf(IEnumerable<AccountAdjustmentRecord> adjustments, OrderedMap? properties)
    {
        var goods = GoodsOf(adjustments);
        foreach (var item in goods)
            item.amount += Math.Max(0, properties.GetDictionary(Bonus).OptInt(item.key, 0));
        return goods;
    }

    bool IEconomyGame.HandlePurchase(TransactionRecord purchase)
    {
        if (WQGameManager.VisitMode || !WQEntityChunkManager.AllEntitiesLoaded)
            return false;
        var bought = (RealMoneyPurchase)purchase.Purchase!;
        isWaiting = false;
        order = null;
        PaymentWaitDialog.End();
        Prizes.Give(GoodsOf(purchase.AdjustmentRecords, bought.XData), "EconomyPurchase", Vector3.Zero);
        var offer = manager!.Catalog.ItemBySku(bought.ItemSku!);
        var package = PackageSale.PackageOf(bought.ItemCode ?? offer?.Code);
        if (package is not null)
            PackageSale.Remember(package);
        var price = (bought.ItemPrice ?? offer?.Price)?.Value ?? 0m;
        var payPoint = (bought.ItemXData ?? offer?.XData).OptInt("payPoint", 0);
        PaymentSDK.Count(package?.id ?? "", (float)price, payPoint, Place);
        // In his own shop, Mr Finch thanks the player himself.
        if (StorePanel.Instance == null)
            ToasterHelper.ShowInfoToaster(GameText.Of("pay_thanks"), 1.5f);
        SaleCard.EndOffer(WQProtoDatabase.GetDataByTypeAndId<ProtoMotd>(bought.XData.GetString(Card)));
        return true;
    }

    /// <summary>Purchases are saved in the same file as the money, so a write that fails loses both.</summary>
    void IEconomyGame.Save(Action saved)
    {
        WQGameManager.RequestSaveUserBlob();
        WQGameManager.Instance?.SaveUserBlob(saveImmediate: true);
        App.AtFrameEnd(() => Background.Leave(DiskQueue.Add(() => App.Post(saved))));
    }

    void IEconomyGame.OnPurchasePaid(string itemSku)
    {
        paid?.Invoke();
        if (order is { } now)
            PaymentWaitDialog.Begin(now.Picture);
    }

    void IEconomyGame.OnPurchaseCancel(string itemSku)
    {
        order = null;
        cancelled?.Invoke();
    }

    void IEconomyGame.OnPurchaseError(string itemSku, EconomyErrorCode errorCode)
    {
        isWaiting = false;
        PaymentWaitDialog.End();
        if (order is { } failed)
            GiftPayFailDialog.Open(failed.Goods, failed.Price, failed.Picture, failed.Again);
        else
            ToasterHelper.ShowInfoToaster(GameText.Of("pay_back"), 2f);
        order = null;
    }

    void IEconomyGame.OnPurchaseWarning(string itemSku)
    {
        // The player is told only once, though the shop asks again every minute.
        if (!isWaiting)
            TellThatItComes();
        isWaiting = true;
    }

    void IEconomyGame.OnCatalogChanged() => Log.Info($"The online shop has {manager!.Catalog.Items.Count} offers");

    void IEconomyGame.OnChanged() => WQGameManager.RequestSaveUserBlob();

    /// <summary>Nobody else changes what the player has there, so it is enough to ask once in each run of the game.</summary>
    void IEconomyGame.OnSync(bool isFull) => manager!.StopSyncTimer();

    void IEconomyService.Call(string method, OrderedMap parameters, Action<EconomyAnswer> answer) =>
        DaduClientV2.Singleton.CallImmediate(method, parameters, response =>
        {
            // The game may have begun anew since this was asked.
            if (this != null)
                answer(new EconomyAnswer(response.Map, ErrorCodeOf(response), response.ErrorMessage ?? ""));
        });

    protected override void Exchange(SavedFields fields)
    {
        if (manager is not null && !fields.IsReading)
            state = Json.Write(manager.Write());
        state = fields.Value("state", state, "{}");
        if (fields.IsReading)
            manager?.Read(Json.ReadMap(state) ?? []);
    }

    private IEnumerator Begin(EconomyManager opened)
    {
        yield return Background.Wait(opened.ReadAhead());
        // Meanwhile another player may have signed in.
        if (opened == manager)
            opened.Startup();
    }

    /// <summary>0 if all went well, -1 for an error without a number.</summary>
    private static int ErrorCodeOf(DaduResponse response)
    {
        if (!response.Error)
            return 0;
        return int.TryParse(response.ErrorType, out var code) && code != 0 ? code : -1;
    }

    private static bool IsOwed(OrderedMap? saved) =>
        saved.GetRecords("purchases", TransactionRecord.FromDictionary)
            .Exists(static one => one.Status is TransactionStatus.Pending or TransactionStatus.Processed);

    private static void TellThatItComes() => ToasterHelper.ShowInfoToaster(GameText.Of("pay_later"), 2f);

    private void OnSession()
    {
        isSelling = SavedValue.Read(WQVRuntime.Values, "EconomyClient", true);
        if (isSelling || IsOwed(Json.ReadMap(state)))
            Open();
    }
}
