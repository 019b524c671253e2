namespace Shopvane;

/// <summary>One thing in a gift package.</summary>
public class GiftPackageItem : Component
{
    public Sprite icon;
    public Label amount;
    public Label? nameLabel;

    /// <summary>Whether it stands on a plank: money is then shown in a jar or a crate, and the text names it.</summary>
    public bool isOnPlank;

    /// <summary>Whether it is so small that a pile or a jar would be a smudge.</summary>
    public bool isSmall;

    /// <summary>Shows each thing in a place of its own, and hides the places that are left.</summary>
    public static void ShowAll(GiftPackageItem[] places, IReadOnlyList<Currency.Item> items)
    {
        for (var i = 0; i < places.Length; i++)
        {
            places[i].Owner.Active = i < items.Count;
            if (i < items.Count)
                places[i].Show(items[i]);
        }
    }

    public void Show(Currency.Item item)
    {
        icon.SetSpriteToFit(PictureOf(item));
        amount.Text = isOnPlank ? Currency.Words([item]) : "×" + LocaleFormatter.formatNumber(item.amount);
        nameLabel.Write(WQProtoDatabase.GetDataByTypeAndId<ProtoInventoryItem>(item.key)?.GetItemName(item.amount) ?? "");
    }

    private string PictureOf(Currency.Item item)
    {
        if (isOnPlank)
            return HeapOf(item);
        if (isSmall)
            return Prize.IconOf(item.key);
        return item.icon.Length > 0 ? item.icon : Prize.PictureOf(item.key, item.amount);
    }

    private static string HeapOf(Currency.Item item) => (item.key, item.amount) switch
    {
        ("coin", < 50_000) => "coins-jar",
        ("coin", _) => "coins-crate",
        ("key", < 100) => "gems-pouch",
        ("key", < 300) => "gems-jar",
        ("key", _) => "gems-crate",
        _ => item.Icon,
    };
}
