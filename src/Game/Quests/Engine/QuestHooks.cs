using System.Globalization;

namespace Shopvane;

/// <summary>Counts for quests what happens on the farm and in the shop. Any code can tell quests of an event by its name here.</summary>
public partial class QuestHooks : Component
{
    private WQQuestManager? _questManager;

    public static event Action<string>? GenericEvent;

    public static void RaiseGenericQuestEvent(string eventId) => GenericEvent?.Invoke(eventId);

    public override void Awake() => WQEngineNotifications.QuestHooks += OnQuestHooks;

    public override void OnDestroy()
    {
        WQEngineNotifications.QuestHooks -= OnQuestHooks;
        GenericEvent -= OnGenericEvent;
        LeaveFarm();
        LeaveTrade();
        LeaveHeroes();
        LeaveOthers();
    }

    private void OnQuestHooks()
    {
        _questManager = WQQuestManager.Instance;
        if (_questManager == null)
            return;
        RegisterHistory(_questManager);
        GenericEvent += OnGenericEvent;
        ListenToFarm();
        ListenToTrade();
        ListenToHeroes();
        ListenToOthers();
    }

    private void OnGenericEvent(string eventId)
    {
        Count(QuestTaskType.GenericEvent, task => task.param.IsOpenOr(eventId));
        if (eventId == EverydayWorkManager.QuestEvent + (int)EverydayWorkType.明星任务)
            OnStarInvited();
    }

    /// <summary>Adds to every listening task that fits.</summary>
    private void Count(QuestTaskType type, Func<ProtoQuestTask, bool>? fits = null, int amount = 1)
    {
        foreach (var task in _questManager!.GetTasksByNotificationType(type))
            if (fits == null || fits(task))
                _questManager.AddProgress(task, amount);
    }

    private static int Number(string? text) => int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out var number) ? number : 0;
}
