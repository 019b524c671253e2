/*
 * Raises game events against a single running task and compares the progress it makes. In the
 * first test the same nine events are raised in each case, and only the task's type, subtype and
 * parameters differ, so the number shows which event matched and how much it added. The second
 * test covers tasks that follow a running total instead of adding up. Both start the quest before
 * raising anything, because only an active quest counts.
 */
namespace Shopvane.QuestsTests;

/// <summary>What happens in the game advances the tasks that are about it, and no others.</summary>
public sealed class QuestHookTests : GameTest
{
    /// <summary>
    /// Debris matches "ANY" in capitals too, but not null, and its list isn't trimmed: "Rock,
    /// Stump" misses Stump. MarketSell adds the 5 sold, MarketSellOffers only 1 for the offer. Of
    /// the purchases, "quest" fills the whole goal of 20, "spend" adds the price of 15 coins, and
    /// the others add 1, whether they name an id in a list or the group. An event's param2 is a
    /// minimum for one delivery: 50 points meet "50" but not "51".
    /// </summary>
    [Theory]
    [InlineData(QuestTaskType.ClearDebris, null, "ANY", null, 1)]
    [InlineData(QuestTaskType.ClearDebris, null, null, null, 0)]
    [InlineData(QuestTaskType.ClearDebris, null, "Rock,Stump", null, 1)]
    [InlineData(QuestTaskType.ClearDebris, null, "Rock, Stump", null, 0)]
    [InlineData(QuestTaskType.MarketSell, null, "Wheat", "Board", 5)]
    [InlineData(QuestTaskType.MarketSell, null, "Wheat", "Barge", 0)]
    [InlineData(QuestTaskType.MarketSellOffers, null, null, "Board", 1)]
    [InlineData(QuestTaskType.MarketBuy, "quest", "Hen", null, 20)]
    [InlineData(QuestTaskType.MarketBuy, "spend", "coin", null, 15)]
    [InlineData(QuestTaskType.MarketBuy, "list", "Cow,Hen", null, 1)]
    [InlineData(QuestTaskType.MarketBuy, "type", "ProtoMarketItem", null, 1)]
    [InlineData(QuestTaskType.MarketBuy, null, "Hens", null, 1)]
    [InlineData(QuestTaskType.MarketBuy, null, "Cow", null, 0)]
    [InlineData(QuestTaskType.LandExpansion, "completed", null, null, 1)]
    [InlineData(QuestTaskType.RuinExplore, "started", "Mine", "hero, pet", 1)]
    [InlineData(QuestTaskType.RuinExplore, "started", "Mine", "hero, hero", 0)]
    [InlineData(QuestTaskType.RuinExplore, "started", "Mine", "count, 2", 1)]
    [InlineData(QuestTaskType.RuinExplore, "started", "Mine", "Rex, knight", 1)]
    [InlineData(QuestTaskType.EntitySell, null, null, null, 0)]
    [InlineData(QuestTaskType.JoinAlliance, null, null, null, 1)]
    [InlineData(QuestTaskType.EventPointsAdded, null, "Fair", "50", 1)]
    [InlineData(QuestTaskType.EventPointsAdded, null, "Fair", "51", 0)]
    [InlineData(QuestTaskType.FastFinish, null, null, "key", 1)]
    [InlineData(QuestTaskType.FastFinish, null, null, "coin", 0)]
    public void GameEventsAdvanceOnlyMatchingQuestTasks(QuestTaskType type, string? subtype, string? param, string? param2, int progress)
    {
        var hen = new ProtoHero { id = "Hen", groupName = "Hens", purchaseCosts = [new("coin", 15)] };
        // One knight and one dog go on the adventure below. They satisfy "hero, pet", "count, 2"
        // and "Rex, knight", but not "hero, hero", which needs two heroes.
        var (knight, dog) = (new ProtoHero { id = "Clank", heroType = HeroType.Knight }, new ProtoHero { id = "Rex", heroType = HeroType.Dog });
        // The goal is higher than the 5 and 15 expected below, so an event counted twice would
        // show instead of being hidden by the cap.
        var quest = QuestWorld.Quest("Task", amount: 20);
        (quest.tasks[0].type, quest.tasks[0].subtype, quest.tasks[0].param, quest.tasks[0].param2) = (type, subtype, param, param2);
        var quests = QuestWorld.Start(quest, hen, knight, dog);
        Frames();
        quests.StartQuest(quest);

        WQGameNotifications.RaiseClearDebris("Stump");
        WQGameNotifications.RaiseMarketSell("Wheat", 5, "Board");
        WQGameNotifications.RaiseMarketBuyComplete("Hen", hen, "", isGranted: false);
        WQGameNotifications.RaiseLandExpansion("Plot", "completed");
        WQGameNotifications.RaiseAdventureEvent("Mine", "started", ["Clank", "Rex"], [], "");
        WQEngineNotifications.RaiseEntitySell("Hen");
        AllianceManager.RaiseAllianceJoin("7");
        EventMerchantComponent.RaiseEventPointsAdded("Fair", 90, 50);
        WQEngineNotifications.RaiseFastFinish("Hen", "key");
        Assert.Equal(progress, quest.tasks[0].runtimeProgress);
        Assert.Empty(Errors);
    }

    /// <summary>An earlier version counted deliveries here, and the saved game holds three of them.</summary>
    [Fact]
    public void EventTasksCountTotalPointsEvenInSavesThatCountedDeliveries()
    {
        // The goal of 400 lies above both totals, so the cap plays no part.
        var quest = QuestWorld.Quest("Bonus", amount: 400);
        (quest.tasks[0].type, quest.tasks[0].param, quest.tasks[0].history) = (QuestTaskType.EventPointsAdded, "Fair", true);
        var quests = QuestWorld.Start(quest);
        Frames();
        quests.StartQuest(quest);
        // Set after the start, to stand for progress that a save brought along.
        quest.tasks[0].runtimeProgress = 3;
        // 90 is the total and 50 what was just added. Adding to the saved 3 would give 53 or 93,
        // so only a task that takes over the total reaches 90.
        EventMerchantComponent.RaiseEventPointsAdded("Fair", 90, 50);
        Assert.Equal(90, quest.tasks[0].runtimeProgress);
        EventMerchantComponent.RaiseEventPointsAdded("Fair", 120, 30);
        Assert.Equal(120, quest.tasks[0].runtimeProgress);
    }
}
