namespace Shopvane;

/// <summary>Tells quests of an event when its object appears.</summary>
public sealed class RaiseGenericEvent : Component
{
    public string EventId = "";

    public override void Awake() => QuestHooks.RaiseGenericQuestEvent(EventId);
}
