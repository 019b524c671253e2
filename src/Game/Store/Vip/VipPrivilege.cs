namespace Shopvane;

/// <summary>What a VIP level gives.</summary>
public sealed class VipPrivilege
{
    public int level;

    public string Title => GameText.Of("vip_short") + level;

    /// <summary>All that was spent until then, in whole units of money.</summary>
    public int recharge;

    /// <summary>A face for boys, and one for girls.</summary>
    public int[] model = [];

    /// <summary>More places in the barn.</summary>
    public int barn;

    /// <summary>How many chests of friends can be opened on a day.</summary>
    public int box;

    /// <summary>What is new with it, in the language table.</summary>
    public string label = "";

    /// <summary>Keys of the language table for what it brings.</summary>
    [Column(Separator = ';')] public string[] write = [];
}
