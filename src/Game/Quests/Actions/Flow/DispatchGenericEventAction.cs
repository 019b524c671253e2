namespace Shopvane;

/// <summary>Announces a milestone to quests.</summary>
public class DispatchGenericEventAction(WQProtoAction data) : InstantAction(data)
{
    protected override void Perform()
    {
        if (!string.IsNullOrEmpty(Data.param1))
            QuestHooks.RaiseGenericQuestEvent(Data.param1);
    }
}
