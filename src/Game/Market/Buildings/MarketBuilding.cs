namespace Shopvane;

/// <summary>
/// A building of the street. Once open, it earns something every few minutes; the earnings of up to
/// two hours wait under its bubble. A tap on the building shows what the next level brings.
/// </summary>
public abstract class MarketBuilding : Component
{
    /// <summary>The praise level that opens the street.</summary>
    public const int StreetLevel = 7;

    private const float OpeningSeconds = 3f;

    public int unlockLevel = StreetLevel;

    /// <summary>Shown while there is something to collect.</summary>
    public SceneObject bubble;

    /// <summary>The sign on a building that isn't open yet.</summary>
    public SceneObject? Lock;

    /// <summary>Flies up when the building opens.</summary>
    public SceneObject? confetti;

    /// <summary>The lit windows at night. A building that isn't open stays dark.</summary>
    public Prop? lights;

    /// <summary>One of these is shown for each star of the building.</summary>
    public SceneObject[] Openlight = [];

    public abstract MarketBuildingData Data { get; }

    public string Title => GameText.Of(NameKey);

    /// <summary>What the building earns and what else it does, as two lines for its card.</summary>
    public abstract (string First, string Second) Benefits { get; }

    /// <summary>The reason that is recorded with payments for the building.</summary>
    public abstract string PaymentReason { get; }

    protected abstract string NameKey { get; }

    public abstract MarketJzCategory Category { get; }

    /// <summary>How the publisher's statistics name the building.</summary>
    protected abstract (string From, string Kind) Statistics { get; }

    protected abstract string UnlockTip { get; }

    /// <summary>The quest that explains this kind of building when the first one opens; empty without one.</summary>
    protected virtual string Lesson => "";

    /// <summary>What the building earns each time: the icon and the amount.</summary>
    protected abstract (string Picture, int Amount) Share { get; }

    /// <summary>Whether the building earns nothing more until somebody collects.</summary>
    private bool IsFull => Data is { IsOpen: true } data && WQTime.CurrentUnix() - data.EarningSince >= MarketConst.ShopMaxTimeNormal;

    /// <summary>Seconds until the next earnings: 0 while some wait to be collected, int.MaxValue for a building that earns nothing.</summary>
    public int SecondsToShare
    {
        get
        {
            if (bubble.Active)
                return 0;
            return Data is { IsOpen: true, Now.Period: var period } data
                ? (int)Math.Clamp(data.EarningSince + period - WQTime.CurrentUnix(), 1, period)
                : int.MaxValue;
        }
    }

    private long Earned => Math.Min(WQTime.CurrentUnix() - Data.EarningSince, MarketConst.ShopMaxTimeNormal) / Math.Max(1, Data.Now?.Period ?? 1);

    /// <summary>The line in the book that appears while buildings are full, as the street is usually out of sight.</summary>
    public static IEnumerable<Deed> Deeds()
    {
        IEnumerable<MarketBuilding> buildings =
        [
            .. MarketShopsManager.Instance.Alive()?.MarketShops ?? [],
            .. MarketHousesManager.Instance.Alive()?.MarketHouses ?? [],
        ];
        var full = buildings.Where(static building => building.Owner.ActiveInHierarchy && building.IsFull).ToList();
        return full.Count == 0 ? [] : [new Deed("street", "bricks", VLoc.T("Market", "StreetIsFull") ?? "", 1, 1)
        {
            Rewards =
            [
                .. full.GroupBy(static building => building.Share.Picture)
                    .Select(static same => (same.Key, same.Sum(static building => (int)building.Earned * building.Share.Amount))),
            ],
            Collect = _ => full.ForEach(static building => building.OnCollect()),
        }];
    }

    public override void Start()
    {
        bubble.Active = false;
        // The game was closed between the payment and the opening.
        if (Data is { Level: > 0, state: 0 })
            (Data.state, Data.EarningSince) = (1, WQTime.CurrentUnix());
        updateMsg();
    }

    public override void Update()
    {
        if (bubble.Active || Data is not { IsOpen: true } data || MarketHud.isVisitMode)
            return;
        // After the clock was set back, the building earns from now on instead of pausing until the old date comes again.
        data.EarningSince = Math.Min(data.EarningSince, WQTime.CurrentUnix());
        if (Earned <= 0)
            return;
        bubble.Active = true;
        MarketTools.TweenIn(bubble, Vector3.One, 0.3f);
    }

    [Callable]
    public void OnClick()
    {
        if (MarketHud.isVisitMode || SuperMarket.Instance?.curDecorateMode == DecorateMode.Decorate)
            return;
        if (SuperMarketMgr.Instance.curPriseLevel < unlockLevel)
            MarketTools.TellWhenItOpens("Street");
        else
            MarketHud.OpenJzPanel(Category, this);
    }

    [Callable]
    public void OnCollect()
    {
        var times = (int)Earned;
        Data.EarningSince = WQTime.CurrentUnix();
        bubble.Active = false;
        if (times > 0)
            Give(times);
    }

    /// <summary>Called after the player has paid for a level. Opening the building and new stars are celebrated.</summary>
    public void Improve(JzUpgradeType type)
    {
        Data.state = 1;
        if (type == JzUpgradeType.Unlock)
            Data.EarningSince = WQTime.CurrentUnix();
        var name = LanguageConfManager.Instance!.GetStrByLanguage(NameKey, SystemLanguage.Chinese);
        GameCenter.SendPageTypeLog(2, Statistics.From, $"{Statistics.Kind}:{name} 等级:{Data.Level}", "");
        updateMsg();
        RaiseUpGrade(type);
        if (type == JzUpgradeType.Upgrade)
            return;
        if (type == JzUpgradeType.Unlock)
        {
            FirstLook.Begin(OpeningSeconds);
            confetti.Show(true);
        }
        WQSoundManager.Instance?.PlaySoundEvent("starNpcUpgrade");
        MarketTools.TweenIn(Owner, Owner.LocalScale, 0.5f);
        MarketTools.ShowMarketToaster(type == JzUpgradeType.Star ? GameText.Of("StarLevelUpTips", Title) : UnlockTip, 1.5f);
        if (type == JzUpgradeType.Unlock && MarketGuideManager.GetQuest(Lesson, out _))
            SuperMarket.Teach(Lesson);
    }

    /// <summary>The picture of the building at this level.</summary>
    public virtual string PictureOf(MarketBuildingConf level) => level.icon!;

    /// <summary>Gives the player what the building earns in this many periods.</summary>
    protected abstract void Give(int times);

    protected abstract void RaiseUpGrade(JzUpgradeType type);

    /// <summary>The current value, followed by that of the next level if it differs.</summary>
    protected static string Growth(int now, int then) =>
        now == then ? LocaleFormatter.formatNumber(now) : $"{LocaleFormatter.formatNumber(now)} › {LocaleFormatter.formatNumber(then)}";

    /// <summary>The waypoint in front of a building, which has the building's name.</summary>
    protected MarketWaypoint? Waypoint(string name) => GetInParents<SuperMarket>()!.PathMgr.Owner.Find(name)?.Get<MarketWaypoint>();

    protected virtual void updateMsg()
    {
        var star = Data.Now?.star ?? 0;
        Lock.Show(star == 0);
        lights.Alive()?.Owner.Show(star > 0);
        for (var i = 0; i < Openlight.Length; i++)
            Openlight[i].Active = i < star;
    }
}
