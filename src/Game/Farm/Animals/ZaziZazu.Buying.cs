namespace Shopvane;

/// <summary>What the player buys on the little farm.</summary>
public sealed partial class ZaziZazu
{
    private const string Place = "ZaziZazuAnimalsInfo";

    public static void Ask(string question, Action yes) => Question.Ask(Text("Title"), question, yes);

    /// <summary>One more animal may live here.</summary>
    public static void OfferPlace(string question = "Full")
    {
        const int price = ZaziZazuManager.addAnimalsNumLimitePrice;
        Ask(Text(question, price), static () => Pay(price, static () => Model.animalsMaxNum++));
    }

    /// <summary>For gems.</summary>
    public static void Pay(int price, Action then, string reason = "FastMateAnimals")
    {
        if (!InventoryHelper.Pay(InventoryHelper.HardCurrency, price, reason, Place))
            return;
        then();
        WQGameManager.RequestSaveUserBlob();
    }

    /// <summary>For whatever it costs. Gems can stand in for missing coins.</summary>
    /// <param name="shortage">Said when there are too few.</param>
    public static void Pay(Currency.Item price, string shortage, ZaziZazuAnimalsCategory? portrait, Action then, string reason = "FastMateAnimals") =>
        BuyThroughDialog.Pay(price, Text("Title"), shortage, Place, reason, () =>
        {
            then();
            WQGameManager.RequestSaveUserBlob();
        }, portrait);

    /// <summary>A new animal out of the shop. In a full field it offers a place first.</summary>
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
