namespace Shopvane;

/// <summary>Tells the framework what it can't know itself: how far the player is, and which sounds events make.</summary>
public sealed class GameToEngineShim : Component, IUserBlobProgressCallbacks
{
    public override void Awake()
    {
        WQEngineNotifications.QuestEvent += OnQuestEvent;
        WQEngineNotifications.ResourceChanged += ResourceChangedCallback;
    }

    public override void Start() => GameSounds.AddGameSounds();

    public override void OnDestroy()
    {
        WQEngineNotifications.QuestEvent -= OnQuestEvent;
        WQEngineNotifications.ResourceChanged -= ResourceChangedCallback;
    }

    public int GetBlobProgressToSave() => InventoryHelper.CountOf("xp");

    public int GetBlobSubProgressToSave() => InventoryHelper.CountOf("progress");

    public OrderedMap GetBlobProgressDetailsToSave() => new()
    {
        ["lastPlayed"] = WQTime.CurrentUnix(),
        ["level"] = InventoryHelper.CountOf("level"),
        ["xp"] = InventoryHelper.CountOf("xp"),
        ["market"] = (long)SuperMarketMgr.Instance.mMarketLevel,
        ["praise"] = SuperMarketMgr.Instance.mPrise,
        [GameProtoDatabase.GetSoftCostCurrencyName()] = InventoryHelper.CountOf(GameProtoDatabase.GetSoftCostCurrencyName()),
        [GameProtoDatabase.GetHardCostCurrencyName()] = InventoryHelper.CountOf(GameProtoDatabase.GetHardCostCurrencyName()),
    };

    private static void OnQuestEvent(string questId, WQQuestEventType eventType)
    {
        if (eventType == WQQuestEventType.PROGRESS)
            InventoryHelper.AddProgress(1);
    }

    /// <summary>Progress counts what was done since the last gain of experience, so each gain resets it.</summary>
    private static void ResourceChangedCallback(string inventoryName, string itemName, int amount, int delta, bool allowMaxOverflow)
    {
        if (inventoryName is null or "currency" && itemName is null or "xp" && delta >= 1)
            InventoryHelper.ResetProgress();
    }
}
