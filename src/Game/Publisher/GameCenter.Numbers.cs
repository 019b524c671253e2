namespace Shopvane;

public partial class GameCenter
{
    private const int FirstBuilding = 18, UnknownItem = 9999;

    private static readonly string[] Buildings =
    [
        "Windmill", "Pastry_Oven", "Toolshed", "Dairy", "Stovetop", "Dinner_Oven", "Loom", "Craft_Workstation", "Dollmaking_Table", "Glassworks", "Juice_Maker",
        "Winery", "Cove_Kettle", "Beachfront_Grill",
    ];

    /// <summary>The publisher's number of an item.</summary>
    public static int getItemIdByName(string name) =>
        IAPManager_New.ItemsList.Values.FirstOrDefault(item => item.id.Length > 0 && name.StartsWith(item.id, StringComparison.Ordinal))?.itemId ?? UnknownItem;

    /// <summary>The publisher's number of a workshop; 0 for any other building.</summary>
    public static int GetBuildIdByName(string name) =>
        Array.FindIndex(Buildings, building => name.StartsWith(building, StringComparison.Ordinal)) is >= 0 and var place ? FirstBuilding + place : 0;
}
