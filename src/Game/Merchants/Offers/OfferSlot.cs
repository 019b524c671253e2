namespace Shopvane;

/// <summary>
/// A good on an offer's card: its picture, and labels that say "3/5". The first number has one label for enough, and one in another colour for too few.
/// </summary>
[Authored]
public class OfferSlot
{
    private const float Pale = 0.65f;

    public Sprite? Icon;

    /// <summary>More pictures of the same good beside it.</summary>
    public Sprite[] Copies = [];

    /// <summary>Whether the picture is pale until there is enough.</summary>
    public bool isPaleWhileMissing;

    public Label? Inventory;
    public Label? InventoryNotEnough;
    public Label? Requirement;

    public bool IsComplete => Icon != null && Inventory != null && InventoryNotEnough != null && Requirement != null;

    public void ShowGood(ProtoInventoryItem? item)
    {
        Icon.SetSpriteToFit(item?.icon);
        foreach (var copy in Copies)
            copy.SetSpriteToFit(item?.icon);
        if (Icon.Alive()?.Get<ItemTooltip>() is { } tooltip)
            tooltip.Item = item;
    }

    public void ShowStock(int have, int need)
    {
        if (isPaleWhileMissing && Icon != null)
            Icon.Alpha = have < need ? Pale : 1f;
        var (shown, hidden) = have < need ? (InventoryNotEnough, Inventory) : (Inventory, InventoryNotEnough);
        hidden.Alive()?.Owner.Show(false);
        if (shown == null)
            return;
        shown.Owner.Active = true;
        shown.Text = $"{have}";
        if (Requirement != null)
            Requirement.color = shown.color;
    }

    public void ShowLabels(bool isShown)
    {
        foreach (var label in (ReadOnlySpan<Label?>)[Inventory, InventoryNotEnough, Requirement])
            label.Alive()?.Owner.Show(isShown);
    }
}
