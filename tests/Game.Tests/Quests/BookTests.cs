/*
 * Plays through the book, the quest log, today's work and the book's sign in a started game, and
 * checks what is paid, what is shown and what leads where. The constructor returns to the farm at
 * level 12 before each test, but the game is shared, so quests, letters and coins of earlier tests
 * remain. Tests therefore prepare their own rewards, often by emptying the book first, and tidy up
 * at the end. Finish makes a quest ready without collecting it, and BeginNothing takes back
 * progress that would hold the sign. Since windows and flying rewards need time, game.Run or
 * game.WaitFor stands between an action and its check.
 */
using System.Numerics;
using QX.Vdk.VLocalization;
using QXFamily;
using Shopvane.LocalServices;

namespace Shopvane.QuestsTests;

/// <summary>The book collects everything that needs no choice, and says why something can't be done yet.</summary>
[Trait("Process", "Saves")]
public sealed class BookTests : IClassFixture<StartedGame>
{
    private readonly GameDriver game;

    public BookTests(StartedGame started)
    {
        game = started.Play;
        game.GoToTheFarm();
        new Shopkeeper(game).CloseDialogs();
        HUD.SetCurrency("level", 12);
        // Runs before each test, so the praise of the shared game grows by at least 100 every
        // time. Tests can't rely on an exact total.
        SuperMarketMgr.AddPrise(100, excuteCallback: true);
    }

    /// <summary>A line that is still shown after it was paid pays nothing more. No save holds the gift without the note that it was taken.</summary>
    [Theory]
    [InlineData("gift")]
    [InlineData("calendar")]
    [InlineData("farm_chest")]
    [InlineData("family_SigninGift")]
    [InlineData("family_week_1")]
    [InlineData("family_box")]
    [InlineData("contest_MARKETSELL")]
    [InlineData("pack_201")]
    [InlineData("letters")]
    [InlineData("quest_QST_Mill")]
    public void CollectingABookRewardTwicePaysOnce(string deed)
    {
        // Family, contest and pack are prepared for each case, whichever deed it tests. Letters
        // and the quest are added for their own cases.
        var family = FamilyInfoMgr.Instance;
        family.RefreshInfo(new FamilyInfo { name = "Larks", level = 1 });
        family.mLocalPropersity = FamilyGifts.SharePerTier;
        family.mFamilyTask.Clear();
        family.mFamilyTask.Add(new FamilyTask(FamilyTask.Feed, 10, 10, 0, ""));
        NotifyManager.Instance.Add(new FmMessage(0, 1, FmMessage.MSG_TYPE_RANK, $"{(int)RankType.MARKETSELL}|1"));
        new MonthPass(201).Begin();
        if (deed == "letters")
            LocalMail.Post("Thank you!", new Currency.Item { key = "coin", amount = 40 }, new Currency.Item { key = "key", amount = 3 });
        // Turns "quest_QST_Mill" into "QST_Mill". Keys of other kinds stay as they are, find no
        // quest and skip this step.
        if (WQQuestManager.Instance!.GetQuest(deed.Replace("quest_", "", StringComparison.Ordinal)) is { } quest)
            Finish(quest);
        game.WaitFor(() => BookNow.LineOf(deed) is { IsReady: true }, $"{deed} is not in the book");

        var line = BookNow.LineOf(deed)!;
        // What can't be counted as an inventory item is left out of the comparison, and so is xp.
        var rewards = line.Rewards
            .Where(static reward => WQProtoDatabase.GetDataByTypeAndId<ProtoInventoryItem>(reward.Item) != null && reward.Item != "xp")
            .ToList();
        var before = rewards.ConvertAll(static reward => OneSave.Held(reward.Item));
        OneSave.Check(game, () =>
        {
            // Both calls use the line that was read before the first payment, so the second one
            // acts on a line that is out of date.
            line.Collect(HUD.Instance!.Owner);
            line.Collect(HUD.Instance.Owner);
        }, () => (BookNow.LineOf(deed) is { IsReady: true }, OneSave.Purse));
        // Each item must have grown by its amount once. For the letters that is 40 coins and 3 of
        // "key", not 80 and 6.
        Assert.Equal(rewards.Zip(before, static (reward, held) => held + reward.Amount), rewards.Select(static reward => OneSave.Held(reward.Item)));
    }

    /// <summary>Today's work is done, but one of the market's goals counts the same.</summary>
    [Theory]
    [InlineData("Now")]
    [InlineData("Work")]
    public void AnOpenPageOffersTheRewardOfAGoalThatHasJustBeenReached(string page)
    {
        // Empties the book, so that rewards left by other tests don't mix with the one that is
        // expected.
        BookNow.Gather().FindAll(static line => line.IsReady).ForEach(static line => line.Collect(HUD.Instance!.Owner));
        new Shopkeeper(game).CloseDialogs();
        EverydayWorkManager.RaiseWorkTaskDone(EverydayWorkType.货架升级);
        var goal = MarketMissionManager.Instance!.GetMissionById((int)MarketMissionId.ShelfUpgrades)!;
        // Leaves the goal one step short, so that the single deed raised below completes it.
        goal.missonCompleteNum = goal.misstionNum[goal.level] - 1;
        // The page is opened before the goal is reached. It has to notice the deed by itself, as
        // nothing opens it again.
        HudEntry.Find(page, HudPlace.Farm).Choose();
        game.Run(1f);
        var before = CountReady();
        WQEngineNotifications.RaiseDeed(DeedKind.ShelfUpgraded);
        game.Run(0.1f);
        Assert.Equal(before + 1, CountReady());
        WQUIManager.Instance!.CloseAllDialogs(immediately: true);

        // Counts the buttons that are shown rather than the lines in the data, because the test is
        // about what the open page offers.
        static int CountReady() => SceneObject.FindAll<Button>().Count(static button => button.Owner.Name == "Collect");
    }

    /// <summary>The regular's card brings the faces that some goals pay.</summary>
    [Fact]
    public void AGoalPaysGemsIfThePlayerHasItsFaceAlready()
    {
        var goal = MarketMissionManager.Instance!.GetMissionById((int)MarketMissionId.Stars)!;
        (goal.level, goal.missonCompleteNum) = (1, goal.misstionNum[1]);
        // The goal would bring this face at its level 1. As the face is already unlocked, it has
        // to pay 2 of "key" instead.
        IconManager.getIconById(12)!.IsLock = false;
        var gems = OneSave.Held("key");
        goal.Collect(HUD.Instance!.Owner);
        game.Run(0.1f);
        Assert.Equal(gems + 2, OneSave.Held("key"));
    }

    /// <summary>After a missed day the calendar starts again, with the gifts that were still to come.</summary>
    [Fact]
    public void AfterAMissedDayTheCalendarGiftMatchesTheBook()
    {
        // The last gift was taken two days ago, so yesterday was missed. The restart below lets
        // the game find this gap while it loads.
        SignInRecord.Sign(3, WQTime.getServerTime().Date.AddDays(-2));
        game.SaveAndRestart();
        game.GoToTheFarm();
        game.WaitFor(() => BookNow.LineOf("gift") is { IsReady: true }, "No gift waits");
        // Notes what the book promises before the gift is collected, because the line changes
        // afterwards.
        var (item, amount) = BookNow.LineOf("gift")!.Rewards.First();
        var before = OneSave.Held(item);
        BookNow.Collect("gift", HUD.Instance!.Owner);
        // The gift needs time to reach the purse.
        game.Run(3f);
        Assert.Equal(before + amount, OneSave.Held(item));
    }

    /// <summary>Earlier versions began to count at 0, and harvests bring no more of them to a barn that has ten.</summary>
    [Fact]
    public void MaterialsAlsoCountForAPlayerWhoAlreadyWaitsForThem()
    {
        const string Toolbox = "QST_Toolbox";
        // The materials are in the barn before the quest starts, and the progress is then set to
        // 0. A count that follows later harvests alone would leave it there.
        InventoryHelper.AddItem("currency", "Planks_01", 10, "Test");
        InventoryHelper.AddItem("currency", "Nails_01", 10, "Test");
        var quest = WQQuestManager.Instance!.GetQuest(Toolbox)!;
        WQQuestManager.Instance.StartQuest(quest);
        Array.ForEach(quest.tasks, static task => task.runtimeProgress = 0);
        game.SaveAndRestart();
        game.GoToTheFarm();
        // Asks for the quest again, because the object from before the restart no longer belongs
        // to the running game.
        Assert.True(WQQuestManager.Instance.GetQuest(Toolbox)!.AreTasksComplete());
    }

    /// <summary>The quest's piece of the golden vane is handed over in a window of its own, on top of the page.</summary>
    [Fact]
    public void CollectedRewardsDisappearFromTodaysWork()
    {
        var quest = WQQuestManager.Instance!.GetQuest("QST_Door_Litter")!;
        Finish(quest);
        WQUIManager.Instance!.OpenCustomDialog<EverydayWorkDialog>();
        game.Run(1f);
        // The title is read while the reward still waits, because Offer has to recognise the row
        // by it afterwards.
        var title = BookNow.LineOf(QuestButton.KeyOf(quest))!.Main.Text;
        Offer()!.OnCollect();
        game.Run(2f);
        // The first press opened this window, and the piece is handed over when it is confirmed
        // here.
        SceneObject.FindFirst<QuestCompleteDialog>()!.CollectReward();
        game.Run(3f);
        Assert.Equal(ProtoQuestState.Complete, quest.runtimeState);
        Assert.Null(Offer());
        WQUIManager.Instance!.CloseAllDialogs(immediately: true);
        // Other tests use this quest too, so it is set going again.
        WQQuestManager.Instance.StartQuest(quest);

        // Finds the row only while its button can be pressed, so null means that the reward is no
        // longer offered.
        EverydayWorkUIItem? Offer() => SceneObject.FindAll<EverydayWorkUIItem>().Find(row => row.collect.Active && row.descText.Text == title);
    }

    /// <summary>A quest wants less litter than today's work counts, so its goal takes the line.</summary>
    [Fact]
    public void TodaysWorkShowsItsPointsAlsoInTheLineOfAQuest()
    {
        var quest = WQQuestManager.Instance!.GetQuest("QST_Door_Litter")!;
        WQQuestManager.Instance.StartQuest(quest);
        game.WaitFor(() => WQQuestManager.Instance.GetVisibleQuests().Contains(quest), "Nobody asks for a broom");
        // Sets today's work back, so that the line below starts its count at 0.
        EverydayWorkManager.Instance!.ClearData();
        WQUIManager.Instance!.OpenCustomDialog<EverydayWorkDialog>();
        game.Run(1f);
        // The quest asks for 3, and this count finds the line that shows its goal instead of that
        // of today's work.
        var line = SceneObject.FindAll<EverydayWorkUIItem>().Find(static row => row.countText.Text == "0/3")!;
        // The points stand behind the quest's own rewards, as the last one in the row.
        Assert.Equal("3", line.rewards.Owner.GetAllInChildren<maintaskRewardItem>().Last().amount.Text);
        WQUIManager.Instance.CloseAllDialogs(immediately: true);
    }

    /// <summary>Newcomers see the points' clover there before they know the page that explains it.</summary>
    [Fact]
    public void ARewardInTheBookTellsWhatItIs()
    {
        WQUIManager.Instance!.OpenCustomDialog<BookNow>();
        game.Run(1f);
        var reward = SceneObject.FindFirst<maintaskRewardItem>()!;
        // Gives a reward that is already on the page a new content, because the first one found
        // may be of any kind. Its tooltip has to follow.
        reward.SetUp(new MainTaskReward(EverydayWorkItem.Point, 1));
        Assert.Equal(EverydayWorkItem.Point, reward.iconSP.Get<ItemTooltip>()?.Item?.id);
        WQUIManager.Instance.CloseAllDialogs(immediately: true);
    }

    [Fact]
    public void AStoryIsPaidByTheFirstClickWhichAlsoShowsWhatItPaid()
    {
        var quest = WQQuestManager.Instance!.GetQuest("QST_Mill")!;
        Finish(quest);
        game.WaitFor(() => WQQuestManager.Instance.GetVisibleQuests().Contains(quest), "The story is not told");
        // Works out what the player should hold before the card is opened, because opening it
        // already pays.
        var pay = quest.Pay().ConvertAll(static reward => (reward.name, Held: OneSave.Held(reward.name) + reward.num));
        var log = WQUIManager.Instance!.OpenCustomDialog<QuestLog>()!;
        game.Run(1f);
        log.Open(log.itemGrid.GetAllInChildren<QuestLogCell>().Find(card => card.Quest == quest)!);
        game.Run(1f);
        Assert.Equal(pay, pay.ConvertAll(static reward => (reward.name, OneSave.Held(reward.name))));
        // Nothing is left to collect in this window, so its button merely confirms.
        Assert.Equal("OK", SceneObject.FindFirst<QuestCompleteDialog>()!.buttonLabel.Text);
        game.Tap("QuestComplete(Clone)/Collect");
        game.Run(2f);
        Assert.DoesNotContain(log.itemGrid.GetAllInChildren<QuestLogCell>(), card => card.Quest == quest);
        WQUIManager.Instance.CloseAllDialogs(immediately: true);
    }

    /// <summary>The reward lands after a second.</summary>
    [Fact]
    public void TheBookOpensWhileTheRewardOfAQuestStillFlies()
    {
        var quest = WQQuestManager.Instance!.GetQuest("QST_Song")!;
        Finish(quest);
        WQQuestManager.Instance.Collect(quest);
        // Taken after Collect but before the reward has landed. The same sum two seconds later
        // shows that opening the book neither loses the reward nor pays it again.
        var purse = OneSave.Purse;
        game.Tap("QuestComplete(Clone)/Collect");
        var reward = SceneObject.FindFirst<maintaskRewardItem>()!;
        game.Tap("Farm_HUD(Clone)/Book");
        // Compares with the operator, because a destroyed object equals null while the variable
        // still refers to it. Two seconds later the same comparison turns out the other way.
        Assert.True(reward != null);
        game.Run(2f);
        Assert.Equal((true, purse), (reward == null, OneSave.Purse));
        Assert.NotNull(game.Find("Book(Clone)"));
        WQUIManager.Instance!.CloseAllDialogs(immediately: true);
    }

    [Fact]
    public void ATaskThatIsDoneKeepsItsName()
    {
        var quest = WQQuestManager.Instance!.GetQuest("QST_Door_Litter")!;
        WQQuestManager.Instance.StartQuest(quest);
        game.WaitFor(() => WQQuestManager.Instance.GetVisibleQuests().Contains(quest), "Nobody asks for a broom");
        var name = Line().Text;
        Finish(quest);
        // Line is looked up anew for each value, so both come from the deed as it is after the
        // quest was finished.
        Assert.Equal((name, true), (Line().Text, Line().Collect is not null));

        Deed Line() => QuestButton.Deeds().Single(deed => deed.Key == QuestButton.KeyOf(quest));
    }

    [Fact]
    public void TheBooksSignTellsOfADoneQuestUntilItIsCollected()
    {
        // No other quest follows this one, which would be the next news.
        var quest = WQQuestManager.Instance!.GetQuest("QST_Song")!;
        var sign = HUD.Instance!.Owner.GetInChildren<QuestDoinker>(includeInactive: true)!;
        // Older news would otherwise take its turn on the sign first.
        WQQuestManager.Instance.GetVisibleQuests().ForEach(static other => WQAlertManager.RemoveAlertById(other.id));
        BeginNothing();
        WQQuestManager.Instance.PostQuestEvent(QuestButton.StoryOfVane!.id, WQQuestEventType.NONE);
        WQQuestManager.Instance.PrioritizeQuest(quest);
        Finish(quest);
        game.WaitFor(IsTold, "Nobody tells that the quest is done", 90f);
        // News of a new quest goes away by itself within 30 seconds, as another test checks. A
        // finished one must still be there after this time.
        game.Run(20f);
        Assert.True(IsTold());
        BookNow.Collect(QuestButton.KeyOf(quest), sign.Owner);
        game.Run(1f);
        Assert.Equal((ProtoQuestState.Complete, false), (quest.runtimeState, IsTold()));

        // The sign can be out with another story, so the title is compared as well.
        bool IsTold() => sign.tongue.Active && sign.title.Text == quest.GetQuestName();
    }

    [Fact]
    public void TheBooksSignShowsTheCoinsThatWaitIfTheyMatterToThePurse()
    {
        Finish(WQQuestManager.Instance!.GetQuest("QST_Song")!);
        Finish(WQQuestManager.Instance.GetQuest("QST_Mill")!);
        // Ten coins are so few that what the two finished quests pay matters, and the sign shows
        // the sum.
        HUD.SetCurrency("coin", 10);
        game.WaitFor("Farm_HUD(Clone)/Book/Worth");
        game.Run(1f);
        var sign = HUD.Instance!.Owner.GetInChildren<BookSign>()!;
        Assert.StartsWith(LocaleFormatter.formatNumber(BookNow.CoinsReady), sign.coins.Text, StringComparison.Ordinal);
        var badge = sign.badge!;
        // The sum takes the place of the badge, so the two are not shown together.
        Assert.False(badge.Owner.Active);
        // The words belong to the sign.
        game.Tap("Farm_HUD(Clone)/Book/Worth/Picture");
        game.Run(1f);
        new Shopkeeper(game).CloseDialogs();
        // Beside nine million coins the waiting ones hardly count, so the sum disappears and the
        // badge returns.
        HUD.SetCurrency("coin", 9_000_000);
        game.Run(1f);
        Assert.Null(game.Find("Farm_HUD(Clone)/Book/Worth"));
        // The player has seen the rewards behind it.
        Assert.Equal((true, "badge-seen"), (badge.Owner.Active, badge.picture!.SpriteName));
    }

    /// <summary>It is what the game is about, so it is told even if other stories are newer, and if the player has read this one before.</summary>
    [Fact]
    public void AtEachStartTheBooksSignBeginsWithTheGoldenVane()
    {
        // Makes the story one that the player has already read. It must be told all the same after
        // the restart.
        WQAlertManager.RemoveAlertById(QuestButton.StoryOfVane!.id);
        game.SaveAndRestart();
        game.GoToTheFarm();
        // The restart builds a new HUD, so the sign has to be looked up after it.
        var sign = HUD.Instance!.Owner.GetInChildren<QuestDoinker>(includeInactive: true)!;
        game.WaitFor(() => sign.tongue.Active, "The book has no news", 90f);
        Assert.Equal(QuestButton.StoryOfVane!.GetQuestName(), sign.title.Text);

        // While the player holds a tool, the sign is faint, and its news waits to be read.
        ToolInteractController.Instance!.EnterInteractionMode("", 0, game.WaitFor("Haystack_01"), highlight: false, MillStage.Opertion_Type.SICKLE);
        // Longer than the news would stay out otherwise. It has to be there still, because its
        // time doesn't run out while a tool is held.
        game.Run(15f);
        Assert.Equal((true, true), (ToolInteractController.Instance.IsInteracting, sign.tongue.Active));
        ToolInteractController.Instance.EndInteractionMode();
        game.WaitFor(() => !sign.tongue.Active, "The news stays out", 15f);
    }

    [Fact]
    public void TheBooksSignTellsOfANewQuestOnlyOnceHoweverOftenTheGameStarts()
    {
        var quests = WQQuestManager.Instance!;
        // Takes a quest that is neither the golden vane's nor finished, because both have rules of
        // their own on the sign.
        var quest = quests.GetVisibleQuests().Find(static quest => quest != QuestButton.StoryOfVane && !WQQuestManager.CheckQuest(quest))!;
        quests.GetVisibleQuests().ForEach(static other => WQAlertManager.RemoveAlertById(other.id));
        BeginNothing();
        WQQuestManager.AddAlert(quest, WQQuestManager.NEW_QUEST_ALERT_CATEGORY);
        quests.PrioritizeQuest(quest);
        quests.PostQuestEvent(quest.id, WQQuestEventType.ACTIVE);
        game.WaitFor(IsTold, "Nobody tells of the new quest", 90f);
        // The news has to go by itself, and being told once must be remembered across the restart
        // that follows.
        game.WaitFor(() => !IsTold(), "The news stays out", 30f);
        game.SaveAndRestart();
        game.GoToTheFarm();
        WQQuestManager.Instance!.PostQuestEvent(QuestButton.StoryOfVane!.id, WQQuestEventType.NONE);
        // Looks once a second, because a single look at the end would miss news that came and
        // went.
        for (var second = 0; second < 30; second++)
        {
            game.Run(1f);
            Assert.False(IsTold());
        }

        // Looks the sign up on each call, because the restart replaces the HUD. Without a sign,
        // nothing is told.
        bool IsTold() =>
            HUD.Instance!.Owner.GetInChildren<QuestDoinker>(includeInactive: true) is { tongue.Active: true } sign && sign.title.Text == quest.GetQuestName();
    }

    [Fact]
    public void TheBooksSignTellsOnceThatTheNextMarketCanBePaidForAndLeadsThere()
    {
        var name = VLoc.T("Dialogs", "Hud_BiggerHall");
        // Starts without coins, so that the market can't be paid for until the test allows it.
        HUD.SetCurrency("coin", 0);
        BeginNothing();
        // Another test may have made the player rich.
        InventoryHelper.SetFlag("MarketHeard", 0);
        JourneySteps.All["console"]("praise 6");
        JourneySteps.All["stock"]("");
        new Shopkeeper(game).CloseDialogs();
        game.Run(5f);
        // The praise is enough by now, but the coins are missing, so the sign must keep quiet.
        Assert.False(IsTold("Farm_HUD(Clone)"));
        HUD.SetCurrency("coin", 9_000_000);
        game.WaitFor(() => IsTold("Farm_HUD(Clone)"), "Nobody tells of the next market", 20f);
        game.Run(1f);
        game.Tap("Farm_HUD(Clone)/Book/News/Touch");
        game.WaitFor("UpgradeMarket(Clone)", 20f);
        new Shopkeeper(game).CloseDialogs();
        // The market has a sign of its own. It must not repeat the news that was already read on
        // the farm.
        for (var second = 0; second < 20; second++)
        {
            game.Run(1f);
            Assert.False(IsTold("Market_HUD(Clone)"));
        }

        bool IsTold(string hud) =>
            game.Find(hud + "/Book")?.GetInChildren<QuestDoinker>(includeInactive: true) is { tongue.Active: true } sign && sign.title.Text == name;
    }

    /// <summary>For hours, the player could do nothing for it.</summary>
    [Fact]
    public void TheBooksSignLeavesAStoryWhoseMerchantIsAway()
    {
        var quests = WQQuestManager.Instance!;
        var story = quests.GetQuest("QST_Sam_Crate")!;
        BeginNothing();
        quests.StartQuest(story);
        // Makes this the story that the player follows, which the sign stays with as long as
        // something can be done for it.
        quests.Lead(story, story.tasks[0]);
        game.Run(3f);
        new Shopkeeper(game).CloseDialogs();
        var sign = HUD.Instance!.Owner.GetInChildren<QuestDoinker>(includeInactive: true)!;
        game.WaitFor(() => sign.title.Text == story.GetQuestName(), "The book doesn't tell of the story", 90f);
        var away = game.WaitFor("Wholesaler_01").GetInChildren<AwaySign>(includeInactive: true)!;
        // The merchant is back in an hour. The sign has to move on within 20 seconds instead of
        // waiting for that.
        away.Show(isAway: true, static () => WQTime.CurrentUnix() + WQTime.HOUR);
        game.WaitFor(() => sign.title.Text != story.GetQuestName(), "The book stays with it", 20f);
        // Other tests need the merchant, so it is called back.
        away.Show(isAway: false, static () => 0);
    }

    /// <summary>
    /// It is the answer to "what now?", so others only take its place until it has begun. A reward never leaves while the player reaches for it.
    /// </summary>
    [Fact]
    public void TheBooksSignStaysWithTheStoryThatThePlayerFollowsUntilItIsPaid()
    {
        var quests = WQQuestManager.Instance!;
        var (followed, other, third) = (quests.GetQuest("QST_Paws_Cloud")!, quests.GetQuest("QST_Song")!, quests.GetQuest("QST_Mill")!);
        BeginNothing();
        foreach (var quest in (ProtoQuest[])[followed, other])
        {
            WQQuestManager.AddAlert(quest, WQQuestManager.NEW_QUEST_ALERT_CATEGORY);
            quests.StartQuest(quest);
        }
        // Two stories have been announced and started, but this one is followed, so the sign comes
        // back to it after other news.
        quests.Lead(followed, followed.tasks[0]);
        game.Run(3f);
        new Shopkeeper(game).CloseDialogs();
        WaitFor("Farm_HUD(Clone)", followed);
        // Only the newest story is news, and in a new game others begin now.
        game.Run(5f);
        // The other story may take the sign for a while, and the next two waits check both halves:
        // it is told, and then the followed one returns.
        quests.PrioritizeQuest(other);
        WaitFor("Farm_HUD(Clone)", other);
        WaitFor("Farm_HUD(Clone)", followed);
        game.Tap("Farm_HUD(Clone)/Market");
        game.WaitFor("Market_HUD(Clone)/Farm");
        JourneySteps.All["stock"]("");
        // Takes back all progress before the sign of the market is watched, so that no story holds
        // it by having begun.
        BeginNothing();
        WaitFor("Market_HUD(Clone)", followed);
        // What the player has just finished doesn't wait until other news may come.
        Finish(other);
        // Five seconds instead of 90, because a reward may not wait for its turn.
        WaitFor("Market_HUD(Clone)", other, 5f);
        game.Run(30f);
        // With no time to wait, this has to be true at once: after 30 seconds the reward is still
        // on the sign.
        WaitFor("Market_HUD(Clone)", other, 0f);
        BookNow.Collect(QuestButton.KeyOf(other), HUD.Instance!.Owner);
        WaitFor("Market_HUD(Clone)", followed);
        // From here the followed story has begun, which protects its place. The third story's
        // reward therefore doesn't push it away.
        quests.FastFinish(followed.tasks[1]);
        Finish(third);
        game.Run(10f);
        WaitFor("Market_HUD(Clone)", followed, 0f);
        Finish(followed);
        game.Run(2f);
        // Once the followed story is done itself, the sign keeps it and asks the player to
        // collect.
        Assert.Equal(VLoc.T("Dialogs", "QuestButton_Collect"), Sign("Market_HUD(Clone)")?.line.Text);

        void WaitFor(string hud, ProtoQuest quest, float seconds = 90f) =>
            game.WaitFor(() => Sign(hud)?.title.Text == quest.GetQuestName(), $"{hud} doesn't tell of {quest.id}", seconds);

        QuestDoinker? Sign(string hud) =>
            game.Find(hud + "/Book")?.GetInChildren<QuestDoinker>(includeInactive: true) is { tongue.Active: true } sign ? sign : null;
    }

    [Fact]
    public void PresentsInLettersCountInTheBookWhichOpensTheLetters()
    {
        // Opens what earlier tests have left, so that the absence of a line can be checked first.
        LocalMail.OpenAll(default);
        Assert.Null(BookNow.LineOf("letters"));
        LocalMail.Post("Thank you!", new Currency.Item { key = "coin", amount = 4000 });
        LocalMail.Post("And again!", new Currency.Item { key = "coin", amount = 400 });
        LocalMail.Post("Too much for me!", new Currency.Item { key = "Corn_01", amount = 2 });
        // Presents of the same kind are added up across letters: 4000 and 400 coins become 4400.
        Assert.Equal([("coin", 4400), ("Corn_01", 2)], BookNow.LineOf("letters")!.Rewards);
        // Collected alone, the line opens the letters. The next test leaves isAlone out, and no
        // window appears.
        BookNow.LineOf("letters")!.Collect(HUD.Instance!.Owner, isAlone: true);
        game.WaitFor("Mail(Clone)");
        LocalMail.OpenAll(default);
    }

    /// <summary>What the barn has no room for waits, and so does what a neighbour pays for.</summary>
    [Fact]
    public void CollectAllTakesThePresentsAndLeavesTheLettersToBeRead()
    {
        LocalMail.OpenAll(default);
        LocalMail.ForgetWishes();
        LocalMail.Post("Thank you!", new Currency.Item { key = "coin", amount = 4000 });
        // More corn than the barn can hold, so this present has to stay in its letter.
        LocalMail.Post("Too much for me!", new Currency.Item { key = "Corn_01", amount = 100_000 });
        LocalMail.Ask("Eggs?", 1, new Currency.Item { key = "Egg", amount = 1 }, new Currency.Item { key = "coin", amount = 70 });
        var (line, coins) = (BookNow.LineOf("letters")!, OneSave.Held("coin"));
        line.Collect(HUD.Instance!.Owner);
        Assert.Equal(coins + 4000, OneSave.Held("coin"));
        // The newest letter comes first. The wish still holds its pay and the corn its present,
        // while the oldest letter is empty but remains in the list.
        Assert.Equal(
            [("Eggs?", 1), ("Too much for me!", 1), ("Thank you!", 0)],
            LocalMail.Letters.Select(static letter => (letter.desc, letter.Rewards.Count)));
        // What was taken is noted in the letter, so the player can still read what came with it.
        Assert.Equal(4000, LocalMail.Letters[^1].Taken.Single().amount);
        game.Run(1f);
        Assert.Null(game.Find("Mail(Clone)"));
        // The book also collects one that comes while the presents still fly.
        LocalMail.Post("And again!", new Currency.Item { key = "coin", amount = 400 });
        // The new letter gives the line another identity, by which the book can tell it from the
        // one it has just collected.
        Assert.NotEqual(line.Identity, BookNow.LineOf("letters")!.Identity);
        LocalMail.ForgetWishes();
        LocalMail.OpenAll(default);
    }

    [Fact]
    public void TodaysChestsShareOneLineThatOpensThemAll()
    {
        var work = EverydayWorkManager.Instance!;
        // Does one piece of work after another until there are 45 points. After that the inner
        // condition fails for the remaining kinds as well.
        foreach (var kind in EverydayWorkConfigManager.instance.workConfig)
            for (var i = 0; i < kind.times && work.getPoint() < 45; i++)
                EverydayWorkManager.RaiseWorkTaskDone((EverydayWorkType)kind.id);
        var line = Assert.Single(BookNow.Gather(), static line => line.Main.Text == GameText.Of("ui_TodaysWork"));
        Assert.Equal(["coin", "speedseed"], line.Rewards.Select(static reward => reward.Item));
        line.Collect(HUD.Instance!.Owner);
        Assert.False(work.isCanRewardGet());
        // Sets today's work back for the tests that count its points.
        work.ClearData();
    }

    [Fact]
    public void GoldenVaneQuestIsListedFirst()
    {
        var quests = WQQuestManager.Instance!;
        var piece = quests.GetQuest("QST_Door_Litter")!;
        game.WaitFor(() => quests.GetVisibleQuests().Contains(piece), "Quenna has no story");
        // Moves another quest to the front, so that the piece of the vane comes first because of
        // what it pays and not by chance.
        quests.PrioritizeQuest(quests.GetVisibleQuests()[^1]);
        var log = WQUIManager.Instance!.OpenCustomDialog<QuestLog>()!;
        game.Run(1f);
        var cards = log.itemGrid.GetAllInChildren<QuestLogCell>();
        Assert.True(cards.Count > 1);
        // A card that brings a piece shows no amount. One quest alone may carry the badge, as the
        // next assertion checks.
        Assert.Equal((piece, ""), (cards[0].Quest, cards[0].RewardAmount.Text));
        Assert.Same(cards[0], Assert.Single(cards, static card => card.VaneBadge.Active));
        Assert.True(BookNow.LineOf(QuestButton.KeyOf(piece))!.IsOfVane);
        WQUIManager.Instance.CloseAllDialogs(immediately: false);
    }

    /// <summary>Later on, four levels take up to three weeks.</summary>
    [Fact]
    public void StoriesBringAPieceOfTheGoldenVaneWithinFourLevels()
    {
        var stories = WQProtoDatabase.All<ProtoQuest>()
            .Where(static quest => quest.rewards.Any(static reward => QuestButton.IsPieceOfVane(reward.item))).ToList();
        var (latest, found) = (12, Open(12));
        for (var level = 13; level <= 30; level++)
        {
            // More open stories than before mean that this level brought a piece, so the count
            // starts again here.
            if (Open(level) is var now && now > found)
                (latest, found) = (level, now);
            // After a piece at level 12, the next may come at 15 at the latest. Without one, level
            // 16 fails with 16 - 12 = 4.
            Assert.True(level - latest < 4, $"No piece between level {latest} and {level}");
        }

        // The requirements read the player's level, so it has to be set before they are evaluated.
        // What a story needs besides its requirements is not considered.
        int Open(int level)
        {
            HUD.SetCurrency("level", level);
            return stories.Count(static quest => quest.requirements.EvaluateOrDefault(true));
        }
    }

    /// <summary>The piece once came with the last story of the line. Who was past its new place then must not go without.</summary>
    [Theory]
    [InlineData("QST_Barge_Crabs", "QST_Barge_Anchor")]
    [InlineData("QST_Barge_Kettle", "QST_Barge_Anchor")]
    [InlineData("QST_Barge_Anchor", "QST_Barge_Anchor")]
    [InlineData("QST_Vine_Comb", "QST_Vine_Comb")]
    public void OlderGameGetsThePieceOfTheGoldenVaneThatItHasPassed(string story, string piece)
    {
        // Erases the note that the piece was given. With the later story active, the game is in
        // the state of a player who has passed the piece's place, and loading it has to make up
        // for that.
        InventoryHelper.SetFlag(piece + "xp", 0);
        WQQuestManager.Instance!.GetQuest(story)!.runtimeState = ProtoQuestState.Active;
        game.SaveAndRestart();
        game.WaitFor(() => InventoryHelper.GetFlag(piece + "xp") > 0, "The piece is missing");
    }

    /// <summary>Customers go on buying while the player reads.</summary>
    [Fact]
    public void OpenQuestLogShowsWhatHasBeenDoneMeanwhile()
    {
        var log = WQUIManager.Instance!.OpenCustomDialog<QuestLog>()!;
        game.Run(1f);
        var card = log.itemGrid.GetAllInChildren<QuestLogCell>().Find(static card => !card.CompleteGroup.Active)!;
        // The card is chosen before the quest is finished, so the details beside the list have to
        // change as well as the card.
        log.snappedPanel.SelectedItem = card.Owner;
        game.WaitFor(() => card.Selection.Active, "The card cannot be chosen");
        Finish(card.Quest);
        // No time passes after Finish, so both must have been brought up to date by the event
        // itself.
        Assert.True(card.CompleteGroup.Active && log.details.collect.Active);
        // Takes the progress back, because the quest was finished for this test alone.
        foreach (var task in card.Quest.tasks)
            task.runtimeProgress = 0;
        WQUIManager.Instance.CloseAllDialogs(immediately: false);
    }

    /// <summary>Small rewards grow with what the player earns; large ones are worth the effort at any level.</summary>
    [Fact]
    public void SmallGoalRewardsGrowWithThePlayersLevel()
    {
        var goal = MarketMissionManager.Instance!.GetMissionById((int)MarketMissionId.Litter)!;
        goal.level = 0;
        HUD.SetCurrency("level", 1);
        // At level 1 the goal pays exactly what its table says, and at level 22 at least ten times
        // as much, but no more than 1000.
        Assert.Equal(goal.missionReward[0].num, goal.NextReward.amount);
        HUD.SetCurrency("level", 22);
        Assert.InRange(goal.NextReward.amount, 10 * goal.missionReward[0].num, 1000);
        // A reward of this size is paid unchanged, even at level 22.
        Assert.Equal(50000, DailyCoins.Pay("coin", 50000));
        // The level is shared, so it returns to what the constructor sets.
        HUD.SetCurrency("level", 12);
    }

    [Fact]
    public void RewardsForTheSameDeedShareOneLineThatPaysThemAll()
    {
        var errands = RandomMissionManager.Instance!;
        // A finished errand and a finished goal for the same deed: both count swept litter.
        errands.dailyMissionDatas = [new RandomMission { missionType = (int)RandomMissionType.Litter, targetNum = 5, rewardgrade = 5, completeNum = 5 }];
        var goal = MarketMissionManager.Instance!.GetMissionById((int)MarketMissionId.Litter)!;
        (goal.level, goal.missonCompleteNum) = (0, goal.misstionNum[0]);
        var key = Deed.KeyOf(DeedKind.LitterSwept);
        Assert.Single(BookNow.Gather(), line => line.Key == key);
        BookNow.Collect(key, HUD.Instance!.Owner);
        // One press has paid both: the goal has moved on to its next level, and no finished errand
        // is left.
        Assert.Equal((1, false), (goal.level, errands.dailyMissionDatas.Exists(static errand => errand.IsDone)));
        // This errand is listed under today's work, so it has no line of its own.
        Assert.False(RandomMissionItem.IsOwnLine(new RandomMission { missionType = (int)RandomMissionType.Litter, targetNum = 5 }));
    }

    /// <summary>There is only room for three. On the farm, today's work opens later than in the market.</summary>
    [Fact]
    public void TheFarmShowsAsManyErrandsAsTheMarket()
    {
        var errands = RandomMissionManager.Instance!;
        errands.dailyMissionDatas =
        [
            new RandomMission { missionType = (int)RandomMissionType.Litter, targetNum = 5 },
            new RandomMission { missionType = (int)RandomMissionType.RushHours, targetNum = 2 },
        ];
        // Two errands are given and three lines are expected, so GetMissions has to add others.
        // The same must hold at level 2 below, where today's work is not yet open on the farm.
        Assert.Equal(3, errands.GetMissions().Count(RandomMissionItem.IsOwnLine));
        HUD.SetCurrency("level", 2);
        Assert.Equal(3, errands.GetMissions().Count(RandomMissionItem.IsOwnLine));
    }

    [Fact]
    public void TheBookBeginsWithTheNextMarketAndLeadsThereOnceNothingIsMissing()
    {
        var next = MarketConfManager.instance!.GetMarketLevelConf((int)SuperMarketMgr.Instance.marketLevel + 1)!;
        // Supplies the praise that the next market asks for, so that coins are all that is
        // missing. A negative difference adds nothing.
        SuperMarketMgr.AddPrise(Math.Max(0, next.prise - SuperMarketMgr.Instance.mPrise), excuteCallback: true);
        // Coins that land later would change the sum that is set next, and "7 coins" would no
        // longer be right.
        game.WaitFor(static () => InventoryHelper.Doobers?.GetCount("coin") is null or 0, "Earnings stay in the air");
        HUD.SetCurrency("coin", next.upgradeItems.amount - 7);
        var book = WQUIManager.Instance!.OpenCustomDialog<BookNow>()!;
        game.Run(1f);
        var wish = book.Owner.GetAllInChildren<DeedRow>()[0];
        Assert.Equal((false, "Still missing: 7 coins"), (wish.lead.Active, wish.hint.Text));
        InventoryHelper.AddItem("currency", "coin", 7, "");
        // The book stays open, so the same row has to notice the coins and offer its button.
        game.WaitFor(() => wish.lead.Active, "The market is still too dear");
        wish.OnLead();
        game.WaitFor("UpgradeMarket(Clone)");
        WQUIManager.Instance.CloseAllDialogs(immediately: true);
    }

    /// <summary>Otherwise the player's next click would hit the wrong line.</summary>
    [Fact]
    public void CollectingARewardDoesNotMoveOtherLines()
    {
        // A gift may or may not wait, depending on earlier tests. It is taken out of the way so
        // that the two packs are what can be collected.
        BookNow.LineOf("gift")?.Collect(HUD.Instance!.Owner);
        foreach (var id in (int[])[201, 202])
            new MonthPass(id).Begin();
        var book = WQUIManager.Instance!.OpenCustomDialog<BookNow>()!;
        game.Run(1f);
        var before = Keys();
        var place = before.FindIndex(static key => BookNow.LineOf(key) is { IsReady: true });
        book.Owner.GetAllInChildren<DeedRow>()[place].OnCollect();
        game.Run(1f);
        // The collected line may be followed by another at the same place, so this place is exempt
        // from the comparison. The others must be where they were.
        before[place] = Keys()[place];
        Assert.Equal(before, Keys());
        WQUIManager.Instance.CloseAllDialogs(immediately: true);

        List<string> Keys() => [.. book.Owner.GetAllInChildren<DeedRow>().Select(static row => row.Line.Key)];
    }

    /// <summary>Customers go on buying while the player reads, which brings other deeds nearer to their goals.</summary>
    [Fact]
    public void ADeedThatGetsAheadDoesNotReplaceALineOfTheOpenBook()
    {
        var errand = new RandomMission { missionType = (int)RandomMissionType.GoodsOrdered, targetNum = 100 };
        RandomMissionManager.Instance!.dailyMissionDatas = [errand];
        var book = WQUIManager.Instance!.OpenCustomDialog<BookNow>()!;
        game.Run(1f);
        var before = Keys();
        // At 99 of 100 this errand would stand higher in a book that is opened now. The open one
        // has to keep its lines.
        errand.completeNum = 99;
        game.Run(2f);
        Assert.Equal(before, Keys());
        WQUIManager.Instance.CloseAllDialogs(immediately: true);

        List<string> Keys() => [.. book.Owner.GetAllInChildren<DeedRow>().Select(static row => row.Line.Key)];
    }

    /// <summary>"Go" closes the book, and appears where the player has just collected something.</summary>
    [Fact]
    public void GoInThePlaceOfCollectTakesNoClickAtFirst()
    {
        // Another reward would come before the errand.
        BookNow.Gather().FindAll(static line => line.IsReady).ForEach(static line => line.Collect(HUD.Instance!.Owner));
        new Shopkeeper(game).CloseDialogs();
        var errand = new RandomMission { missionType = (int)RandomMissionType.GoodsOrdered, targetNum = 100, completeNum = 100 };
        RandomMissionManager.Instance!.dailyMissionDatas = [errand];
        var book = WQUIManager.Instance!.OpenCustomDialog<BookNow>()!;
        game.Run(1f);
        var row = book.Owner.GetAllInChildren<DeedRow>().Find(static row => row.collect.Active && row.Line.Main.Goal == 100)!;
        var place = Camera.Showing(row.collect.Layer)!.WorldToScreen(row.collect.Position);
        // Rests the pointer on the button, as if the player had just pressed it.
        InputQueue.Add(new InputEvent(InputKind.PointerMove, new Vector2(place.X, place.Y)));
        // Turns the finished errand back into an open one, which puts "Go" where "Collect" was.
        errand.completeNum = 99;
        game.WaitFor(() => row.lead.Active, "The errand can still be collected");
        game.Run(1.2f);
        game.TapAt(Pointer.UiPosition.X, Pointer.UiPosition.Y);
        game.Run(0.5f);
        // The tap has not closed the book, and yet the button takes clicks by now: it is blocked
        // for a time and not for good.
        Assert.True(book != null && !book.Get<WQDialog>()!.IsClosing && row.lead.Get<Collider>()!.Enabled);
        WQUIManager.Instance.CloseAllDialogs(immediately: true);
    }

    [Fact]
    public void CollectingALongTaskDoesNotMoveTheOthers()
    {
        // Two can be collected, and what follows the first can't.
        const string Collected = "CollectMainTaskLevel";
        InventoryHelper.SetFlag(Collected + (int)MainTaskKind.Praise, 0);
        // Marks all reached levels but one as collected. If five are reached, the flag becomes 4
        // and one reward waits.
        InventoryHelper.SetFlag(Collected + (int)MainTaskKind.Praise, MainTaskManager.ReachedOf((int)MainTaskKind.Praise).Count() - 1);
        InventoryHelper.SetFlag(Collected + (int)MainTaskKind.GoodsOrdered, 0);
        MainTaskManager.setTaskGoodsJinhuo(1000, 1);
        WQUIManager.Instance!.OpenCustomDialog<MarketMissionPanel>();
        game.Run(1f);
        var before = Tasks();
        Rows()[0].onClickCollect();
        game.Run(1f);
        // The first row moves on to its next level, so its words may change. The rest must stay in
        // order.
        Assert.Equal(before.Skip(1), Tasks().Skip(1));
        WQUIManager.Instance.CloseAllDialogs(immediately: true);

        static List<MainTaskItem> Rows() => SceneObject.FindFirst<MarketTaskPanel>()!.tasks.Owner.GetAllInChildren<MainTaskItem>();

        static List<string> Tasks() => Rows().ConvertAll(static row => row.lbDesc.Text);
    }

    /// <summary>The errand's praise lands seconds after the press, and brings the level that a long task asks for.</summary>
    [Fact]
    public void CollectAllAlsoTakesWhatItsRewardsComplete()
    {
        // Clears the book, so that the errand below is what the press on "collect all" begins
        // with.
        BookNow.Gather().FindAll(static line => line.IsReady).ForEach(static line => line.Collect(HUD.Instance!.Owner));
        game.Run(5f);
        new Shopkeeper(game).CloseDialogs();
        var (market, tables) = (SuperMarketMgr.Instance, MarketConfManager.instance!);
        // Looks the errand up by its pay, because the test needs one that brings praise. With no
        // target set, it is finished from the start.
        var pay = tables.dailyRandomMissionRewards.Find(static row => row.taskReward.Exists(static reward => reward.name == "market_prise"))!;
        RandomMissionManager.Instance!.dailyMissionDatas = [new RandomMission { missionType = pay.kind, rewardgrade = pay.grade }];
        // Not each level has a goal.
        var level = MainTaskManager.NextOf((int)MainTaskKind.Praise)!.targetNum - 1;
        // Finds the smallest number for which one more praise would pass the level, and adds it.
        // The player is then a single praise short, and the errand's reward is enough to complete
        // the long task.
        SuperMarketMgr.AddPrise(Enumerable.Range(0, 100_000).First(more => tables.GetPriseLevel(market.mPrise + more + 1) > level), excuteCallback: true);
        Assert.False(IsLevelPaid());

        var book = WQUIManager.Instance!.OpenCustomDialog<BookNow>()!;
        game.Run(1f);
        book.OnCollectAll();
        // The level is reached after the press, and its reward has to be collected without another
        // one.
        game.WaitFor(() => market.curPriseLevel > level && IsLevelPaid(), "The new level is left in the book", 10f);
        game.WaitFor(() => book.sumWord.Text == "All yours, and more:", "Nobody says why there is more than promised");

        // What comes later waits for another press.
        game.Run(10f);
        RandomMissionManager.Instance.dailyMissionDatas =
        [
            new RandomMission { missionType = (int)RandomMissionType.GoodsOrdered },
            new RandomMission { missionType = (int)RandomMissionType.Income },
        ];
        game.Run(2f);
        // The new errands wait, and the button has taken the place of the sum again, so the
        // earlier press no longer collects for the player.
        Assert.True(book.collectAll.Active && !book.sum.Owner.Active && BookNow.CountReady() > 1);
        WQUIManager.Instance.CloseAllDialogs(immediately: true);

        // Once the reward of the level above is collected, the next target lies beyond it.
        bool IsLevelPaid() => MainTaskManager.NextOf((int)MainTaskKind.Praise)!.targetNum > level + 1;
    }

    /// <summary>Cars earn while the player reads, also when no customer buys anything.</summary>
    [Fact]
    public void OpenBookShowsWhatHasBeenEarnedMeanwhile()
    {
        BookNow.Gather().FindAll(static line => line.IsReady).ForEach(static line => line.Collect(HUD.Instance!.Owner));
        game.Run(5f);
        new Shopkeeper(game).CloseDialogs();
        // Stops the sales, so that they can't be what brings the page up to date.
        SuperMarket.Instance!.Owner.Active = false;
        var book = WQUIManager.Instance!.OpenCustomDialog<BookNow>()!;
        game.Run(1f);
        // Put straight into the list, which raises no event. The page has to look for itself.
        MailSystemServerManager.Instance!.lstMailDatas.Add(new MailData { count = 5 });
        game.WaitFor(() => book.Owner.GetAllInChildren<DeedRow>().Exists(static row => row.Line.Key == "parking"), "The page is old", 10f);
        MailSystemServerManager.Instance.MailAll();
        SuperMarket.Instance.Owner.Active = true;
        WQUIManager.Instance.CloseAllDialogs(immediately: true);
    }

    [Fact]
    public void DeedLineShowsTheNearestGoalAndItsReward()
    {
        Deed Sweep(int count, int goal, int coins) => new("sweep", "", "", count, goal) { Rewards = [("coin", coins)] };
        var page = HudEntry.Find("Now", HudPlace.Farm);
        var line = new DeedLine("sweep", [(page, Sweep(1, 10, 50)), (page, Sweep(1, 3, 20))]);
        // Both deeds stand at 1, so the goal of 3 is nearer than that of 10. Its 20 coins are
        // shown alone, not added to the 50.
        Assert.Equal((3, ("coin", 20)), (line.Main.Goal, Assert.Single(line.Rewards)));
    }

    [Fact]
    public void GuideDoesNotLeadToAnimalsThatAreAlreadyFed()
    {
        LandExpansionManager.Instance!.TakeAllExpansions();
        JourneySteps.All["place"]("Chicken_Basic_Group 4 12");
        game.Run(1f);
        var animals = WQEntitiesManager.Instance!.getEntitiesForGuidWork((int)MarketCategory.Animal);
        // Without an animal the loop below would change nothing, and the test would prove nothing.
        Assert.NotEmpty(animals);
        var key = Deed.KeyOf(DeedKind.AnimalHarvested);
        Assert.Null(BookNow.LineOf(key)!.Main.Delay());
        // With a start time of now, the animals count as just fed, so nothing can be done for them
        // yet.
        foreach (var stage in animals.SelectMany(static animal => animal.GetAllInChildren<MillStage>()))
            stage.RestoreFromBlobData(new OrderedMap { ["startTime"] = WQTime.CurrentUnix() });
        Assert.StartsWith("They have eaten", BookNow.LineOf(key)!.Main.Delay()?.Words);
        WQUIManager.Instance!.OpenCustomDialog<BookNow>();
        EverydayWorkGuide.Lead(EverydayWorkType.饲养);
        game.Run(1f);
        // Leading somewhere would have closed the book. It stays open because no animal is hungry.
        Assert.NotNull(game.Find("Book(Clone)"));
        WQUIManager.Instance.CloseAllDialogs(immediately: true);
    }

    [Fact]
    public void OrderTaskShowsMissingGoodsWhenNoOrderCanBeFilled()
    {
        var orders = OrderboardMerchantComponent._Instance!.GetRefreshedOffers();
        // Each order asks for 7 more than the player holds, so none can be filled and the smallest
        // gap is 7.
        foreach (var order in orders)
            order.items = [new MerchantOfferItem { itemId = order.itemId, amount = InventoryHelper.CountOf(order.itemId) + 7 }];
        Assert.StartsWith("Still missing: 7 ", EverydayWorkGuide.DelayOf(EverydayWorkType.订单)?.Words);
        // Filling the first order is enough: the delay goes as soon as one can be delivered.
        InventoryHelper.AddItem("currency", orders[0].itemId, 7, "");
        Assert.Null(EverydayWorkGuide.DelayOf(EverydayWorkType.订单));
    }

    [Fact]
    public void PresentTaskIsDelayedWhileNoCustomerHasOne()
    {
        // Takes the presents away by hiding the bubbles through which they are offered.
        foreach (var customer in SceneObject.FindAll<MarketNpcBuyer>())
            customer.TryHideClickBubble();
        Assert.NotNull(MarketMissionManager.Instance!.GetMissionById((int)MarketMissionId.PresentsTaken)!.Way.Delay);
    }

    [Fact]
    public void MerchantTaskShowsWhenTheAbsentMerchantReturns()
    {
        var task = WQProtoDatabase.GetDataByTypeAndId<ProtoQuest>("QST_Troll_Toll")!.tasks[0];
        var sign = SceneObject.FindFirst<TrollMerchantBehavior>()!.awaySign!;
        sign.Show(isAway: false, static () => 0);
        Assert.Null(QuestHelp.DelayOf(task));
        // 540 seconds are 9 minutes, which the hint shows as "9m".
        sign.Show(isAway: true, static () => WQTime.CurrentUnix() + 540);
        Assert.Equal("On the road: back in 9m", QuestHelp.DelayOf(task)?.Words);
    }

    [Fact]
    public void SongQuestLeadsToTheGrottoOnTheFarm()
    {
        Assert.True(QuestHelp.Lead(WQProtoDatabase.GetDataByTypeAndId<ProtoQuest>("QST_Song")!.tasks[0]));
        // The arrow appears after the way to the farm, so the wait allows for that. The type of
        // its target tells that it points at the grotto.
        game.WaitFor(static () => BouncyArrow.Target?.Get<RiverMaidGrotto>() != null, "Nobody shows the grotto", 20f);
        Assert.True(OnTheFarm.IsThere);
    }

    [Fact]
    public void BuyingATaskCostsMoreThanItsQuestPays()
    {
        var quests = WQQuestManager.Instance!;
        var quest = quests.GetQuest("QST_Troll_Toll")!;
        quests.StartQuest(quest);
        var row = OpenTask();

        // The way to a task stands at the same place, whether the task is for sale or not.
        var (way, free) = (row.HelpButton.LocalPosition, quests.GetQuest("QST_Troll_Lunch")!);
        Assert.True(row.CoinBuyButton.Active);
        // Fills the same row with a quest whose task is not for sale, so both positions can be
        // compared directly.
        row.Setup(free, free.tasks[0], 1, isOffered: true);
        Assert.Equal((false, way), (row.CoinBuyButton.Active, row.HelpButton.LocalPosition));

        // This quest pays 10,000 coins, so its task costs twice that instead of its usual price.
        var rich = quests.GetQuest("QST_Vine_Stand")!;
        row.Setup(rich, rich.tasks[0], 1, isOffered: true);
        Assert.Equal("20,000", row.CoinBuyAmountLabel.Text);
        // One coin short of the price, which the window has to name exactly.
        HUD.SetCurrency("coin", 19_999);
        row.OnCoinBuy();
        Assert.Equal("1 missing", SceneObject.FindFirst<OutOfCoinsDialog>()?.missingLabel.Text);
        WQUIManager.Instance!.CloseAllDialogs(immediately: true);

        HUD.SetCurrency("coin", 100000);
        OpenTask().OnCoinBuy();
        game.Run(1f);
        // The first press asks for confirmation, so neither the coins nor the task have changed
        // yet.
        Assert.Equal((false, 100000), (WQQuestManager.CheckQuest(quest), InventoryHelper.CountOf("coin")));
        game.Tap("GenericDialog(Clone)/First");
        game.Run(1f);
        Assert.Equal((true, true), (WQQuestManager.CheckQuest(quest), InventoryHelper.CountOf("coin") < 100000));
        WQUIManager.Instance!.CloseAllDialogs(immediately: true);

        // Opens the quest's window anew, because closing all dialogs removes the row that was used
        // before.
        QuestStatusDialogCell OpenTask()
        {
            quests.ShowDialog(quest, WQQuestDialogType.ACTIVE, null);
            game.Run(1f);
            return SceneObject.FindFirst<QuestStatusDialogCell>()!;
        }
    }

    /// <summary>The book's sign would stay with a quest that has begun, and with a reward.</summary>
    private static void BeginNothing()
    {
        // Covers the quests that are visible now. One that appears later keeps whatever progress
        // it has.
        foreach (var task in WQQuestManager.Instance!.GetVisibleQuests().SelectMany(static quest => quest.tasks))
            task.runtimeProgress = 0;
    }

    /// <summary>
    /// Leaves the quest ready to be collected but unpaid. Tests that need the reward collect it
    /// themselves.
    /// </summary>
    private static void Finish(ProtoQuest quest)
    {
        // A quest that is waiting or already paid has to be started first. One that is active goes
        // straight on to its tasks.
        if (quest.runtimeState != ProtoQuestState.Active)
            WQQuestManager.Instance!.StartQuest(quest);
        foreach (var task in quest.tasks)
            WQQuestManager.Instance!.FastFinish(task);
    }
}
