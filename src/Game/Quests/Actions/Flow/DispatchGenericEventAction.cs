namespace Shopvane;

/// <summary>Tells quests of an event by its name.</summary>
public class DispatchGenericEventAction(WQProtoAction data) : InstantAction(data)
{
    protected override void Perform()
    {
        if (!string.IsNullOrEmpty(Data.param1))
            QuestHooks.RaiseGenericQuestEvent(Data.param1);
    }
}
