using QX.Vdk;

namespace Shopvane;

/// <summary>Tells friends at the player's network what happens here. The records say which events are worth a story: their ids name the event.</summary>
public class FacebookStoryManager : SavedComponent
{
    private static readonly int[] MostADay = [15, 5, 15, 30, 60];

    /// <summary>The page at which the network reads about an object, unless the runtime value of this name says otherwise.</summary>
    public string FacebookCogsUrl = "http://localhost/story";

    public string FacebookAppNamespace = "ruvazezevoro";

    private long _lastSessionStartTime;
    private int _postCountToday;

    /// <summary>The alliance that friends have heard of: joining it is announced at every start, but only worth one story.</summary>
    private string alliance = "";

    public static FacebookStoryManager? Instance { get; private set; }

    private static bool PostAllowed =>
        ExperimentManager.GetExperimentVariant("shopm_cogs_on") == 1 && SocialManager.IsConnected
        && Instance?._postCountToday < MostADay[Math.Clamp(ExperimentManager.GetExperimentVariant("shopm_cogs_throttles"), 0, MostADay.Length - 1)];

    public override void Attached() => Instance = this;

    public override void Start()
    {
        WQGameNotifications.UnlockHero += OnUnlockHero;
        WQEngineNotifications.AchievementCompleted += OnAchievement;
        WQGameNotifications.RiverMaidAwardPrize += OnWheel;
        WQGameNotifications.TradingBuyItem += OnBuy;
        WQGameNotifications.TradingSellItem += OnSell;
        WQGameNotifications.TradingCollectSale += OnSale;
        WQGameNotifications.DragonMerchantComplete += OnMerchant;
        MillStage.Collect += OnHarvest;
        WQGameNotifications.MarketBuyComplete += OnBuilt;
        WQGameNotifications.AdventureEvent += OnAdventure;
        RuinBehavior.AdventureAwardCollected += OnFind;
        TreasureChestController.OnRewardsApplied += OnChest;
        AllianceManager.AllianceJoin += OnJoin;
        AllianceManager.AllianceLendHero += OnLend;
        AllianceManager.AllianceRequestHero += OnRequest;
    }

    public override void OnDestroy()
    {
        WQGameNotifications.UnlockHero -= OnUnlockHero;
        WQEngineNotifications.AchievementCompleted -= OnAchievement;
        WQGameNotifications.RiverMaidAwardPrize -= OnWheel;
        WQGameNotifications.TradingBuyItem -= OnBuy;
        WQGameNotifications.TradingSellItem -= OnSell;
        WQGameNotifications.TradingCollectSale -= OnSale;
        WQGameNotifications.DragonMerchantComplete -= OnMerchant;
        MillStage.Collect -= OnHarvest;
        WQGameNotifications.MarketBuyComplete -= OnBuilt;
        WQGameNotifications.AdventureEvent -= OnAdventure;
        RuinBehavior.AdventureAwardCollected -= OnFind;
        TreasureChestController.OnRewardsApplied -= OnChest;
        AllianceManager.AllianceJoin -= OnJoin;
        AllianceManager.AllianceLendHero -= OnLend;
        AllianceManager.AllianceRequestHero -= OnRequest;
    }

    /// <summary>Posts a story. It counts for the day even if the network refuses it.</summary>
    /// <param name="objectPath">The id of the story's record.</param>
    public void PostStory(string objectPath, IReadOnlyDictionary<string, string>? optionalArgs = null)
    {
        if (WQProtoDatabase.GetDataByTypeAndId<ProtoFacebookObject>(objectPath) is not { } story || !PostAllowed)
            return;
        _postCountToday++;
        WQGameManager.RequestSaveUserBlob();
        var appId = SavedValue.Read(WQVRuntime.Values, "FacebookAppId", QXConstants.FacebookAppId);
        var names = SavedValue.Read(WQVRuntime.Values, nameof(FacebookAppNamespace), FacebookAppNamespace);
        var page = SavedValue.Read(WQVRuntime.Values, nameof(FacebookCogsUrl), FacebookCogsUrl);
        var address = $"{page}?object={objectPath}&type={names}:{story.objtype}&image={story.image}&appid={appId}";
        QXMiSocial.PostStory($"me/{names}:{story.action}", story.objtype ?? "", Uri.EscapeDataString(address), isPosted =>
        {
            if (isPosted)
                WQEngineNotifications.RaiseStoryPosted(story.action ?? "", story.objtype ?? "", objectPath);
        }, optionalArgs);
    }

    protected override void Exchange(SavedFields fields)
    {
        _lastSessionStartTime = fields.Value("last", _lastSessionStartTime);
        _postCountToday = fields.Value("count", _postCountToday);
        alliance = fields.Value("alliance", alliance);
        if (fields.IsReading && (_lastSessionStartTime == 0 || WQTime.ToLocalDateTime(_lastSessionStartTime).Date != Clock.LocalNow.Date))
            (_lastSessionStartTime, _postCountToday) = (WQTime.CurrentUnix(), 0);
    }

    private void Tell(string kind, string action, string? id, string? poi = null, IReadOnlyDictionary<string, string>? optionalArgs = null)
    {
        if (!string.IsNullOrEmpty(id))
            PostStory($"{kind}_{action}_{id}{(poi is null ? "" : "_at_" + poi)}", optionalArgs);
    }

    private void OnUnlockHero(ProtoHero hero) => Tell("FarmHand", "unlock", hero.id);

    private void OnAchievement(string id) => Tell("Achievement", "complete", id);

    private void OnWheel(string itemId, int amount) => Tell("PrizeWheel", "win", itemId);

    private void OnBuy(string tab, string itemId) => Tell("TradingBuy", "buy", itemId);

    private void OnSell(string itemId, int amount) =>
        Tell("TradingSell", "sell", itemId, optionalArgs: new Dictionary<string, string> { ["expires_in"] = "999999" });

    private void OnSale(string itemId, int amount) => Tell("TradingSell", "sell", itemId);

    private void OnMerchant(string bonusPearl, int bonusXP, string merchantId) => Tell("Merchant", "complete", bonusPearl);

    private void OnHarvest(string itemId, Dictionary<string, int>? lootItems) => Tell("Mill", "tend", itemId);

    private void OnBuilt(string itemId, IProtoMarketItem buyableItem, string category, bool isGranted)
    {
        if (IsOf(RuinType.PrizedAnimal, itemId))
            Tell("PrizedAnimal", "buy", itemId);
    }

    private void OnAdventure(string id, string eventId, List<string> heroes, Dictionary<string, int> rewards, string soundID)
    {
        if (eventId == "completed" && IsOf(RuinType.PrizedAnimal, id))
            Tell("PrizedAnimal", "tend", id);
    }

    private void OnFind(string place, string itemId, int amount, int heroCount)
    {
        if (!IsOf(RuinType.FarmScene, place))
            return;
        Tell("FarmScene", "catch", itemId, place);
        Tell("FarmScene", "discover", itemId, place);
    }

    private void OnChest(IReadOnlyDictionary<string, int> rewards) => Tell("Misc", "unlock", "familychest");

    private void OnJoin(string allianceId)
    {
        if (allianceId == alliance)
            return;
        alliance = allianceId;
        Tell("Misc", "join", "farmclub");
    }

    private void OnLend(string lendToPlayerId) => Tell("Misc", "gift", "farmclub");

    private void OnRequest() => Tell("Misc", "request", "farmclub");

    private static bool IsOf(RuinType type, string place) => WQProtoDatabase.GetDataByTypeAndId<ProtoRuin>(place)?.ruinType == type;
}
