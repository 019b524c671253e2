namespace Shopvane;

/// <summary>The praise fund: what is still in it, and a row for each level. Rows that were collected leave the list.</summary>
public sealed class GrowUpPage : Component
{
    public GiftPackageItem[] totals = [];
    public Label priceLabel;
    public SceneObject buyButton, bought;
    public Grid rows;

    private static WelfareGift Fund => WelfareGiftManager.GetGiftByType(WelfareGiftType.Chengzhang);

    public override void Start()
    {
        PocketMoneyPill.ShowPrice(priceLabel, Fund.Offer.PayId);
        Show();
    }

    [Callable]
    public void OnBuy() => Fund.Buy(Fund.Offer, "money-tree", () =>
    {
        // The window may be closed by now.
        if (this != null)
            Show();
    });

    public void Show()
    {
        var left = WelfareGiftManager.GrowUpRewardList.Where(static reward => !reward.AlreadyGet).ToList();
        GiftPackageItem.ShowAll(totals, [.. Currency.Sum(left.SelectMany(static reward => reward.items))]);
        buyButton.Active = !Fund.IsBuyed;
        bought.Active = Fund.IsBuyed;
        rows.Fill<WelfareGrowUpDialog, GrowUpReward>(left, (row, reward) => row.SetUp(reward, this));
    }
}
