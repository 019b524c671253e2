namespace Shopvane;

/// <summary>What a random mission of a kind and grade gives.</summary>
public class DailyRandomMissionReward
{
    public int kind;
    public int grade;
    public List<MainTaskReward> taskReward = [];

    public static DailyRandomMissionReward Load(XMLNode node) => new()
    {
        kind = node.Int("kind"),
        grade = node.Int("grade"),
        taskReward = node.Read("taskReward", MainTaskReward.ReadAll),
    };
}
