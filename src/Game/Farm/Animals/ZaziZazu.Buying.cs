namespace Shopvane;

/// <summary>What the player buys on the little farm.</summary>
public sealed partial class ZaziZazu
{
    private const string Place = "ZaziZazuAnimalsInfo";

    public static void Ask(string question, Action yes) => Question.Ask(Text("Title"), question, yes);

    /// <summary>Offers room for one more animal, for gems.</summary>
    public static void OfferPlace(string question = "Full")
    {
        const int price = ZaziZazuManager.addAnimalsNumLimitePrice;
        Ask(Text(question, price), static () => Pay(price, static () => Model.animalsMaxNum++));
    }

    /// <summary>Pays a price in gems.</summary>
    public static void Pay(int price, Action then, string reason = "FastMateAnimals")
    {
        if (!InventoryHelper.Pay(InventoryHelper.HardCurrency, price, reason, Place))
            return;
        then();
        WQGameManager.RequestSaveUserBlob();
    }

    /// <summary>Pays a price in any currency. Gems can stand in for missing coins.</summary>
    /// <param name="shortage">The text for a player who has too few.</param>
    public static void Pay(Currency.Item price, string shortage, ZaziZazuAnimalsCategory? portrait, Action then, string reason = "FastMateAnimals") =>
        BuyThroughDialog.Pay(price, Text("Title"), shortage, Place, reason, () =>
        {
            then();
            WQGameManager.RequestSaveUserBlob();
        }, portrait);

    /// <summary>Buys an animal for a tap in the shop's list, and asks first if it costs most of the purse.</summary>
    public static void BuyFromList(ZaziZazuAnimalsCategory kind, Action then)
    {
        if (Model.IsFull)
            OfferPlace();
        else
            LargeSum.Ask(kind.buyPrice.key, kind.buyPrice.amount, () => Buy(kind, then));
    }

    /// <summary>Buys an animal of the shop. When the field is full, offers more room instead.</summary>
    public static void Buy(ZaziZazuAnimalsCategory kind, Action? then = null)
    {
        if (Model.IsFull)
        {
            OfferPlace();
            return;
        }
        Pay(kind.buyPrice, Text("TooFewCoins", kind.Title), kind, () =>
        {
            Model.AddAnimal(kind.id);
            then?.Invoke();
        });
    }
}
