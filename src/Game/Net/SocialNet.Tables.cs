namespace Shopvane;

public partial class SocialNet
{
    private static readonly string[] Helped =
    [
        "Windmill_01", "Pastry_Oven_01", "Dairy_01", "Stovetop_01", "Dinner_Oven_01", "Loom_01", "Craft_Workstation_01",
        "Dollmaking_Table_01", "Glassworks_01", "Juice_Maker_01", "Cove_Kettle_01", "Beachfront_Grill_01", "Winery_01",
    ];

    private static readonly string[] Stolen =
    [
        "Wheat_Crop", "Apple_Tree", "Corn_Crop", "Carrot_Crop", "Strawberry_Crop", "Peach_Tree", "Tomato_Crop", "Potato_Crop", "Beehive",
        "Lemon_Tree", "Blueberry_Crop", "Pear_Tree", "Red_Grape_Crop", "White_Grape_Crop", "Mixed_Pepper_Crop", "Crab_Trap", "Shrimp_Pot",
        "Cow_Basic", "Chicken_Basic", "Goat_Basic", "Sheep_Basic", "Pig_Basic",
    ];

    private static readonly PerRun<Dictionary<string, int>> Left = new(static () => Stolen.ToDictionary(static name => name, static _ => 1));
    private static readonly PerRun<Dictionary<string, string>> Visited = new(static () => []);
    private static readonly PerRun<bool> PayConfirm = new(static () => true), Gift = new(static () => true);

    /// <summary>Whose work friends may speed up: a building whose record's name stands somewhere in it.</summary>
    public static string helpBuilding { get; } = string.Concat(Helped);

    /// <summary>From which friends may take, told in the same way.</summary>
    public static string stealBuilding { get; } = string.Concat(Stolen.Select(static name => name + "_01"));

    /// <summary>How much of a harvest friends must leave, by the record's name without its number.</summary>
    public static Dictionary<string, int> stealLeftDic => Left.Value;

    /// <summary>What is known of the buildings on the farm that is being visited.</summary>
    public static Dictionary<string, string> friendEntityDic => Visited.Value;

    /// <summary>Payments are confirmed once more.</summary>
    public static bool IsOpenPayConfirm
    {
        get => PayConfirm.Value;
        set => PayConfirm.Value = value;
    }

    /// <summary>The shop offers gifts now and then.</summary>
    public static bool IsOpenGift
    {
        get => Gift.Value;
        set => Gift.Value = value;
    }
}
