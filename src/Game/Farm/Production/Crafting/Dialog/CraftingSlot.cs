namespace Shopvane;

/// <summary>A place for one of the goods that a workshop makes.</summary>
public class CraftingSlot : Component
{
    public Sprite? card;

    /// <summary>Shown while the slot is empty.</summary>
    public SceneObject? empty;

    [Runtime] public CraftingCell? cell;

    public void Hold(CraftingCell? held)
    {
        cell = held;
        card.Alive()?.Owner.Show(held != null);
        empty.Show(held == null);
    }

    public void Mark(string? selectedItem)
    {
        if (card != null && cell.Alive() is { } held)
            card.SpriteName = held.IsLocked ? "card-locked" : held.ItemId == selectedItem ? "card-selected" : "card";
    }
}
