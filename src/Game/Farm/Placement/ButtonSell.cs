namespace Shopvane;

/// <summary>Sells goods one by one: one for each tap, and one after another while it is held.</summary>
public class ButtonSell : Component
{
    /// <summary>Until it sells by itself.</summary>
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
        // When the last one is gone, the goods that come next are not meant.
        if (heldItem != ItemIdToSell || (untilNext -= Clock.UnscaledDelta) > 0f)
            return;
        untilNext = 1f / maxDoobersPerSecond;
        hasSold = true;
        Sell();
    }

    private void Sell()
    {
        if (InventoryHelper.CountOf(ItemIdToSell) <= 0 || ItemManager.Instance?.GetItem(ItemIdToSell) is not { } item)
            return;
        WQUIManager.Instance!.CreateMyDoober(InventoryHelper.SoftCurrency, item.sellPrice, Owner.Position, 0f, false, 1, 0, true);
        WQGameNotifications.RaiseInventorySell(ItemIdToSell);
    }
}
