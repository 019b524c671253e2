namespace Shopvane;

/// <summary>A place in a workshop's queue.</summary>
public class WorkshopQueueSlot : Component
{
    public Sprite? look, icon;

    /// <param name="iconName">Null leaves it empty.</param>
    /// <param name="alpha">Of the picture.</param>
    /// <param name="isLit">The next thing goes here.</param>
    public void Show(string? iconName, float alpha, bool isLit)
    {
        if (look != null)
            look.SpriteName = isLit ? "slot-next" : "slot-empty";
        if (icon == null)
            return;
        icon.Owner.Active = iconName is not null;
        icon.SetSpriteToFit(iconName);
        icon.Alpha = alpha;
    }
}
