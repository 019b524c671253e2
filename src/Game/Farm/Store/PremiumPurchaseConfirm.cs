namespace Shopvane;

/// <summary>Offers somebody who would live on the farm: shows who it is, which house they move into, and what that costs. Only its button pays.</summary>
public sealed class PremiumPurchaseConfirm : Component
{
    public Label TitleLabel, DescriptionLabel;
    public SceneObject HeroAnchor;

    /// <summary>Places for what the farm hand brings along.</summary>
    public Sprite[] SpecialItems = [];

    public Sprite costIcon;
    public Label costLabel;

    private Action confirmed;

    public static void Open(ProtoHero hero, Action confirmed) => WQUIManager.Instance?.OpenCustomDialog<PremiumPurchaseConfirm>()?.Setup(hero, confirmed);

    [Callable]
    public void OnTapBuy()
    {
        WQUIManager.CloseDialog(Owner);
        confirmed();
    }

    private void Setup(ProtoHero hero, Action action)
    {
        confirmed = action;
        var house = WQProtoDatabase.GetDataByTypeAndId<ProtoHeroHouse>(hero.heroHouse);
        TitleLabel.Text = hero.GetItemTitle();
        var gems = (hero.purchaseCosts ?? []).Where(static cost => cost.Key == InventoryHelper.HardCurrency).Sum(static cost => cost.Value);
        DescriptionLabel.Text = VLoc.T2(
            "Dialogs", gems > 0 ? "PremiumFH-PurchaseConfirm-desc" : "PremiumFH-PurchaseConfirm-desc2",
            "heroName", hero.GetItemNameToken(), "houseName", house?.GetItemNameToken() ?? "", "amount", gems) ?? "";
        UIHelper.AttachVisual(HeroAnchor, hero.id!, "idle_01");
        PremiumMotdPanel.ShowSpecialItems(SpecialItems, hero);
        if (hero.purchaseCosts is [var cost, ..])
            PriceTag.Show(costIcon, costLabel, cost.Key, cost.Value);
    }
}
