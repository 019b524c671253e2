using System.Globalization;
using Economy;

namespace Shopvane;

/// <summary>
/// Lets the shop sell what an online catalogue offers. It stays closed until the runtime value "EconomyClient" opens it. Its purchases lie in
/// the saved game beside what they brought.
/// </summary>
public sealed class EconomyRoad : SavedComponent, IEconomyGame, IEconomyService
{
    private const int Place = 51;

    private static readonly PerRun<IStoreFront?> store = new(static () => null);

    private EconomyManager? manager;
    private string state = "{}";
    private Action? paid;

    public static EconomyRoad? Instance { get; private set; }

    /// <summary>Takes the money for it.</summary>
    public static IStoreFront? Store
    {
        get => store.Value;
        set => store.Value = value;
    }

    public override void Attached() => Instance = this;

    public override void Awake() => WQMECOInitializer.SessionIsReady += OnSession;

    public override void OnDestroy() => WQMECOInitializer.SessionIsReady -= OnSession;

    public override void Update()
    {
        if (!WQGameManager.VisitMode)
            manager?.Update();
    }

    public void Open()
    {
        if (manager is not null || Store is not { } front || ServiceAddresses.Current.ReceiptKey is not { Length: > 0 } key)
            return;
        var address = ServiceAddresses.Current.OnlineShop;
        var (device, session) = (DeviceInfo.Current, DaduClientV2.Singleton.CurrentSessionObject);
        var configuration = new EconomyConfiguration
        {
            ClientReceiptKey = key, GameVersion = device.AppVersion, Snid = Snid.Anonymous, Qid = session?.Qid.ToString(CultureInfo.InvariantCulture),
            Snuid = session?.Qid.ToString(CultureInfo.InvariantCulture),
            // The calls that all services share prove by themselves who asks.
            Token = address.Length > 0 ? session?.SessionToken : null,
            DeviceLanguage = PlayerLanguage.Locale, DeviceLocale = device.Locale,
        };
        IEconomyService service = address.Length > 0 ? new EconomyServiceCalls(address, session?.SessionToken) : this;
        manager = new EconomyManager(configuration, Paths.Data, service, front, this);
        manager.Read(Json.ReadMap(state) ?? []);
        manager.Startup();
    }

    /// <summary>What the catalogue sells in a package's place; null while the road is closed.</summary>
    public static Item? OfferFor(ProtoInAppPurchase package) => package.itemCode is { } code ? Instance.Alive()?.manager?.Catalog.ItemByCode(code) : null;

    /// <param name="done">It is paid, and comes as soon as the service has said so.</param>
    public void Buy(Item offer, Action done)
    {
        if (manager!.Purchase(offer.Code))
            paid = done;
        else
            ToasterHelper.ShowInfoToaster(GameText.Of("pay_later"), 2f);
    }

    public static List<Currency.Item> GoodsOf(IEnumerable<AccountAdjustmentRecord> adjustments) =>
        [.. adjustments.Where(static one => one.IsGrant() && one.Amount > 0).Select(static one => new Currency.Item { key = one.Code, amount = (int)Math.Min(one.Amount, int.MaxValue) })];

    bool IEconomyGame.HandlePurchase(TransactionRecord purchase)
    {
        if (WQGameManager.VisitMode || !WQEntityChunkManager.AllEntitiesLoaded)
            return false;
        PaymentSDK.Deliver(GoodsOf(purchase.AdjustmentRecords), "EconomyPurchase", Vector3.Zero);
        var offer = manager!.Catalog.ItemBySku(purchase.Purchase!.ItemSku!);
        var payPoint = (offer?.XData).OptInt("payPoint", 0);
        PaymentSDK.Count(IAPManager.PackageAt(payPoint)?.id ?? "", (float)(offer?.Price?.Value ?? 0m), payPoint, Place);
        ToasterHelper.ShowInfoToaster(GameText.Of("pay_thanks"), 1.5f);
        return true;
    }

    /// <summary>The money lies in the same file, so a write that fails loses both.</summary>
    void IEconomyGame.Save(Action saved)
    {
        WQGameManager.RequestSaveUserBlob();
        WQGameManager.Instance?.SaveUserBlob(true);
        App.Post(saved);
    }

    void IEconomyGame.OnPurchasePaid(string itemSku) => paid?.Invoke();

    void IEconomyGame.OnPurchaseCancel(string itemSku) { }

    void IEconomyGame.OnPurchaseError(string itemSku, EconomyErrorCode errorCode) => ToasterHelper.ShowInfoToaster(GameText.Of("pay_back"), 2f);

    void IEconomyGame.OnPurchaseWarning(string itemSku) => ToasterHelper.ShowInfoToaster(GameText.Of("pay_later"), 2f);

    void IEconomyGame.OnCatalogChanged() => Log.Info($"The online shop has {manager!.Catalog.Items.Count} offers");

    void IEconomyService.Call(string method, OrderedMap parameters, Action<EconomyAnswer> answer) => DaduClientV2.Singleton.CallImmediate(method, parameters, response =>
    {
        // Whoever asked may belong to a game that has begun anew since.
        if (this != null)
            answer(new EconomyAnswer(response.Map, !response.Error ? 0 : int.TryParse(response.ErrorType, out var code) && code != 0 ? code : -1, response.ErrorMessage ?? ""));
    });

    protected override void Exchange(SavedFields fields)
    {
        if (manager is not null && !fields.IsReading)
            state = Json.Write(manager.Write());
        state = fields.Value("state", state, "{}");
        if (fields.IsReading)
            manager?.Read(Json.ReadMap(state) ?? []);
    }

    private void OnSession()
    {
        if (SavedValue.Read(WQVRuntime.Values, "EconomyClient", false))
            Open();
    }
}
