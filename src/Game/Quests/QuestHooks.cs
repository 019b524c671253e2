namespace Shopvane;

/// <summary>Counts game events for quests. Scripted actions raise named events here.</summary>
public class QuestHooks : Component
{
    public static event Action<string>? GenericEvent;

    public static void RaiseGenericEvent(string eventId) => GenericEvent?.Invoke(eventId);
}
