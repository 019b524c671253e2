namespace Shopvane;

public static class WorkshopExtensions
{
    /// <summary>The items that the workshop makes.</summary>
    public static List<string> crafts(this ProtoWorkshop workshop) => ItemManager.Instance?.GetItemsByLocationOrLocationGroup(workshop.id) ?? [];

    public static bool MayCraft(this ProtoWorkshop workshop, string itemName) => workshop.crafts().Contains(itemName);
}
