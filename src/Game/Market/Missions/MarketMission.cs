namespace Shopvane;

/// <summary>A long-running mission with three goals. Progress is kept in the player's flags.</summary>
public partial class MarketMission
{
    private const int GemsForFace = 2;

    public int id;

    /// <summary>As a key of the language table.</summary>
    public string? name;
    public string? icon;
    public int[] misstionNum = [];
    public List<missionitemReward> missionReward = [];

    public int missonCompleteNum
    {
        get => InventoryHelper.GetFlag("missonComplete" + id);
        set => InventoryHelper.SetFlag("missonComplete" + id, value);
    }

    /// <summary>How many rewards have been collected.</summary>
    public int level
    {
        get => InventoryHelper.GetFlag("missionLv" + id);
        set => InventoryHelper.SetFlag("missionLv" + id, value);
    }

    /// <summary>How many goals are reached.</summary>
    public int Reached => misstionNum.Count(goal => missonCompleteNum >= goal);

    /// <summary>The reward for the next goal.</summary>
    public MarketReward NextReward => RewardOf(level);

    public bool isCollect0
    {
        get => IsCollected(0);
        set => SetCollected(0, value);
    }

    public bool isCollect1
    {
        get => IsCollected(1);
        set => SetCollected(1, value);
    }

    public bool isCollect2
    {
        get => IsCollected(2);
        set => SetCollected(2, value);
    }

    public static MarketMission Load(XMLNode node) => new()
    {
        id = node.Int("id"),
        name = node.Text("name"),
        icon = node.Text("icon"),
        misstionNum = node.Ints("missionNum", '|'),
        missionReward = node.Read("missonReward", text => text.Split('|').Select(ReadReward).ToList()),
    };

    private static missionitemReward ReadReward(string text)
    {
        var parts = text.Split(',');
        return new missionitemReward(parts[0], XMLNode.ToInt(parts[1]));
    }

    /// <summary>What a goal pays. A player who has its face already, as regulars do, gets gems instead.</summary>
    private MarketReward RewardOf(int goal)
    {
        var reward = new MarketReward(missionReward[goal].name, DailyCoins.Pay(missionReward[goal].name, missionReward[goal].num));
        return reward.IsOwnedFace ? new MarketReward(InventoryHelper.HardCurrency, GemsForFace) : reward;
    }

    private bool IsCollected(int goal) => InventoryHelper.GetFlag($"isCollect{goal}{id}") == 1;

    private void SetCollected(int goal, bool value) => InventoryHelper.SetFlag($"isCollect{goal}{id}", value ? 1 : 0);
}
