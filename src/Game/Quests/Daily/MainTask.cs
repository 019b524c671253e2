namespace Shopvane;

/// <summary>One of the market's long tasks. Those of a kind follow one another.</summary>
public class MainTask
{
    public int TaskKind;

    /// <summary>Its place among those of its kind, from 0.</summary>
    public int Taskid;

    /// <summary>The goods, shop, house, star or decoration that it is about, where it names one.</summary>
    public string taskName = "";

    public int targetNum;
    public List<MainTaskReward> maintaskReward = [];

    /// <summary>What it pays now.</summary>
    public List<MainTaskReward> Rewards => maintaskReward.ConvertAll(static reward => new MainTaskReward(reward.name, DailyCoins.Pay(reward.name, reward.num)));

    public MainTaskKind Kind => (MainTaskKind)TaskKind;

    /// <summary>Null when it is not about goods.</summary>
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
