namespace Shopvane;

/// <summary>What a VIP level gives.</summary>
public sealed class VipPrivilege
{
    public int level;

    /// <summary>All that has to be spent for this level, in whole units of money.</summary>
    public int recharge;

    /// <summary>The ids of its faces: one for boys, and one for girls.</summary>
    public int[] model = [];

    /// <summary>Additional places in the barn.</summary>
    public int barn;

    /// <summary>How many chests of friends can be opened each day.</summary>
    public int box;

    /// <summary>What is new with this level, as a key of the language table. The text may name the places in the barn.</summary>
    public string label = "";

    /// <summary>All that this level brings, as keys of the language table.</summary>
    [Column(Separator = ';')] public string[] write = [];

    public string Title => GameText.Of("vip_short") + level;
}
