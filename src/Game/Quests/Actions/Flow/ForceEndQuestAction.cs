namespace Shopvane;

/// <summary>Completes a quest, with its rewards.</summary>
public class ForceEndQuestAction(WQProtoAction data) : InstantAction(data)
{
    protected override void Perform()
    {
        if (WQQuestManager.Instance?.GetQuest(Data.param1) is { runtimeState: not ProtoQuestState.Complete } quest)
            WQQuestManager.Instance.CompleteQuest(quest, shouldGrantRewards: true);
    }
}
