namespace QXFamily;

/// <summary>A gift for members.</summary>
public class FamilyGiftConf
{
    /// <summary>A <see cref="FamilyGiftType"/>.</summary>
    public int type;

    /// <summary>Of a week's share.</summary>
    public int level;

    /// <summary>A <see cref="FamilyJob"/>.</summary>
    public int job;

    /// <summary>The extras come when a draw from 0 to 99 is not below this.</summary>
    public int odds;

    public string name = "", icon = "";
    [Column(Separator = '|', IsOptional = true)] public List<Currency.Item>? bonus;
    [Column(Separator = '|', IsOptional = true)] public List<Currency.Item>? extra;

    /// <summary>For this member: coins keep up with the player.</summary>
    public List<Currency.Item> Goods => DailyCoins.Grown(bonus ?? []);
}
