/*
 * Checks the loaded quest data for entries that the game could not carry out or show. The tests
 * read WQProtoDatabase directly and change nothing in it, so they can run in any order.
 * StartedInterface is a class fixture: it is built once before them and shared, and they rely on
 * its having been started rather than on its members.
 */
using QX.Vdk.VLocalization;

namespace Shopvane.QuestsTests;

/// <summary>Quests may only ask for what the game can do.</summary>
public sealed class QuestDataTests(StartedInterface started) : IClassFixture<StartedInterface>
{
    /// <summary>Actions that give something. A quest runs its first actions again at each load, so these would be paid each time.</summary>
    private static readonly string[] Grants = [nameof(AddResource)];

    [Fact]
    public void QuestActionsExistAndNoStartActionGivesResources()
    {
        // The discard only makes use of the constructor parameter; the test needs the fixture to
        // exist, nothing more.
        _ = started;
        var names = ProtoActionHelper.GetActionTypes().Select(static type => type.Name).ToHashSet();
        foreach (var quest in WQProtoDatabase.All<ProtoQuest>())
        {
            // Either list may be null and then counts as empty, so a quest without actions passes.
            foreach (var action in (quest.onStartActions ?? []).Concat(quest.onCompleteActions ?? []))
                Assert.True(names.Contains(action.actionType!), $"{quest.id} wants {action.actionType}");
            // To set a flag twice does no harm.
            Assert.DoesNotContain(quest.onStartActions ?? [], static action => Grants.Contains(action.actionType) && action.param1 != "flags");
        }
    }

    [Fact]
    public void QuestPredecessorsExistAndTaskIdsAreUnique()
    {
        var quests = WQProtoDatabase.GetDataByType<ProtoQuest>()!;
        // A null or empty spawnsFrom means that the quest has no predecessor.
        Assert.All(quests.Values, quest => Assert.True(string.IsNullOrEmpty(quest.spawnsFrom) || quests.ContainsKey(quest.spawnsFrom), quest.id));
        var tasks = quests.Values.SelectMany(static quest => quest.tasks).Select(static task => task.id).ToList();
        // Ids are compared across quests, not within one: ids a, b, a give 3 against 2 and fail.
        Assert.Equal(tasks.Count, tasks.Distinct().Count());
        Assert.All(quests.Values, static quest => Assert.All(quest.tasks, task => Assert.Equal(quest.id, task.quest)));
    }

    /// <summary>A task for something misspelt could never be done.</summary>
    [Fact]
    public void TasksAskForWhatExists()
    {
        // Both parameters may hold lists. "Rock, Stump" and a null param2 join to "Rock, Stump,",
        // which splits into two trimmed ids, because the empty piece is dropped. GenericEvent
        // tasks are left out, so their parameters need not be ids.
        var lost =
            from task in WQProtoDatabase.All<ProtoQuest>().SelectMany(static quest => quest.tasks)
            where task.type != QuestTaskType.GenericEvent
            from id in $"{task.param},{task.param2}".Split(',', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries)
            where id != "any" && !WQProtoDatabase.datas!.ContainsKey(id)
            select $"{task.id}: {id}";
        Assert.Empty(lost);
    }

    /// <summary>The winners of a rank that a prize misspells would get nothing.</summary>
    [Fact]
    public void PrizesAreForRanksThatExist()
    {
        var contests = WQProtoDatabase.All<ProtoQuest>().Where(static quest => quest.rewardGroups.Length > 0).ToList();
        // Assert.All passes on an empty list, so without this line the check below could succeed
        // without looking at anything.
        Assert.NotEmpty(contests);
        // Equal sets work both ways: a prize for an unknown rank fails, and so does a rank that
        // neither a prize nor the participation reward names.
        Assert.All(contests, static quest => Assert.Equal(
            quest.rewardGroups.Select(static rank => rank.id).ToHashSet(),
            quest.rewards.Select(static prize => prize.groupId).Append(quest.participationRewardGroupID).ToHashSet()));
    }

    /// <summary>Harvests bring no more building materials once the barn has enough of them, so a quest can't ask for others.</summary>
    [Fact]
    public void QuestsForBuildingMaterialsCountThoseInTheBarn()
    {
        var wanted = WQProtoDatabase.All<ProtoQuest>().SelectMany(static quest => quest.tasks)
            .Where(static task => task.type == QuestTaskType.ResourceChanged)
            .Where(static task => WQProtoDatabase.GetDataByTypeAndId<ProtoInventoryItem>(task.param!) is { isRare: true })
            .ToList();
        Assert.NotEmpty(wanted);
        Assert.All(wanted, static task => Assert.True(task.history, task.id));
    }

    [Fact]
    public void TheBuildStoreSellsEnoughForEveryMilestone()
    {
        var sold = WQProtoDatabase.All<IProtoMarketItem>().Where(static item => item.showInMarket).ToLookup(static item => item.groupName);
        foreach (var milestone in WQProtoDatabase.All<ProtoAchievement>())
        {
            // Tokens that name no group, such as operators, find nothing in the lookup and drop
            // out. A milestone left with no kinds passes; otherwise items with limits of 3 and 4
            // cover 7 steps but not 8.
            var kinds = milestone.progress!.rpnStream!.Select(static token => token.Trim('\'')).SelectMany(kind => sold[kind]).ToList();
            Assert.True(kinds.Count == 0 || kinds.Sum(static item => item.maxInstances) >= milestone.steps, milestone.id);
        }
    }

    [Fact]
    public void StoriesHaveNamesAndWrittenIntroductionsAreShown()
    {
        foreach (var quest in WQProtoDatabase.All<ProtoQuest>())
        {
            Assert.True(!quest.visible || VLoc.Exists("Quest", quest.questLine + "_questLineName"), quest.id);
            // Fails in both directions: a dialog without a text, and a text whose dialog is
            // switched off.
            Assert.True(quest.showIntroDialog == VLoc.Exists("Quest", quest.id + "_introdescription"), quest.id);
        }
    }
}
