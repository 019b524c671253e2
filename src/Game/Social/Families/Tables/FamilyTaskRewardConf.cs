namespace QXFamily;

/// <summary>What may lie in one of the boxes after the day's work.</summary>
public class FamilyTaskRewardConf
{
    public int times, cost;
    public string itemName = "";
    public int count;

    /// <summary>How many of the rows are drawn for one box.</summary>
    public int rawardNum;
}
