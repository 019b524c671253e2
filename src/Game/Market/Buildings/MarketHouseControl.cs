namespace Shopvane;

/// <summary>A residential house. It brings more people into the neighbourhood of the market, and earns praise.</summary>
public class MarketHouseControl : MarketBuilding
{
    public int HouseID;

    /// <summary>The waypoint where residents leave the house.</summary>
    [Runtime] public MarketWaypoint? wayPoint;

    [Runtime] public MarketHouseData? HouseData;

    public override MarketBuildingData Data => HouseData!;

    public override (string First, string Second) Benefits => HouseData!.CurHouseConf is { star: > 0 } house
        ? (GameText.Of("VHousePriseDesc", Growth(PraiseOf(house), PraiseOf(HouseData.NextHouseConf!))),
            GameText.Of("VHousePopulationDesc", Growth(house.population, HouseData.NextHouseConf!.population)))
        : (GameText.Of("VHousePriseDesc", LocaleFormatter.formatNumber(PraiseOf(HouseData.NextHouseConf!))),
            GameText.Of(HouseData.CurHouseConf!.desc!));

    /// <summary>How much more praise the next level brings in an hour; 0 at the top.</summary>
    public int NextPraise => PraiseOf(HouseData!.NextHouseConf!) - PraiseOf(HouseData.CurHouseConf!);

    public override string PaymentReason => "HouseUpGrade";

    protected override (string Picture, int Amount) Share => ("praise", HouseData!.CurHouseConf!.haoping);

    protected override string NameKey => $"VHouseName_{HouseID}";

    protected override (string From, string Kind) Statistics => ("8", "住宅");

    public override MarketJzCategory Category => MarketJzCategory.House;

    protected override string Lesson => "QST_FTUE_SuperMarket_House";

    protected override string UnlockTip => GameText.Of("HouseUnlockTips");

    public override void Awake()
    {
        HouseData = MarketHud.isVisitMode
            ? SuperMarketMgr.Instance.someoneHouseDatas.Find(h => h.id == HouseID) ?? new MarketHouseData(HouseID)
            : SuperMarketMgr.AddHouseData(HouseID);
    }

    public override void Start()
    {
        wayPoint = Waypoint(Owner.Name);
        base.Start();
    }

    /// <summary>Every house has a roof of its own colour, but the table only names the pictures of the first one.</summary>
    public override string PictureOf(MarketBuildingConf level) => HouseID > 1 && level.star > 0 ? $"{level.icon}-{HouseID}" : level.icon!;

    protected override void updateMsg()
    {
        base.updateMsg();
        var level = HouseData!.CurHouseConf!;
        Get<Prop>()!.Sprite = PictureOf(level);
        if (level.star > 0)
            lights!.Sprite = $"{level.icon}-lit";
    }

    protected override void RaiseUpGrade(JzUpgradeType type) => MarketNotifications.RaiseMarketHouseUpGrade(HouseData!, type);

    protected override void Give(int times)
    {
        var praise = times * HouseData!.CurHouseConf!.haoping;
        WQEngineNotifications.RaiseDeed(DeedKind.HousePraise, praise);
        MarketHud.Instance!.EarnPraise(bubble.Position with { Z = 0f }, praise);
    }

    /// <summary>How much praise the house earns in an hour.</summary>
    private static int PraiseOf(MarketHouseConf house) => 3600 / house.ProduceTime * house.haoping;
}
