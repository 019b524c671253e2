namespace Shopvane;

/// <summary>A place in a workshop's queue.</summary>
public class WorkshopQueueSlot : Component
{
    public Sprite? look, icon;

    /// <summary>Of several pieces.</summary>
    public Label? amount;

    /// <param name="iconName">Null leaves it empty.</param>
    /// <param name="count">How many pieces.</param>
    /// <param name="alpha">Of the picture.</param>
    /// <param name="isLit">The next thing goes here.</param>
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
