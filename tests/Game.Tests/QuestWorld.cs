/*
 * Puts together the managers that quests need on one object. Start stores the test's records
 * first, then adds this class as the database that hands them out through Load, and adds the quest
 * manager last, after the alerts, actions and hooks. Quest builds a record whose single task
 * counts the event "Milk".
 */
namespace Shopvane.Tests;

/// <summary>Runs the quest engine with a test's own records, and nothing else of the game.</summary>
public sealed class QuestWorld : WQProtoDatabase
{
    private static readonly PerRun<List<ProtoData>> Records = new(() => []);

    public static WQQuestManager Start(params ProtoData[] records)
    {
        Records.Value.AddRange(records);
        var managers = new SceneObject("Managers");
        managers.Add<QuestWorld>();
        managers.Add<WQAlertManager>();
        managers.Add<WQActionManager>();
        managers.Add<WQQuestHooks>();
        managers.Add<QuestHooks>();
        return managers.Add<WQQuestManager>();
    }

    /// <summary>A quest that starts by itself and counts a named milestone.</summary>
    public static ProtoQuest Quest(string id, string? after = null, int amount = 1, string? requirements = null) => new()
    {
        id = id,
        visible = true,
        autoStart = true,
        autoSpawn = true,
        spawnsFrom = after,
        questLine = "line",
        requirements = requirements == null ? null : new ProtoExpression { rpnStream = requirements.Split(' ') },
        tasks = [new ProtoQuestTask(id + "_0", id) { type = QuestTaskType.GenericEvent, param = "Milk", amount = amount }],
        rewards = [new ProtoQuestReward("coin", 5, null)],
    };

    protected override void Load(OrderedDictionary<string, ProtoData> into)
    {
        // Records are keyed by id, so a later record with the same id replaces an earlier one.
        foreach (var record in Records.Value)
            into[record.id] = record;
    }
}
