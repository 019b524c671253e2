namespace Shopvane;

/// <summary>Starts a quest whatever it requires, unless it is complete.</summary>
public class ForceRunQuestAction(WQProtoAction data) : InstantAction(data)
{
    protected override void Perform()
    {
        if (WQQuestManager.Instance?.GetQuest(Data.param1) is { runtimeState: not ProtoQuestState.Complete } quest)
            WQQuestManager.Instance.StartQuest(quest);
    }
}
