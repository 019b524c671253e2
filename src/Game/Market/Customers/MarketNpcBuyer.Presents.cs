namespace Shopvane;

/// <summary>The little presents that some customers carry over their heads.</summary>
public partial class MarketNpcBuyer
{
    // The places in the tables below; the first four are those of ShopPayCategory.
    private const int VideoSlot = 4;
    private const int PackageSlot = 5;
    private const int WelfareSlot = 6;

    private const double NotOfferedYet = -1.0, Seen = -2.0;

    /// <summary>When the gift packs were offered last.</summary>
    private static readonly PerRun<double> lastWelfareTim = new(static () => NotOfferedYet);

    private int welfareRate, videoRate, energyRate;

    /// <summary>Which present the customer carries.</summary>
    private int BubbleRewardIndex;

    /// <summary>Tapped to get the present.</summary>
    public SceneObject? ClickBubble;

    public Sprite? ClickBubbldIcon;

    /// <summary>Coins, praise, energy, gems, a film that pays gems, a package with something of everything, and the gift packs.</summary>
    public string[] itemDoober = ["coin", "market_prise", "market_energy", "key", "video", "package", "welfare"];

    public int[] countDoober = [10, 2, 1, 1];

    /// <summary>How often each comes up, against the others.</summary>
    public int[] itemDooberRate = [1, 1, 1, 1, 1, 1, 1];

    /// <summary>Empty takes the item's own picture.</summary>
    public string[] itemIcon = ["", "", "", "", "expand", "gift", "welfare"];

    public string[] giftPackageItem = ["coin", "market_prise", "market_energy"];
    public int[] giftPackageItemCount = [100, 1, 1];

    /// <summary>A present is on its way or shown; until it is taken the customer says nothing.</summary>
    public bool isOnClickBubble { get; private set; }

    /// <summary>It can be taken now.</summary>
    public bool HasPresent => isOnClickBubble && ClickBubble.Alive() is { ActiveInHierarchy: true };

    /// <summary>Some customers bring a present into the own market.</summary>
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
                Hand(slot, itemDoober[slot], countDoober[slot]);
                break;
        }
        WQEngineNotifications.RaiseDeed(DeedKind.PresentTaken);
    }

    /// <summary>Energy that nobody can use now isn't shown either.</summary>
    private void Hand(int slot, string item, int amount, int index = 0)
    {
        if ((ShopPayCategory)slot == ShopPayCategory.market_energy && !SuperMarket.CanAddEnergy())
            return;
        ShowReward(item, amount, index);
        Grant(slot, amount, "npcDoober");
    }

    private IEnumerator CreateClickBubble()
    {
        var config = GlobalConfigSingleton.config;
        yield return Wait.Seconds(Rng.Range(config.npcBubbleShowDelayMin, config.npcBubbleShowDelayMax));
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

    /// <summary>Where offers may come by themselves, the gift packs come up now and then, until the player has looked at them or bought them.</summary>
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

    private static int GetOneRandomItemByWeight(int[] items)
    {
        var draw = Rng.Range(0f, items.Sum());
        var total = 0;
        for (var i = 0; i < items.Length; i++)
        {
            total += items[i];
            if (items[i] > 0 && total >= draw)
                return i;
        }
        return 0;
    }
}
