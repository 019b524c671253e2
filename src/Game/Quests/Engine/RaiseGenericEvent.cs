namespace Shopvane;

/// <summary>Quests hear when its object appears.</summary>
public sealed class RaiseGenericEvent : Component
{
    public string EventId = "";

    public override void Awake() => QuestHooks.RaiseGenericQuestEvent(EventId);
}
