namespace Shopvane;

/// <summary>Rush hour: more and faster customers while it lasts, then a while without new energy.</summary>
public partial class SuperMarket
{
    private const string AmbienceClip = "SHOPM_Music_Ambience_Short_Mono";
    private const float NoticeSeconds = 1.5f;

    private MarketMode mode;
    private bool energyCdComplete = true;
    private float energyCdTime;

    /// <summary>Whether there is anything on the shelves that a customer can take.</summary>
    public bool HasGoods => shelfList.Exists(static shelf => shelf.CanSell());

    /// <summary>How many shelves have something that a customer can take.</summary>
    public int StockedShelves => shelfList.Count(static shelf => shelf.CanSell());

    /// <summary>Whether a rush hour finds enough to sell.</summary>
    public bool IsWellStocked => StockedShelves * 2 > shelfList.Count;

    /// <summary>How long a rush hour lasts in this hall, including what the skill for it adds.</summary>
    public int RushSeconds => MarketConst.arrBurstAheadTime[(int)marketLevel - 1] + MarketSkillManager.RateOf(SkillEffectType.Shuangshiyishijian);

    public static MarketMode Mode() => Instance == null ? MarketMode.Normal : Instance.mode;

    /// <summary>Whether the market can gain energy. It can't during a rush hour, for a while after one, or when the bar is full.</summary>
    public static bool CanAddEnergy() => Instance != null && Instance.mode == MarketMode.Normal && Instance.energyCdComplete
        && SuperMarketMgr.Instance.mEnergy < MarketConst.burstNeedEnergy;

    /// <param name="autoChange">Whether the end of a rush hour is announced.</param>
    /// <param name="addTimes">How many seconds the skill adds to the rush hour.</param>
    public void ChangeMode(MarketMode mode, bool autoChange, int addTimes)
    {
        // A second rush hour on top of the first would run two countdowns.
        if (mode == MarketMode.Burst && this.mode == MarketMode.Burst)
            return;
        this.mode = mode;
        // Comes before the notices of the change, as they ring in tune with the music.
        SetBGMusicPitch(mode);
        if (mode == MarketMode.Burst)
            BeginRush(addTimes);
        else
            EndRush(autoChange);
    }

    /// <summary>Sends customers who are still on their way to the shelf with the hot sale, about as many as it has goods.</summary>
    public static void NotiFyAllBuyerHotSell(MarketShelf hotSellShlef)
    {
        var left = hotSellShlef.cur_GoodsOffer?.remainNum ?? 0;
        foreach (var buyer in Instance!.buyersPool)
        {
            if (left < 0)
                return;
            if (TurnTo(buyer, hotSellShlef))
                left--;
        }
    }

    /// <summary>The market's tune runs faster in a rush hour.</summary>
    internal static void SetBGMusicPitch(MarketMode marketMode)
    {
        if (SceneObject.FindActive("SoundManager") is not { } player)
            return;
        foreach (var source in player.GetAll<AudioSource>())
            if (source.clip.Alive()?.AssetPath.EndsWith(AmbienceClip, StringComparison.Ordinal) == true)
                source.pitch = marketMode == MarketMode.Normal ? 1f : 1.2f;
    }

    private static void NotiFyAllBuyerBurst(List<MarketShelf> lstMarketShelf)
    {
        if (lstMarketShelf.Count == 0)
            return;
        foreach (var buyer in Instance!.buyersPool)
            TurnTo(buyer, Rng.Pick(lstMarketShelf));
    }

    private static bool TurnTo(MarketNpcBuyer buyer, MarketShelf shelf)
    {
        if (shelf.wayPoint == null || !buyer.ReComputePath(shelf.wayPoint))
            return false;
        buyer.targetShelf = shelf;
        buyer.targetBuy = shelf.cur_GoodsConf;
        return true;
    }

    private void BeginRush(int addTimes)
    {
        var model = SuperMarketMgr.Instance;
        StartRoutine(GoAheadBurstTime(MarketConst.arrBurstAheadTime[(int)marketLevel - 1] + addTimes));
        MarketHud.Instance?.DisplayBurst(true);
        MarketTools.Notice("VBlackFridayStart", NoticeSeconds);
        model.mEnergy = 0;
        MarketNotifications.RaisePopularityChange(0);
        SetPaces(MarketMode.Burst);
        NotiFyAllBuyerBurst(shelfList.FindAll(static s => s.shelfOffer is { cur_goodId: not -1 } && s.cur_GoodsOffer is { remainNum: > 0 }));
    }

    private void EndRush(bool autoChange)
    {
        MarketHud.Instance?.DisplayBurst(false);
        SetPaces(MarketMode.Normal);
        SuperMarketMgr.Instance.mBurstEndTime = 0;
        if (autoChange && MarketHud.showAllDoober)
            MarketTools.Notice("VBlackFridayEnd", NoticeSeconds);
    }

    private void SetPaces(MarketMode pace)
    {
        foreach (var buyer in buyersPool)
            buyer.SetPace(pace);
        foreach (var walker in PedestriansPool)
            walker.SetPace(pace);
        MarketStarNpcBuyer.instance?.SetPace(pace);
        foreach (var fan in MarketStarNpcManager.Instance?.GetStarNpcs() ?? [])
            fan.SetPace(pace);
        Robot.Alive()?.SetPace(pace);
    }

    private IEnumerator GoAheadBurstTime(float burstTime)
    {
        var model = SuperMarketMgr.Instance;
        while (model.mBurstRemainTime > 0f && MarketHud.Instance != null)
        {
            MarketHud.Instance.ShowBurstTime(model.mBurstRemainTime / burstTime);
            model.mBurstRemainTime -= Clock.Delta;
            yield return null;
        }
        StartRoutine(EnergyTimeDowmDelay());
        ChangeMode(MarketMode.Normal, autoChange: true, 0);
    }

    private IEnumerator EnergyTimeDowmDelay()
    {
        energyCdTime = MarketConst.arrEnergyCdTime[(int)marketLevel - 1];
        energyCdComplete = false;
        while (energyCdTime > 0f)
        {
            MarketHud.Instance?.ShowEnergyCd(energyCdTime);
            yield return Wait.Seconds(1f);
            energyCdTime -= 1f;
        }
        energyCdComplete = true;
        MarketHud.Instance?.ShowEnergyCd(0f);
    }
}
