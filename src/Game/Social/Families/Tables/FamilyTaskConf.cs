namespace QXFamily;

/// <summary>Something that a family can do together.</summary>
public class FamilyTaskConf
{
    /// <summary>The server's number for it.</summary>
    public int id;

    /// <summary>A text of the package Dialogs.</summary>
    public string item = "";

    /// <summary>What is handed in.</summary>
    public string itemName = "";

    public int Contribution;
    public string desc = "", icon = "";
    public TaskType taskType;

    /// <summary>In gems, for who has none of the goods.</summary>
    public int cost;

    [Column(Separator = '|', IsOptional = true)] public List<Currency.Item>? rewards;

    /// <summary>What one hand-in pays now.</summary>
    public IReadOnlyList<Currency.Item> Rewards =>
        [.. (rewards ?? []).Select(static reward => new Currency.Item { key = reward.key, amount = DailyCoins.Pay(reward.key, reward.amount) })];

    public string Name => VLoc.T("Dialogs", item) ?? "";
}
