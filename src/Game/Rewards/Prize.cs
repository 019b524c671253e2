namespace Shopvane;

/// <summary>Shows anything that can be won: an item with its amount, or a thing for the farm.</summary>
public static class Prize
{
    private const int CoinPile = 500, GemPile = 5;

    public static string IconOf(string id) =>
        (WQProtoDatabase.GetDataByTypeAndId<IProtoMarketItem>(id)?.marketIcon is { Length: > 0 } icon ? icon : null) ?? Currency.IconOf(id);

    /// <summary>The picture for a large place, where many coins or gems are a pile.</summary>
    public static string PictureOf(string id, int amount) => id switch
    {
        "coin" when amount >= CoinPile => "coin-pile",
        "key" when amount >= GemPile => "gem-pile",
        _ => IconOf(id),
    };

    /// <summary>Shows each item with its picture and amount, as far as there is room. Places that are left over are hidden.</summary>
    public static void ShowAll(IReadOnlyList<Currency.Item> items, Sprite[] icons, Label[] amounts)
    {
        foreach (var (i, icon) in icons.Index())
        {
            icon.Owner.Active = amounts[i].Owner.Active = i < items.Count;
            if (i >= items.Count)
                continue;
            icon.SetSpriteToFit(IconOf(items[i].key));
            amounts[i].Text = LocaleFormatter.formatNumber(items[i].amount);
        }
    }

    /// <summary>Items and amounts as a line of the book needs them.</summary>
    public static (string Item, int Amount)[] Amounts(IEnumerable<Currency.Item> items) => [.. items.Select(static item => (item.key, item.amount))];

    /// <summary>The prize as text: "8 gems", or "Bird bath" for a thing for the farm.</summary>
    public static string TextOf(string id, int amount)
    {
        if (WQProtoDatabase.GetDataByTypeAndId<ProtoData>(id) is not { } record)
            return "";
        return IsForFarm(id)
            ? record.GetItemTitle()
            : VLoc.T2("Dialogs", "Reward_Free_Item", "amount", LocaleFormatter.formatNumber(amount), "itemName", record.GetItemName(amount)) ?? "";
    }

    /// <summary>Whether it is placed on the farm, from the build store.</summary>
    public static bool IsForFarm(string id) => WQProtoDatabase.GetDataByTypeAndId<IProtoMarketItem>(id) != null;
}
