namespace Economy;

/// <summary>A purchase for one of the game's own currencies.</summary>
public sealed class VirtualPurchase : Purchase
{
    protected override string Class => "virtualPurchase";

    /// <param name="price">Null when the item is free.</param>
    public static VirtualPurchase Of(Item item, Price? price, int quantity, string transactionId)
    {
        var purchase = new VirtualPurchase { TransactionIdentifier = transactionId, Quantity = quantity };
        purchase.PopulatePurchaseFromItem(item);
        purchase.ItemPrice = price;
        return purchase;
    }
}
