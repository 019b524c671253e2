namespace QXFamily;

/// <summary>Something that a family can do together.</summary>
public class FamilyTaskConf
{
    /// <summary>The server's number for the task.</summary>
    public int id;

    /// <summary>The key of a text in Dialogs.</summary>
    public string item = "";

    /// <summary>The good that is handed in.</summary>
    public string itemName = "";

    public int Contribution;
    public string desc = "", icon = "";
    public TaskType taskType;

    /// <summary>The price of one piece in gems, for a player who has none of the goods.</summary>
    public int cost;

    [Column(Separator = '|', IsOptional = true)] public List<Currency.Item>? rewards;

    /// <summary>What the player gets now for one piece.</summary>
    public IReadOnlyList<Currency.Item> Rewards =>
        [.. (rewards ?? []).Select(static reward => new Currency.Item { key = reward.key, amount = DailyCoins.Pay(reward.key, reward.amount) })];

    public string Name => VLoc.T("Dialogs", item) ?? "";
}
