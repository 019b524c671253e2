namespace Shopvane;

/// <summary>Coins, gems, praise and energy on the market's HUD.</summary>
public partial class MarketHud
{
    /// <summary>The highest praise level whose celebration the player has seen.</summary>
    private const string SeenLevel = "praiseLevelSeen";

    private readonly Queue<string> licenceNews = [];
    private int cur_Prise_Level;

    /// <summary>The praise level that was announced last.</summary>
    private int toldLevel;

    public SceneObject energyCounter;

    /// <summary>Fills up with sales. Once it is full, the player can start a rush hour.</summary>
    public Slider normalEnergyProgress;

    /// <summary>Fireworks for a new praise level.</summary>
    public ParticleSystem? Firework_Effect;

    public MarketLevelUpShow? LevelUpShow;

    /// <summary>Whether a new praise level still has to be celebrated. That can wait while the player is on the farm, in a window or away.</summary>
    public bool HasLevelNews => !isVisitMode && InventoryHelper.GetFlag(SeenLevel) is > 0 and var seen && seen < cur_Prise_Level;

    public void SetResourceAmount(string resourceName, int amount, int delta) => Get<WQHud>()?.UpdateHudResources(resourceName, amount, delta);

    /// <summary>A reward that rests for a moment over the market and then flies to its counter.</summary>
    /// <param name="doorAmount">How many rewards fly in the same batch.</param>
    /// <param name="index">Its place in the batch, from 0.</param>
    /// <param name="action">Runs when it arrives.</param>
    public static MyDoober DooberReward(Vector3 loc, string item, int amount, int doorAmount = 1, int index = 0, Action? action = null)
    {
        var pickup = WQUIManager.Instance!.CreateMyDoober(item, amount, loc, 0f, grantImmediate: false, doorAmount, index).Get<MyDoober>()!;
        pickup.pauseTime = 1f;
        pickup.ReachOutCallback = action;
        return pickup;
    }

    /// <summary>Sets the market's praise or energy to this value.</summary>
    public static void SetResourcesNum(string resourceType, int num)
    {
        if (resourceType == "market_prise")
        {
            SuperMarketMgr.Instance.mPrise = num;
            MarketNotifications.RaiseMarketPraise(num);
        }
        else if (resourceType == "market_energy")
        {
            SuperMarketMgr.Instance.mEnergy = num;
            MarketNotifications.RaisePopularityChange(num);
        }
    }

    /// <summary>Announces a new licence as soon as no window covers the shop.</summary>
    public void TellOfLicence(string words) => licenceNews.Enqueue(words);

    // Praise and energy have their own events. The purse may hold some, too, but its count isn't the market's total.
    private void OnResourceChanged(string inventoryName, string itemName, int amount, int delta, bool allowMaxOverflow)
    {
        if (inventoryName is "" or "currency" && itemName is not ("market_prise" or "market_energy"))
            SetResourceAmount(itemName, amount, delta);
    }

    private void OnPraiseChange(int value)
    {
        if (!isVisitMode)
            value -= praiseOnItsWay;
        var level = MarketConfManager.instance!.GetPriseLevel(value);
        SetResourceAmount("market_prise", value, 0);
        if (!isVisitMode && level > cur_Prise_Level)
            CelebrateLevel(level);
        if (!isVisitMode)
            MarketMissionManager.Instance?.OnMissionPriseChange((int)MarketMissionId.PraiseLevel, level);
    }

    private void CelebrateWhenSeen()
    {
        if (LevelUpShow.Alive() is { Owner.ActiveInHierarchy: true } show)
        {
            // It would lie behind the window, or cover the shelf's menu. What the player couldn't read comes again.
            if (WQUIManager.Instance is { HasOpenWindow: true } || MarketShelf.IsMenuOpen)
                show.Owner.Active = false;
            else if (show.IsRead)
                InventoryHelper.HighWaterFlag(SeenLevel, toldLevel);
        }
        // This doesn't wait for the end of other work or of a rush hour: later it would look like yet another level.
        if (licenceNews.Count == 0 && !HasLevelNews || LoadingScreen.IsThere || isGreetingNext || Attention.IsCovered || MarketShelf.IsMenuOpen)
            return;
        var seen = InventoryHelper.GetFlag(SeenLevel);
        if (!HasLevelNews && licenceNews.TryDequeue(out var words))
        {
            LevelUpShow.Alive()?.SetUp(TrucksEffectType.ShouQuan, words, seen);
            return;
        }
        if (LevelUpShow != null)
            LevelUpShow.SetUp(TrucksEffectType.LevelUp, "", seen);
        if (Firework_Effect != null)
            Firework_Effect.Play();
        toldLevel = cur_Prise_Level;
    }

    private void CelebrateLevel(int level)
    {
        if (InventoryHelper.GetFlag(SeenLevel) == 0)
            InventoryHelper.SetFlag(SeenLevel, cur_Prise_Level);
        cur_Prise_Level = level;
        WQGameManager.Instance?.SaveUserBlob(saveImmediate: true, saveUncompressed: false);
        SocialNet.SendUserInfo();
        GameCenter.SendDeathTypeLog();
        MarketNotifications.RaiseMarketPriseLevel(level);
    }

    private void MarketPopularityChange(int value)
    {
        var needed = MarketConst.burstNeedEnergy;
        var canRush = value >= needed && SuperMarket.Mode() == MarketMode.Normal && !isVisitMode;
        // Only when the bar fills up before the player's eyes: the button itself also appears with each return from the farm.
        if (canRush && !energyThumb.Active && InSupermarket)
            WQEngineNotifications.RaiseSound("sndRushReady");
        energyThumb.Active = canRush;
        normalEnergyProgress.Value = value / (float)needed;
        SetResourceAmount("market_energy", value, 0);
    }

    /// <summary>
    /// Starts the lesson about rush hours once the button shines, and shows the energy counter from then on. The energy may
    /// have filled up behind a window, or while the player was on the farm.
    /// </summary>
    private void ExplainEnergy()
    {
        const string Lesson = "QST_FTUE_SuperMarket_07";
        if (energyThumb.Active && SuperMarket.Instance is { IsWellStocked: true } && !isGreetingNext && !Attention.IsCovered && !Lessons.IsOnRails())
            SuperMarket.Teach(Lesson);
        energyCounter.Active = MarketGuideManager.IsQuestCompleted(Lesson);
    }
}
