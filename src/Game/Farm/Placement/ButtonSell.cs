namespace Shopvane;

/// <summary>Sells goods one by one: one with each tap, and one after another while the button is held.</summary>
public class ButtonSell : Component
{
    /// <summary>How many seconds the button must be held until it goes on selling by itself.</summary>
    public float secondsToDelaySpray = 0.6f;

    public float maxDoobersPerSecond = 10f;

    [Runtime] public string ItemIdToSell = "";

    private string? heldItem;
    private float untilNext;
    private bool hasSold;

    public override void OnDisable() => heldItem = null;

    [Callable]
    public void OnPress(bool pressed)
    {
        heldItem = pressed ? ItemIdToSell : null;
        if (pressed)
            (untilNext, hasSold) = (secondsToDelaySpray, false);
    }

    [Callable]
    public void OnClick()
    {
        if (!hasSold)
            Sell();
    }

    public override void Update()
    {
        // Once the last one is sold, the button would sell the next goods, which the player doesn't mean.
        if (heldItem != ItemIdToSell || (untilNext -= Clock.UnscaledDelta) > 0f)
            return;
        untilNext += 1f / maxDoobersPerSecond;
        hasSold = true;
        Sell();
    }

    private void Sell()
    {
        if (InventoryHelper.CountOf(ItemIdToSell) <= 0 || ItemManager.Instance?.GetItem(ItemIdToSell) is not { } item)
            return;
        WQUIManager.Instance!.CreateMyDoober(InventoryHelper.SoftCurrency, item.sellPrice, Owner.Position, 0f, grantImmediate: false, 1, 0, inMarketHud: true);
        WQGameNotifications.RaiseInventorySell(ItemIdToSell);
    }
}
