namespace Shopvane;

/// <summary>A card of the shop, with a small animal on sale.</summary>
public sealed class ZaziZazuShopItem : Component
{
    public Label nameLabel, costLabel;
    public Sprite iconSprite, costSprite;
    public SceneObject hotSaleGroup;

    /// <summary>Green for coins, orange for gems.</summary>
    public Sprite button;

    private ZaziZazuAnimalsCategory zaziZazuAnimalsCategory = null!;

    public void Setup(ZaziZazuAnimalsCategory kind)
    {
        zaziZazuAnimalsCategory = kind;
        nameLabel.Text = kind.Title;
        kind.ShowOn(iconSprite);
        PriceTag.Show(costSprite, costLabel, kind.buyPrice.key, kind.buyPrice.amount);
        button.SpriteName = kind.buyPrice.key == InventoryHelper.HardCurrency ? "button-orange" : "button-green";
        hotSaleGroup.Active = kind.isHot == 1;
    }

    /// <summary>Buys the animal. A double click buys only one.</summary>
    [Callable]
    public void OnBuyButtonClick()
    {
        Button.Clicked?.Renew();
        ZaziZazu.BuyFromList(zaziZazuAnimalsCategory, static () => StorePanel.Instance.Alive()?.LetGo());
    }
}
