namespace Shopvane;

/// <summary>
/// A building of the street. Opened, it earns something every few minutes, which waits under a bubble for up to two hours.
/// A tap shows what it can become.
/// </summary>
public abstract class MarketBuilding : Component
{
    private const long MostSeconds = 7200;

    /// <summary>The praise level that opens the street.</summary>
    public int unlockLevel = 7;

    /// <summary>Shown while there is something to collect.</summary>
    public SceneObject bubble;

    /// <summary>The building's sign when it is not open yet.</summary>
    public SceneObject? Lock;

    /// <summary>Its windows at night; a closed building is dark.</summary>
    public Prop? lights;

    /// <summary>One is shown for each star.</summary>
    public SceneObject[] Openlight = [];

    public abstract MarketBuildingData Data { get; }

    public string Title => GameText.Of(NameKey);

    /// <summary>What it earns and what else it does, in two lines.</summary>
    public abstract (string First, string Second) Benefits { get; }

    /// <summary>What is written into the books when the player pays for it.</summary>
    public abstract string PaymentReason { get; }

    protected abstract string NameKey { get; }

    public abstract MarketJzCategory Category { get; }

    /// <summary>What the publisher's statistics call it.</summary>
    protected abstract (string From, string Kind) Statistics { get; }

    protected abstract string UnlockTip { get; }

    /// <summary>Shows the player what it is good for when the first one opens.</summary>
    protected virtual string Lesson => "";

    /// <summary>A picture and a number: what it earns each time.</summary>
    protected abstract (string Picture, int Amount) Share { get; }

    /// <summary>It earns no more until someone collects.</summary>
    private bool IsFull => Data is { Level: > 0, state: 1 } data && WQTime.CurrentUnix() - data.EarningSince >= MostSeconds;

    /// <summary>0 while something waits; endless for who earns nothing.</summary>
    public int SecondsToShare
    {
        get
        {
            if (bubble.Active)
                return 0;
            return Data is { Level: > 0, state: 1, Now.Period: var period } data
                ? (int)Math.Clamp(data.EarningSince + period - WQTime.CurrentUnix(), 1, period)
                : int.MaxValue;
        }
    }

    private long Earned => Math.Min(WQTime.CurrentUnix() - Data.EarningSince, MostSeconds) / Math.Max(1, Data.Now?.Period ?? 1);

    /// <summary>The street is out of sight: the book tells when its buildings are full.</summary>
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
        if (bubble.Active || Data is not { Level: > 0, state: 1 } data || MarketHud.isVisitMode)
            return;
        // After the clock was set back it earns from now on, not only from that date.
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

    /// <summary>After a paid step. A new star is a small feast.</summary>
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
        WQSoundManager.Instance?.PlaySoundEvent("starNpcUpgrade");
        MarketTools.TweenIn(Owner, Owner.LocalScale, 0.5f);
        MarketTools.ShowMarketToaster(type == JzUpgradeType.Star ? GameText.Of("StarLevelUpTips", Title) : UnlockTip, 1.5f);
        MarketNotifications.RaiseMarketMask(false);
        if (type == JzUpgradeType.Unlock && MarketGuideManager.GetQuest(Lesson, out _))
            SuperMarket.Teach(Lesson);
    }

    /// <summary>What it looks like at a level.</summary>
    public virtual string PictureOf(MarketBuildingConf level) => level.icon!;

    /// <summary>Gives what was earned so many times.</summary>
    protected abstract void Give(int times);

    protected abstract void RaiseUpGrade(JzUpgradeType type);

    /// <summary>Now, and with the next level if that changes it.</summary>
    protected static string Growth(int now, int then) =>
        now == then ? LocaleFormatter.formatNumber(now) : $"{LocaleFormatter.formatNumber(now)} › {LocaleFormatter.formatNumber(then)}";

    /// <summary>The waypoint before a building has the building's name.</summary>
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
