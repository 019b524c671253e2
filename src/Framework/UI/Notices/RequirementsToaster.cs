namespace Shopvane;

/// <summary>Tells what is missing and offers to buy it.</summary>
public class RequirementsToaster : TimedToaster
{
    [Runtime]
    public Action? callback;

    public Label? buyButtonLabel;
    public Label? requirementLabel;
    public SceneObject? buyButton;
    public Sprite? icon;

    public RequirementsToaster() => dismissTimeout = 1.5f;

    /// <param name="itemId">The item that is missing.</param>
    /// <param name="requirement">How much of it is needed.</param>
    /// <param name="top">Shown when gems can help.</param>
    /// <param name="right">Not used.</param>
    /// <param name="buy">Called when the player buys.</param>
    public void Setup(string itemId, int requirement, string top, string right, Action? buy)
    {
        var lacking = requirement - InventoryHelper.CountOf(itemId);
        var item = ItemManager.Instance?.GetItem(itemId);
        var canBuy = lacking > 0 && item?.hardCashPrice > 0;
        requirementLabel.Write(canBuy ? top : "");
        buyButtonLabel.Write($"{ItemManager.Instance?.GetItemCost(itemId, lacking) ?? 0}");
        buyButton.Show(canBuy);
        icon.SetSpriteToFit(item?.icon);
        callback = buy;
    }

    [Callable]
    public void OnBuyButtonClick()
    {
        Leave();
        callback?.Invoke();
    }
}
