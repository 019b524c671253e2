namespace Shopvane;

/// <summary>What the design data and the rest of the game can ask about a quest by its id. For an unknown id the answer is false or 0.</summary>
public partial class WQQuestManager
{
    public static bool isQuestStartable(string id) =>
        Find(id) is { runtimeState: ProtoQuestState.Idle } quest && Instance!.AreQuestRequirementsMet(quest);

    public static bool isQuestCompleted(string id) => Find(id) is { runtimeState: ProtoQuestState.Complete };

    public static bool isQuestTimeValid(string id) => Find(id)?.timeValid() == true;

    public static bool isQuestExpired(string id) => Find(id)?.expired() == true;

    public static long getQuestStartTime(string id) => Find(id)?.runtimeStartTime ?? 0;

    public static float getQuestProgress(string id) => Find(id) == null ? 0f : Instance!.GetProgress(id);

    public static bool isQuestStarted(string id) => getQuestStartTime(id) > 0;

    /// <summary>Opens the dialog that fits the quest's state.</summary>
    public static bool showQuestIntro(string id)
    {
        if (Instance == null)
            return false;
        Instance.ShowDialog(id, null);
        return true;
    }

    [ProtoExpressionMethodTableSetup]
    private static void ProtoExpressionInit()
    {
        Register("isQuestStartable", static id => isQuestStartable(id));
        Register("isQuestCompleted", static id => isQuestCompleted(id));
        Register("isQuestTimeValid", static id => isQuestTimeValid(id));
        Register("isQuestExpired", static id => isQuestExpired(id));
        Register("getQuestStartTime", static id => getQuestStartTime(id));
        Register("getQuestProgress", static id => getQuestProgress(id));
        Register("isQuestStarted", static id => isQuestStarted(id));
        Register("showQuestIntro", static id => showQuestIntro(id));

        static void Register(string name, Func<string, object> ask) =>
            ProtoExpression.RegisterFunction(name, "'quest_id'", args =>
            {
                ProtoExpression.CheckArgCount(name, args, "questId");
                return ask((string)args[0]!);
            });
    }

    private static ProtoQuest? Find(string id) => Instance == null ? null : Instance.GetQuest(id);
}
