namespace Shopvane;

/// <summary>The little presents that some customers carry over their heads.</summary>
public partial class MarketNpcBuyer
{
    // Indexes in the arrays below. The first four are the values of ShopPayCategory.
    private const int VideoSlot = 4;
    private const int PackageSlot = 5;
    private const int WelfareSlot = 6;

    private const double NotOfferedYet = -1.0, Seen = -2.0;

    /// <summary>When the gift packs were offered last.</summary>
    private static readonly PerRun<double> lastWelfareTim = new(static () => NotOfferedYet);

    private int welfareRate, videoRate, energyRate;

    /// <summary>Which present the customer carries.</summary>
    private int BubbleRewardIndex;

    /// <summary>The bubble that the player taps to get the present.</summary>
    public SceneObject? ClickBubble;

    public Sprite? ClickBubbldIcon;

    /// <summary>The possible presents: coins, praise, energy, gems, a film that pays gems, a package with a bit of everything, and the gift packs.</summary>
    public string[] itemDoober = ["coin", "market_prise", "market_energy", "key", "video", "package", "welfare"];

    public int[] countDoober = [10, 2, 1, 1];

    /// <summary>How likely each present is, relative to the others.</summary>
    public int[] itemDooberRate = [1, 1, 1, 1, 1, 1, 1];

    /// <summary>The icons of the presents. An empty one stands for the item's own icon.</summary>
    public string[] itemIcon = ["", "", "", "", "expand", "gift", "welfare"];

    public string[] giftPackageItem = ["coin", "market_prise", "market_energy"];
    public int[] giftPackageItemCount = [100, 1, 1];

    /// <summary>Whether the customer carries a present or is about to. Until it is taken, the customer says nothing.</summary>
    public bool isOnClickBubble { get; private set; }

    /// <summary>Whether the player can take the present now.</summary>
    public bool HasPresent => isOnClickBubble && ClickBubble.Alive() is { ActiveInHierarchy: true };

    /// <summary>Gives some customers a present, but only in the player's own market.</summary>
    public virtual void TryShowClickBubble()
    {
        if (Rng.Range(0, 100) < GlobalConfigSingleton.config.npcBubbleShowRate && InMarket_Self)
            ShowClickBubble();
    }

    public void ShowClickBubble()
    {
        isOnClickBubble = true;
        if (Owner.ActiveInHierarchy)
            StartRoutine(CreateClickBubble());
    }

    public virtual void TryHideClickBubble()
    {
        isOnClickBubble = false;
        ClickBubble.Show(false);
    }

    /// <summary>The player takes the present.</summary>
    [Callable]
    public virtual void OnBubbleClicked()
    {
        if (!isOnClickBubble)
            return;
        TryHideClickBubble();
        switch (BubbleRewardIndex)
        {
            case VideoSlot:
                Films.WatchFor("key", QRNSDKAssist.CustomerGift);
                break;
            case PackageSlot:
                for (var i = 0; i < giftPackageItem.Length; i++)
                    Hand(i, giftPackageItem[i], giftPackageItemCount[i], i);
                break;
            case WelfareSlot:
                MarketHud.Instance?.Lead("Gifts");
                lastWelfareTim.Value = Seen;
                break;
            case var slot:
                // The energy bar may have filled up since the customer came in.
                if (slot == (int)ShopPayCategory.market_energy && !SuperMarket.CanAddEnergy())
                    slot = (int)ShopPayCategory.market_prise;
                Hand(slot, itemDoober[slot], countDoober[slot]);
                break;
        }
        WQEngineNotifications.RaiseDeed(DeedKind.PresentTaken);
    }

    /// <summary>
    /// Hands over one part of a present, with coins that keep up with the player. Energy is left out, and not shown either, when the market can't take any now.
    /// </summary>
    private void Hand(int slot, string item, int amount, int index = 0)
    {
        if ((ShopPayCategory)slot == ShopPayCategory.market_energy && !SuperMarket.CanAddEnergy())
            return;
        amount = DailyCoins.RoundGrown(item, amount);
        ShowReward(item, amount, index);
        Grant(slot, amount, "npcDoober");
    }

    private IEnumerator CreateClickBubble()
    {
        var config = GlobalConfigSingleton.config;
        yield return Wait.Seconds(Rng.Range(config.npcBubbleShowDelayMin, config.npcBubbleShowDelayMax));
        // A present must not distract from a lesson, nor appear between two things that somebody says.
        while (Lessons.IsOnRails() || FTUENotifDialog.IsShown)
            yield return null;
        if (!isOnClickBubble || ClickBubble == null)
            yield break;
        itemDooberRate[WelfareSlot] = WelfareWeight();
        // Nobody offers a film that cannot be shown.
        itemDooberRate[VideoSlot] = QRNSDKAssist.HasPosVideo(QRNSDKAssist.CustomerGift) ? videoRate : 0;
        itemDooberRate[(int)ShopPayCategory.market_energy] = SuperMarket.CanAddEnergy() ? energyRate : 0;
        BubbleRewardIndex = GetOneRandomItemByWeight(itemDooberRate);
        if (BubbleRewardIndex == WelfareSlot)
            lastWelfareTim.Value = Clock.RealTime;
        ClickBubble.Active = true;
        if (ClickBubbldIcon == null)
            yield break;
        var icon = itemIcon[BubbleRewardIndex];
        if (icon.Length == 0)
            icon = Currency.IconOf(itemDoober[BubbleRewardIndex]);
        ClickBubbldIcon.SetSpriteToFit(icon);
    }

    /// <summary>How likely gift packs are: 0 where offers don't come by themselves, soon after the last one, and once they were seen or bought.</summary>
    private int WelfareWeight()
    {
        var left = WelfareGiftManager.isShowGiftOnNpc();
        var last = lastWelfareTim.Value;
        if (!IAPManager_New.OffersByChance || left <= 0 || last == Seen)
            return 0;
        if (last != NotOfferedYet)
            return Clock.RealTime > last + (left == 1 ? 180.0 : 300.0) ? welfareRate : 0;
        lastWelfareTim.Value = Clock.RealTime;
        return itemDooberRate[WelfareSlot];
    }

    private static int GetOneRandomItemByWeight(int[] items) => Weighted.Pick(Enumerable.Range(0, items.Length), i => items[i]);
}
