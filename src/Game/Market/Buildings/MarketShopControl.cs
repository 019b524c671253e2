namespace Shopvane;

/// <summary>A shop of the street. It earns coins, and now and then recipe notes for the goods factory.</summary>
public class MarketShopControl : MarketBuilding
{
    /// <summary>The recipe notes, which pay for better goods in the factory.</summary>
    private const string RecipeNote = "YJ_A";

    private static readonly Color Closed = Color.Parse("#E8E3DE");

    public int ShopID;
    public ShopCategory shopCategory;

    /// <summary>The waypoint at the door, where visitors go in.</summary>
    [Runtime] public MarketWaypoint? shopPoint;

    /// <summary>The waypoint that visitors walk to when they leave.</summary>
    [Runtime] public MarketWaypoint? endPoint;

    [Runtime] public MarketShopData? ShopData;

    public override MarketBuildingData Data => ShopData!;

    public override (string First, string Second) Benefits => ShopData!.CurShopConf is { star: > 0 } shop
        ? (GameText.Of("VShopCoinDesc", Growth(IncomeOf(shop), IncomeOf(ShopData.NextShopConf!))), GameText.Of("VShopYJDesc"))
        : (GameText.Of("VShopCoinDesc", LocaleFormatter.formatNumber(IncomeOf(ShopData.NextShopConf!))), GameText.Of(ShopData.CurShopConf!.desc!));

    public override string PaymentReason => "ShopUpGrade";

    protected override (string Picture, int Amount) Share => ("coin", ShopData!.CurShopConf!.currency);

    protected override string NameKey => ShopData!.CurShopConf!.name!;

    protected override (string From, string Kind) Statistics => ("18", "商铺");

    public override MarketJzCategory Category => MarketJzCategory.Shop;

    protected override string Lesson => shopCategory == ShopCategory.Breakfast ? "QST_FTUE_SuperMarket_Breakfast" : "";

    protected override string UnlockTip => GameText.Of("ShopUnlockTips", Title);

    public override void Awake()
    {
        ShopData = MarketHud.isVisitMode
            ? SuperMarketMgr.Instance.someoneShopDatas.Find(s => s.id == ShopID) ?? new MarketShopData(ShopID, (int)shopCategory)
            : SuperMarketMgr.AddShopData(ShopID, (int)shopCategory);
    }

    public override void Start()
    {
        (shopPoint, endPoint) = (Waypoint(Owner.Name), Waypoint("pos0"));
        base.Start();
    }

    /// <summary>How many coins a visitor spends in the shop.</summary>
    public int BuyerIncome() =>
        ShopData?.CurShopConf is { star: var star } ? Rng.Range(MarketConst.ShopPayRateMin * star, MarketConst.ShopPayRateMax * star + 1) : 0;

    protected override void updateMsg()
    {
        base.updateMsg();
        Get<Prop>()!.color = ShopData!.curLevel > 0 ? Color.White : Closed;
    }

    protected override void RaiseUpGrade(JzUpgradeType type) => MarketNotifications.RaiseMarketShopUpGrade(ShopData!, type);

    protected override void Give(int times)
    {
        var shop = ShopData!.CurShopConf!;
        MarketDoober.Burst(bubble.Position, "coin", times * shop.currency);
        WQEngineNotifications.RaiseDeed(DeedKind.StreetCoins, times * shop.currency);
        SuperMarket.Instance?.PlayCoinSound();
        var notes = 0;
        for (var i = 0; i < times; i++)
            if (Rng.Range(0, 100) < shop.probability)
                notes += shop.yanJiuDianCount;
        if (notes == 0 || MarketConfManager.instance!.GetYanJiuDianConf((YanJiuDianCategory)shop.yanJiuDian)?.id is not { } kind)
            return;
        var pickup = WQUIManager.Instance!.CreateMyDoober(kind, notes, bubble.Position with { Z = 0f }, 0f, grantImmediate: false, 1, 0).Get<MyDoober>()!;
        pickup.staysNear = true;
        if (kind != RecipeNote)
            return;
        if (SuperMarket.Instance.Alive()?.gongchang is { } factory)
            pickup.desPos = factory.Position;
        if (!Lessons.IsOnRails() && !MarketGuideManager.IsFactoryComplete() && SuperMarketMgr.Instance.curPriseLevel >= unlockLevel)
            SuperMarket.Teach("QST_FTUE_SuperMarket_Factory_01");
    }

    /// <summary>How many coins the shop earns in an hour.</summary>
    private static int IncomeOf(MarketShopConf shop) => 3600 / shop.outputTime * shop.currency;
}
