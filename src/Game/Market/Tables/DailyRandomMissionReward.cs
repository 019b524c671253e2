namespace Shopvane;

/// <summary>What a random mission of a kind and grade gives.</summary>
public class DailyRandomMissionReward
{
    public int kind;
    public int grade;
    public List<MainTaskReward> taskReward = [];

    private static List<MainTaskReward> ReadRewards(string text) =>
        [.. text.Split('|').Select(entry => entry.Split(',')).Select(pair => new MainTaskReward(pair[0], XMLNode.ToInt(pair[1])))];

    public static DailyRandomMissionReward Load(XMLNode node) => new()
    {
        kind = node.Int("kind"),
        grade = node.Int("grade"),
        taskReward = node.Read("taskReward", ReadRewards),
    };
}
