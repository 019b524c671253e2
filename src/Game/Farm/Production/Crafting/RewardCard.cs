namespace Shopvane;

/// <summary>A prize, and the ribbons that it costs.</summary>
public class RewardCard : Component
{
    public Sprite Icon;
    public Label nameLabel, amountLabel;

    /// <summary>For each kind of ribbon that a prize can cost: its icon, and how many it takes.</summary>
    public Sprite[] numIcon = [];

    public Label[] numLabel = [];

    /// <summary>The buttons for one prize, for several, and for a player with too few ribbons. One of them is shown.</summary>
    public SceneObject sellButton, sellSeveral, sellButtonGray;

    /// <summary>How many prizes the ribbons pay for, on the button that takes them all.</summary>
    public Label allLabel;

    private RewardDialog parent;
    private ProtoInventoryItem item;
    private string workshopName = "";

    private KeyValuePair<string, int>[] Costs => item.purchaseCosts ?? [];

    /// <summary>The piece itself, and those that come with it. Coins grow with the player.</summary>
    private Dictionary<string, int> Goods
    {
        get
        {
            var goods = new Dictionary<string, int> { [item.id] = 1 };
            if (item.craftingRewardOverride is { Length: > 0 } extra)
                goods.AddWith(extra, item.craftingRewardAmountOverride);
            return goods.ToDictionary(static one => one.Key, static one => DailyCoins.PayWell(one.Key, one.Value));
        }
    }

    /// <summary>How many of the prize the player can pay for.</summary>
    private int Affordable => Costs.Select(static cost => InventoryHelper.CountOf(cost.Key) / cost.Value).DefaultIfEmpty().Min();

    public void Setup(RewardDialog dialog, ProtoInventoryItem prize, string workshop)
    {
        (parent, item, workshopName) = (dialog, prize, workshop);
        Icon.SetSpriteToFit(item.icon);
        Icon.Get<ItemTooltip>()!.Item = item;
        nameLabel.Text = item.GetItemTitle();
        for (var i = 0; i < numIcon.Length; i++)
        {
            numIcon[i].Owner.Active = numLabel[i].Owner.Active = i < Costs.Length;
            if (i < Costs.Length)
                PriceTag.Show(numIcon[i], numLabel[i], Costs[i].Key, Costs[i].Value);
        }
    }

    public void Refresh()
    {
        // Experience may have brought a new level, and that more coins.
        amountLabel.Text = "×" + LocaleFormatter.formatNumber(Goods[item.id]);
        var count = Affordable;
        sellButton.Active = count == 1;
        sellSeveral.Active = count > 1;
        sellButtonGray.Active = count == 0;
        allLabel.Text = "×" + LocaleFormatter.formatNumber(count);
    }

    [Callable]
    public void OnExchange() => Exchange(1);

    /// <summary>Asks first: the ribbons of many days would be gone, and the button lies beside the one for a single prize.</summary>
    [Callable]
    public void OnExchangeAll()
    {
        if (Affordable is not (> 0 and var times))
            return;
        var spent = Costs.Select(cost => KeyValuePair.Create(cost.Key, cost.Value * times));
        var left = Costs.Select(cost => KeyValuePair.Create(cost.Key, InventoryHelper.CountOf(cost.Key) - cost.Value * times));
        Question.Ask(
            Currency.Words(item.id, Goods[item.id] * times), GameText.Of("ui_LargeSumLeaves", Currency.Words(spent), Currency.Words(left)),
            () => Exchange(times), picture: item.icon);
    }

    [Callable]
    public static void OnTooFew() => ToasterHelper.ShowInfoToaster(VLoc.T("Dialogs", "PrizeTent_Toaster_NotEnough") ?? "", 2f);

    /// <summary>Buys this many of the prize, or none at all.</summary>
    private void Exchange(int times)
    {
        if (this == null || times > Affordable)
            return;
        var prizes = Goods.ToDictionary(static one => one.Key, one => one.Value * times);
        var room = FarmStorageManager.CheckForOverflow(prizes);
        if (!room.success)
        {
            FarmStorageManager.TellOfNoRoom(room);
            return;
        }
        foreach (var (ribbon, count) in Costs)
            InventoryHelper.Currency!.Remove(ribbon, count * times, workshopName);
        Prizes.Give(prizes, workshopName, Icon.Owner.Position);
        WQEngineNotifications.RaiseSound("sndCollectTreasure");
        parent.Refresh();
    }
}
