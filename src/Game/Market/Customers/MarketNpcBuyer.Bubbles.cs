namespace Shopvane;

/// <summary>What customers say, and the little presents that some of them carry.</summary>
public partial class MarketNpcBuyer
{
    private const int PackageSlot = 4;
    private const int PresentMission = 18;

    private float bubbleShowTick;

    /// <summary>Which present the customer carries.</summary>
    private int BubbleRewardIndex;

    public MarketNpcBubble? Bubble;

    /// <summary>Tapped to get the present.</summary>
    public SceneObject? ClickBubble;

    public Sprite? ClickBubbldIcon;

    /// <summary>Coins, praise, energy, gems, and a package with something of everything.</summary>
    public string[] itemDoober = ["coin", "market_prise", "market_energy", "key", "package"];

    public int[] countDoober = [10, 2, 1, 1];

    /// <summary>How often each comes up, against the others.</summary>
    public int[] itemDooberRate = [1, 1, 1, 1, 1];

    /// <summary>Empty takes the item's own picture.</summary>
    public string[] itemIcon = ["", "", "", "", "gift"];

    public string[] giftPackageItem = ["coin", "market_prise", "market_energy"];
    public int[] giftPackageItemCount = [100, 1, 1];

    /// <summary>A present is on its way or shown; until it is taken the customer says nothing.</summary>
    public bool isOnClickBubble { get; private set; }

    /// <summary>Says one of the lines for this moment, sometimes.</summary>
    /// <param name="odds">In a hundred.</param>
    /// <param name="xxxContent">Takes the place of the wanted goods' name.</param>
    public virtual void ShowBubble(
        NpcBubbleType npcType, NpcBubbleKey key, bool showText, string spriteName, bool showIcon, int odds, float bubbleExitsTime, string xxxContent)
    {
        if (isOnClickBubble || Bubble == null || Rng.Range(0, 100) >= odds)
            return;
        var text = BubbleTexts.Choose(npcType, key);
        if (text.Length == 0)
            return;
        var name = xxxContent.Length > 0 ? xxxContent : targetBuy?.NameForCureentLanguage();
        bubbleShowTick = bubbleExitsTime;
        Bubble.Say(name is null ? text : text.Replace("XXX", name), showText, spriteName, showIcon);
    }

    internal void Say(NpcBubbleKey key, string icon = "", int odds = 40, float seconds = 3f, string name = "") =>
        ShowBubble(NpcBubbleType.Buyer, key, true, icon, false, odds, seconds, name);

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
        if (ClickBubble != null)
            ClickBubble.Active = false;
    }

    /// <summary>The player takes the present.</summary>
    [Callable]
    public virtual void OnBubbleClicked()
    {
        if (!isOnClickBubble)
            return;
        TryHideClickBubble();
        var slot = BubbleRewardIndex;
        if (slot < PackageSlot)
        {
            ShowReward(itemDoober[slot], countDoober[slot]);
            Grant(slot, countDoober[slot], "npcDoober");
        }
        else
            for (var i = 0; i < giftPackageItem.Length; i++)
            {
                ShowReward(giftPackageItem[i], giftPackageItemCount[i], i);
                Grant(i, giftPackageItemCount[i], "npcDoober");
            }
        MarketMissionManager.Instance?.OnMissionProcessChanged(PresentMission, 1);
    }

    protected void Speak(string text, float seconds)
    {
        if (Bubble == null)
            return;
        bubbleShowTick = seconds;
        Bubble.Say(text, true);
    }

    private IEnumerator CreateClickBubble()
    {
        var config = GlobalConfigSingleton.config;
        yield return Wait.Seconds(Rng.Range(config.npcBubbleShowDelayMin, config.npcBubbleShowDelayMax));
        if (!isOnClickBubble || ClickBubble == null)
            yield break;
        BubbleRewardIndex = GetOneRandomItemByWeight(itemDooberRate);
        ClickBubble.Active = true;
        if (ClickBubbldIcon == null)
            yield break;
        var icon = itemIcon[BubbleRewardIndex];
        if (icon.Length == 0)
            icon = WQProtoDatabase.GetDataByTypeAndId<ProtoInventoryItem>(itemDoober[BubbleRewardIndex])?.icon ?? "";
        ClickBubbldIcon.SetSprite(icon, isPixelPerfect: false, scaleToFit: true);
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

    private void StepBubble()
    {
        if (Bubble == null || !Bubble.Owner.Active)
            return;
        bubbleShowTick -= Clock.Delta;
        if (bubbleShowTick <= 0f)
            Bubble.Owner.Active = false;
    }

    private void HideBubbles()
    {
        TryHideClickBubble();
        if (Bubble != null)
            Bubble.Owner.Active = false;
    }
}
