namespace QXFamily;

/// <summary>A gift for members.</summary>
public class FamilyGiftConf
{
    /// <summary>A <see cref="FamilyGiftType"/>.</summary>
    public int type;

    /// <summary>The number of a weekly chest.</summary>
    public int level;

    /// <summary>A <see cref="FamilyJob"/>.</summary>
    public int job;

    /// <summary>The extras come when a draw from 0 to 99 is not below this.</summary>
    public int odds;

    public string name = "", icon = "";
    [Column(Separator = '|', IsOptional = true)] public List<Currency.Item>? bonus;
    [Column(Separator = '|', IsOptional = true)] public List<Currency.Item>? extra;

    /// <summary>What the player gets now: the coins grow with the player's level.</summary>
    public List<Currency.Item> Goods => DailyCoins.Grown(bonus ?? []);
}
