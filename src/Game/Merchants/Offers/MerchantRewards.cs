namespace Shopvane;

/// <summary>What merchants pay leaps out of its picture in a window and flies to its counter. It is the player's from the first moment.</summary>
public static class MerchantRewards
{
    /// <param name="item">A currency or a good.</param>
    /// <param name="amount">Nothing flies for 0.</param>
    /// <param name="place">Where it starts. When that is gone, nothing flies.</param>
    /// <param name="index">Its place in the batch.</param>
    /// <param name="batch">How many fly together.</param>
    public static void Drop(string item, int amount, SceneObject? place, int index, int batch)
    {
        if (amount <= 0)
            return;
        if (WQUIManager.Instance is not { } ui || place == null)
        {
            InventoryHelper.AddItem("currency", item, amount, "merchant");
            return;
        }
        var start = place.Position with { Z = -1f };
        var reward = ui.CreateMyDoober(item, amount, start, 0f, false, batch, index, inMarketHud: true);
        reward.Position = start;
        var doober = reward.Get<MyDoober>()!;
        (doober.pauseTime, doober.textColor, doober.enableDooberSize, doober.staysNear) = (1f, Color.White.WithAlpha(0f), false, true);
    }
}
