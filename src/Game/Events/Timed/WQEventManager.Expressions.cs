namespace Shopvane;

/// <summary>What the design data can ask about an event by its id. For an unknown one, the answer is always no.</summary>
public partial class WQEventManager
{
    public static bool isCurrentEventPhase(string phaseId) => Instance?.GetFirstEvent()?.GetCurrentPhase()?.name == phaseId;

    public static bool isEventActive(string eventId) => Instance?.IsEventActive(eventId) == true;

    public static bool isEventCompleted(string eventId) => Find(eventId)?.IsComplete() == true;

    public static bool isEventEnding(string eventId) => Find(eventId) is { isEnding: true };

    public static bool isEventFtueStarted(string eventId) => Find(eventId) is { isEventFtueStarted: true };

    public static bool isEventLoaded(string eventId) => Find(eventId) != null;

    internal static void RegisterFunctions()
    {
        Register("isCurrentEventPhase", isCurrentEventPhase, "phaseId");
        Register("isEventActive", isEventActive);
        Register("isEventCompleted", isEventCompleted);
        Register("isEventEnding", isEventEnding);
        Register("isEventFtueStarted", isEventFtueStarted);
        Register("isEventLoaded", isEventLoaded);
        Register("CanShowEndOfEventMOTD", static id =>
            Instance?.GetExpiredEventsPreviouslyStarted().Exists(timedEvent => timedEvent.id == id) == true);
        Register("IsLastChanceBuyActive", static id => Find(id)?.GetLastChanceBuyTimeLeft() > 0);

        static void Register(string name, Func<string, bool> ask, string argument = "eventId") =>
            ProtoExpression.RegisterFunction(name, $"'{argument}'", args =>
            {
                ProtoExpression.CheckArgCount(name, args, argument);
                return IsEventFeatureEnabled && ask((string)args[0]!);
            });
    }

    private static WQEvent? Find(string eventId) => Instance?.GetEventById(eventId);
}
