namespace Shopvane;

/// <summary>One reward of a task or mission.</summary>
public class MainTaskReward(string name, int num)
{
    public string name = name;
    public int num = num;

    /// <summary>Reads rewards in the form "item,amount|item,amount".</summary>
    public static List<MainTaskReward> ReadAll(string text) =>
        [.. text.Split('|').Select(static entry => entry.Split(',')).Select(static pair => new MainTaskReward(pair[0], XMLNode.ToInt(pair[1])))];

    public static (string Item, int Amount)[] Amounts(IEnumerable<MainTaskReward> rewards) => [.. rewards.Select(static reward => (reward.name, reward.num))];

    public static IEnumerable<MainTaskReward> From(IEnumerable<(string Item, int Amount)> amounts) =>
        amounts.Select(static reward => new MainTaskReward(reward.Item, reward.Amount));

    /// <summary>Lets rewards fly to their counters, one after the other.</summary>
    public static void Pay(IEnumerable<MainTaskReward> rewards, Vector3 place)
    {
        foreach (var (number, reward) in rewards.Index())
        {
            var flight = WQUIManager.Instance!.CreateMyDoober(reward.name, reward.num, place, 0f, grantImmediate: false, 1, 0, inMarketHud: true)
                .Get<MyDoober>()!;
            flight.pauseTime = 0.25f + 0.2f * number;
            if (reward.name != "market_prise")
                continue;
            // Praise isn't kept in an inventory: it counts for the market.
            flight.addInventory = false;
            SuperMarketMgr.AddPrise(reward.num, excuteCallback: true);
        }
    }
}
