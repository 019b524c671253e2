namespace Shopvane;

/// <summary>Starts a quest whatever it requires, unless it has begun already.</summary>
public class ForceRunQuestAction(WQProtoAction data) : InstantAction(data)
{
    protected override void Perform()
    {
        if (WQQuestManager.Instance?.GetQuest(Data.param1) is { runtimeState: ProtoQuestState.Idle } quest)
            WQQuestManager.Instance.StartQuest(quest);
    }
}
