namespace Shopvane;

/// <summary>A place in a workshop's queue.</summary>
public class WorkshopQueueSlot : Component
{
    public Sprite? look, icon;

    /// <summary>The number of pieces, if there are several.</summary>
    public Label? amount;

    /// <param name="iconName">The item's icon; null leaves the place empty.</param>
    /// <param name="count">How many pieces.</param>
    /// <param name="alpha">The opacity of the picture.</param>
    /// <param name="isLit">Whether the next item goes here.</param>
    public void Show(string? iconName, int count, float alpha, bool isLit)
    {
        if (look != null)
            look.SpriteName = isLit ? "slot-next" : "slot-empty";
        amount.Write(iconName is not null && count > 1 ? $"x{count}" : "");
        if (icon == null)
            return;
        icon.Owner.Active = iconName is not null;
        icon.SetSpriteToFit(iconName);
        icon.Alpha = alpha;
    }
}
