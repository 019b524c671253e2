namespace QXFamily;

/// <summary>What may lie in one of the boxes after the day's work.</summary>
public class FamilyTaskRewardConf
{
    public int times, cost;
    public string itemName = "";
    public int count;

    /// <summary>So many of the rows come out of one box.</summary>
    public int rawardNum;
}
