namespace Shopvane;

/// <summary>One of the market's long tasks. Tasks of the same kind follow one another.</summary>
public class MainTask
{
    public int TaskKind;

    /// <summary>The position among the tasks of its kind, from 0.</summary>
    public int Taskid;

    /// <summary>The id of the goods, shop, house, star or decoration that it is about, if any.</summary>
    public string taskName = "";

    public int targetNum;
    public List<MainTaskReward> maintaskReward = [];

    /// <summary>The rewards as they are paid now: small amounts of coins grow with the player.</summary>
    public List<MainTaskReward> Rewards => maintaskReward.ConvertAll(static reward => new MainTaskReward(reward.name, DailyCoins.Pay(reward.name, reward.num)));

    public MainTaskKind Kind => (MainTaskKind)TaskKind;

    /// <summary>The goods that it is about, if any.</summary>
    public MarketGoodConf? Goods =>
        Kind is MainTaskKind.GoodsOrdered or MainTaskKind.GoodsLaid or MainTaskKind.GoodsLevel ? MarketConfManager.instance!.GetGoodDataById(Thing) : null;

    public int Thing => int.TryParse(taskName, out var id) ? id : 0;

    public static MainTask Load(XMLNode node) => new()
    {
        TaskKind = node.Int("TaskKind"),
        Taskid = node.Int("Taskid"),
        taskName = node.Text("taskName") ?? "",
        targetNum = node.Int("targetNum"),
        maintaskReward = node.Read("taskReward", MainTaskReward.ReadAll),
    };
}
