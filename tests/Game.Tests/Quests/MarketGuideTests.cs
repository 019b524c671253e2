/*
 * Checks in which order and on which conditions the market's tutorial quests start. The tests run
 * against one started game, shared through the class fixture, so quest states, praise and coins
 * that one test sets are still there for the next. The first test puts bare quests into the
 * prototype database and lets game time run, so the guide itself starts them. The other two set
 * states or coins directly and ask MarketGuideManager or a quest's requirements for the answer.
 */
using Shopvane.LocalServices;

namespace Shopvane.QuestsTests;

/// <summary>The market leads the player through its tutorial quests, one after another.</summary>
public sealed class MarketGuideTests(StartedGame started) : IClassFixture<StartedGame>
{
    [Fact]
    public void TutorialQuestsStartInOrderAndFreeThePlayerAfterTheLast()
    {
        var game = started.Play;
        var (first, closed, second, robot) = (Quest("02"), Quest("03"), Quest("Shops"), Quest("RobotEnd"));
        // In reverse Polish order this reads 1 > 2, which is false, so this quest can't start and
        // the guide has to pass over it to the next one.
        closed.requirements = new ProtoExpression { rpnStream = ["1", "2", ">"] };
        // The wait keeps the quest active long enough for the asserts below. Then the quest ends
        // itself, so the test needs no player to finish it.
        first.onStartActions = [Action("MarketWaitAction", "1"), Action("ForceEndQuestAction", first.id)];
        first.onCompleteActions = [Action("PopOnRailsAction"), Action("MarketResetGameStateAction")];
        // The lesson waits until the clouds have opened.
        game.WaitFor(() => first.runtimeState == ProtoQuestState.Active, "The first lesson does not begin");
        Assert.Equal((ProtoQuestState.Active, ProtoQuestState.Idle), (first.runtimeState, second.runtimeState));
        Assert.True(FTUEManager.IsOnRails());
        Assert.Same(first, FTUEManager.Latest);

        game.WaitFor(() => second.runtimeState == ProtoQuestState.Active, "The next lesson does not begin");
        game.Run(0.1f);
        // Still idle although a later quest is active: the closed quest was skipped and does not
        // hold up the rest.
        Assert.Equal(ProtoQuestState.Idle, closed.runtimeState);
        Assert.Same(ForcedQuestFlowState.Instance, WQGameStateManager.Instance!.CurrentState);

        // A player who already has the robot needs no lesson about it.
        SuperMarketMgr.Instance.RobotEndTime = WQTime.CurrentUnix() + 100;
        WQQuestManager.Instance!.CompleteQuest(second, shouldGrantRewards: true);
        game.Run(0.1f);
        Assert.False(FTUEManager.IsOnRails());
        Assert.Equal(ProtoQuestState.Idle, robot.runtimeState);
        // Nor does it begin in a scene where the player doesn't work.
        (SuperMarketMgr.Instance.RobotEndTime, SuperMarket.Instance!.InSupermarket) = (0, false);
        // The robot's end time is back at 0, so only being outside the supermarket can hold the
        // robot lesson back now.
        game.Run(0.1f);
        Assert.Equal(ProtoQuestState.Idle, robot.runtimeState);
        Assert.Empty(game.TakeErrors());

        static ProtoQuest Quest(string step)
        {
            var quest = new ProtoQuest { id = "QST_FTUE_SuperMarket_" + step, tasks = [] };
            // Takes the place of any quest with the same id, and stays there for the other tests
            // of this class. Those read the prices of other lessons, so they don't meet these bare
            // quests.
            WQProtoDatabase.GetDataByType<ProtoQuest>()![quest.id] = quest;
            return quest;
        }

        static WQProtoAction Action(string type, string? about = null) => new() { actionType = type, param1 = about };
    }

    [Fact]
    public void PlayersFromBeforeTheTutorialGetOnlyTheLaterLessons()
    {
        SetAll(ProtoQuestState.Idle);
        SuperMarketMgr.Instance.mPrise = 0;
        MarketGuideManager.ExcuseOldPlayers();
        // With no praise nobody counts as an old player, so the first lesson is still the
        // unfinished one.
        Assert.Equal("QST_FTUE_SuperMarket_02", MarketGuideManager.GetUnConmletedQuest()?.id);

        SuperMarketMgr.Instance.mPrise = 12;
        MarketGuideManager.ExcuseOldPlayers();
        Assert.Null(MarketGuideManager.GetUnConmletedQuest());
        // The skill lesson is still idle although the call above found nothing unfinished, so it
        // is not among the quests that call looks through.
        Assert.Equal(ProtoQuestState.Idle, MarketGuideManager.QuestState("QST_FTUE_SuperMarket_Skill"));
        SetAll(ProtoQuestState.Complete);

        static void SetAll(ProtoQuestState state)
        {
            foreach (var quest in WQProtoDatabase.All<ProtoQuest>())
                quest.runtimeState = state;
        }
    }

    [Fact]
    public void LessonsWaitUntilThePlayerCanAffordWhatTheyLeadTo()
    {
        JourneySteps.All["level"]("5");
        SuperMarketMgr.AddPrise(1000, excuteCallback: true);
        // The cheapest first step among skills 0 to 3, since being able to pay for any one of them
        // is enough.
        var skill = Enumerable.Range(0, 4).Min(static id => MarketSkillManager.Instance!.GetMarketSkillAdditionList(id, 0)[0].costItem[0].amount);
        Assert.All(
            new (string Lesson, int Price)[]
            {
                ("QST_FTUE_SuperMarket_Expand", MarketConfManager.instance!.GetMarketLevelConf(2)!.upgradeItems.amount),
                ("QST_FTUE_SuperMarket_Skill", skill),
                ("FTUE_PHASE2_01", PriceOf("Windmill_01")),
                ("FTUE_PHASE3_01", PriceOf("Chicken_Basic_01")),
                ("FTUE_PHASE4_01", PriceOf("Pastry_Oven_01")),
                ("FTUE_PHASE8_01", WQProtoDatabase.GetDataByTypeAndId<ProtoLandExpansion>("1,1")!.unlockCoins),
            },
            static row =>
            {
                var wants = WQProtoDatabase.GetDataByTypeAndId<ProtoQuest>(row.Lesson)!.requirements;
                // Tests both sides of the limit: at a price of 500, 499 coins must not open the
                // lesson and 500 must. Level and praise were raised beforehand so that only the
                // coins decide.
                HUD.SetCurrency("coin", row.Price - 1);
                Assert.False(wants.EvaluateOrDefault(true), row.Lesson);
                HUD.SetCurrency("coin", row.Price);
                Assert.True(wants.EvaluateOrDefault(true), row.Lesson);
            });

        static int PriceOf(string id) => WQProtoDatabase.GetDataByTypeAndId<IProtoMarketItem>(id)!.purchaseCosts![0].Value;
    }
}
