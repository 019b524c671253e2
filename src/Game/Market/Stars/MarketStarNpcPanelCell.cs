using System.Globalization;

namespace Shopvane;

/// <summary>A star's card: the figure, the friendship, and one button for what can be done next.</summary>
public class MarketStarNpcPanelCell : Component
{
    private const float ToastSeconds = 1.5f;

    /// <summary>How many seconds presses are ignored after a gift, so that a double click gives only one.</summary>
    private const double DoubleClick = 0.5;

    /// <summary>
    /// The same for a gift that is new or has become dearer: a second press was meant for what the button said before. This also holds for keys, which
    /// <see cref="DeafAtFirst"/> lets through.
    /// </summary>
    private const double NewPrice = 1.0;

    /// <summary>How many full bars of friendship the animation covers in a second.</summary>
    private const float AniSpeed = 0.8f;

    public SceneObject ModelParentNode;
    public Label NameText, XpText, WaitText, CoinText, HeatText, EnergyText, FansCount;

    /// <summary>What the next level of the friendship brings.</summary>
    public Label CoinTextNext, HeatTextNext, FansCountNext;
    public Sprite PreferItemIcon, LvSprite;

    /// <summary>The word for the time that the card shows, and what it means.</summary>
    public Label WaitWord;
    public TooltipShower WaitTip;
    public Slider xpSlider;

    /// <summary>One of these is shown.</summary>
    public SceneObject UnlockBlock, FreeBlock, UpgradeBlock, NeedConditionBlock;

    /// <summary>What a gift is good for, above its price.</summary>
    public SceneObject giftHint;

    public Sprite UnlockItemSp, UpgradeItemSp;
    public Label UnlockCountText, UpgradeCountText;

    /// <summary>Marks of the praise level that it takes to meet the star.</summary>
    public Sprite[] iconObjArr = [];
    public Label neededPraise;

    private MarketStarNpcConf _config;
    private int showLv;
    private int shownSeconds = -1;
    private float showXp;
    private bool doAni;
    private double deafUntil;

    /// <summary>Played around a star when the friendship begins or grows.</summary>
    public ParticleSystem ParticleEffect;

    public void SetUp(MarketStarNpcConf config)
    {
        _config = config;
        NameText.Text = config.name;
        PreferItemIcon.SetSpriteToFit(MarketStarNpcBuyer.WishOf(config)?.IconForCurrentLanguage());
        var figure = WQAssetManager.Load<SceneObject>(config.prefab ?? "");
        if (figure != null)
            UIHelper.AddChild(ModelParentNode, figure);
        UpdateState();
    }

    public override void Update()
    {
        ShowWait();
        if (!doAni)
            return;
        var needed = _config.getValueBuyLevel(_config.upgradeNeedXpConfig);
        var isLevelUp = MarketStarNpcManager.getNpcLevel(_config.id) > showLv;
        var target = isLevelUp ? needed : MarketStarNpcManager.getNpcXp(_config.id);
        showXp = MathF.Min(target, showXp + AniSpeed * Clock.UnscaledDelta * needed);
        xpSlider.Value = showXp / needed;
        if (showXp < target)
            return;
        doAni = isLevelUp;
        UpdateState();
        if (!isLevelUp)
            return;
        showXp = xpSlider.Value = 0f;
        deafUntil = Clock.RealTime + NewPrice;
    }

    [Callable]
    public void OnClickUnlock()
    {
        if (MarketStarNpcManager.isNpcUnlocked(_config.id))
            Toast(GameText.Of("ZUnlocked"));
        else if (!_config.isUnlockConditionAchieved)
            Toast(GameText.Of("UnlockConditionUnreached"));
        else
            Ask(_config.unlockNeedItemValue, () =>
            {
                if (MarketStarNpcManager.isNpcUnlocked(_config.id) || !Pay(_config.unlockNeedItemValue, "StarNpcUnlock", ConsumeType.Unlock))
                    return;
                MarketStarNpcManager.setNpcUnlock(_config.id);
                deafUntil = Clock.RealTime + NewPrice;
                UpdateState();
                StarNpcIncommingShow.Show(_config, StarNews.Unlocked);
            });
    }

    [Callable]
    public void OnClickUpgrade()
    {
        // The next gift costs more than what the button still shows.
        if (MarketStarNpcManager.getNpcLevel(_config.id) > showLv || Clock.RealTime < deafUntil)
            return;
        if (MarketStarNpcManager.getNpcLevel(_config.id) >= _config.maxLv)
            Toast(GameText.Of("MaxRelationshipTip", _config.name));
        else
            Ask(_config.upgradeNeedItemValue, () =>
            {
                if (MarketStarNpcManager.getNpcLevel(_config.id) >= _config.maxLv || !Pay(_config.upgradeNeedItemValue, "StarNpcUpgrade", ConsumeType.Upgrade))
                    return;
                MarketStarNpcManager.updateNpcLevel(_config.id);
                deafUntil = Clock.RealTime + DoubleClick;
                doAni = true;
            });
    }

    private void Ask(MarketStarNpcConf.ItemCount cost, Action pay) => LargeSum.Ask(cost.itemID, cost.count, () =>
    {
        if (this != null)
            pay();
    });

    private static void Toast(string text) => MarketTools.ShowMarketToaster(text, ToastSeconds);

    private bool Pay(MarketStarNpcConf.ItemCount cost, string reason, ConsumeType type)
    {
        if (!InventoryHelper.Pay(cost.itemID, cost.count, reason))
            return false;
        SuperMarketMgr.Instance.SaveConsumeLog(type, cost.count, 1, cost.itemID);
        WQSoundManager.Instance?.PlaySoundEvent("starNpcUpgrade");
        ParticleEffect.Play();
        return true;
    }

    private void UpdateState()
    {
        var (isFriend, isMax) = (MarketStarNpcManager.isNpcUnlocked(_config.id), MarketStarNpcManager.getNpcLevel(_config.id) >= _config.maxLv);
        ShowFriendship(isMax);
        ShowWait();
        // Nobody comes uninvited, and inviting another star first makes this one come later.
        var wait = isFriend ? "Star_Wait" : "Star_IfInvited";
        WaitWord.Key = "Dialogs:" + wait;
        WaitTip.UpdateLocale("Dialogs", wait + "_Tip");
        CoinText.Text = $"+{_config.addCoinValue:N0}";
        HeatText.Text = "+" + _config.addHeartValue;
        EnergyText.Text = "+" + _config.addEnergyValue;
        FansCount.Text = $"{_config.starFanCount}";
        CoinTextNext.Text = isMax ? "" : $"+{_config.addCoinValueNext:N0}";
        HeatTextNext.Text = isMax ? "" : "+" + _config.addHeartValueNext;
        FansCountNext.Text = isMax ? "" : $"{_config.starFanCountNext}";

        var canMeet = _config.isUnlockConditionAchieved;
        UpgradeBlock.Active = isFriend;
        FreeBlock.Active = !isFriend && canMeet && _config.free;
        UnlockBlock.Active = !isFriend && canMeet && !_config.free;
        NeedConditionBlock.Active = !isFriend && !canMeet;
        PriceTag.Show(UnlockItemSp, UnlockCountText, _config.unlockNeedItemValue.itemID, _config.unlockNeedItemValue.count);
        PriceTag.Show(UpgradeItemSp, UpgradeCountText, _config.upgradeNeedItemValue.itemID, _config.upgradeNeedItemValue.count);
        var praise = MarketConfManager.instance!.GetMarketPriseLevelConfByPriseLevel(_config.unlockNeedPriseLevel);
        neededPraise.Text = GameText.Of("ui_PraiseNeeded", praise?.level ?? 0);
        PraiseMarks.Show(iconObjArr, praise);
    }

    /// <summary>Shows how long it takes until the star comes. For one who can't be invited yet, this is the usual time.</summary>
    private void ShowWait()
    {
        var seconds = (int)(_config.isUnlockConditionAchieved ? MarketStarNpcManager.Instance!.SecondsToVisitOf(_config) : _config.countDownValue);
        if (seconds == shownSeconds)
            return;
        shownSeconds = seconds;
        WaitText.Text = MarketTools.ShortTime(seconds);
    }

    private void ShowFriendship(bool isMax)
    {
        showLv = MarketStarNpcManager.getNpcLevel(_config.id);
        showXp = MarketStarNpcManager.getNpcXp(_config.id);
        LvSprite.SetSpriteToFit(GameText.Of("starNpcRelationshipLvSpFormat", MarketStarNpcManager.HeartsAt(showLv)));
        var needed = _config.upgradeNeedXpValue;
        XpText.Text = isMax ? "" : GameText.Of("ui_Friendship", (int)showXp, needed);
        xpSlider.Value = isMax ? 1f : showXp / needed;
        giftHint.Active = !isMax;
        UpgradeBlock.Paint(isMax ? "grey" : "green");
    }
}
