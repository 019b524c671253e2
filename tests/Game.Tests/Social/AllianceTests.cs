/*
 * Plays through founding, joining, leaving and chatting in alliances, with the game on one side
 * and the local services in StandIns on the other. Tests often act or look on the service side
 * directly, through Guilds and Conversations, and then wait until the game's own copy in
 * AllianceManager agrees. Found and Join bring the player into an alliance, and most waits poll
 * because answers arrive while frames run. Restarts move the clock, so that neighbours can act in
 * the meantime, and kills show what had already been stored.
 */
using QX.Vdk;
using QX.Vdk.GuildsModelV2;
using QXFamily;
using Shopvane.LocalServices;

namespace Shopvane.SocialTests;

/// <summary>Alliances in the running game: the player's own, and those of the neighbours, who act by themselves.</summary>
[Trait("Process", "Neighbours")]
public sealed class AllianceTests : IDisposable
{
    private const double Hour = 3600.0;

    /// <summary>
    /// xUnit makes a new instance of the class for each test, so each has a game of its own. The
    /// tests restart, kill and reset it, which a shared game would not bear.
    /// </summary>
    private readonly StartedGame started = new();
    private readonly GameDriver game;

    public AllianceTests()
    {
        game = started.Play;
        HUD.SetCurrency("level", 14);
        game.GoToTheFarm();
        // The neighbours found their alliances by themselves once the game runs. Tests that look
        // for an alliance to join rely on this one being there.
        game.WaitFor(static () => StandIns.Guilds.GuildIdOf($"{Valley.Alliances[0].Members[0]}") is not null, "No neighbour has founded anything", 30f);
    }

    private static string Me => AllianceManager.LocalPlayerId;

    /// <summary>
    /// Reads the current alliance afresh at each use, so a wait sees it change. It is null before
    /// the game has looked it up and after the player has left; a test that needs it later keeps a
    /// copy.
    /// </summary>
    private static AllianceInfo? Own => AllianceManager.CurrentAlliance;

    private static int Knights => AllianceKnightsManager.NumKnights;

    public void Dispose() => started.Dispose();

    [Fact]
    public void LeavingAFoundedAllianceMakesTheAcceptedNewcomerItsLeader()
    {
        // In a closed alliance neighbours have to ask first, which gives the player a request to
        // accept.
        Found(isClosed: true);
        game.SaveAndRestart(3.0 * 24.0 * Hour);
        game.GoToTheFarm();
        game.WaitFor(static () => Own is { LevelRequirement: 10, Requesters.Count: 1 }, "Nobody wants to join", 60f);
        var newcomer = Own!.Requesters[0].Id;
        Own.AcceptRequest(newcomer, null);
        game.WaitFor(() => StandIns.Guilds.BelongsTo(newcomer, Own.Id), "The newcomer was not let in");
        // The service knows the new member before the game's copy does, so each poll asks for a
        // refresh until the card has a level.
        game.WaitFor(() =>
        {
            Own.Refresh(null);
            return Own.Members.Exists(one => one.Id == newcomer && one.Stars > 0);
        }, "The newcomer's card stays empty");

        // Own turns null on leaving, but the id is still needed to ask who leads the alliance now.
        var left = Own;
        left.Leave(static _ => { });
        game.WaitFor(static () => Own is null && AllianceChatManager.Conversation is null, "The player is still there");
        Assert.True(StandIns.Guilds.Leads(newcomer, left.Id));
        Assert.Empty(game.TakeErrors());
    }

    [Fact]
    public void NeighboursWhomThePlayerHasInvitedGoOnShowingTheirLevel()
    {
        Found(isClosed: false);
        // The neighbour with the lowest level is chosen, and the level is read again in the last
        // wait. A card that kept the level from the day of joining would differ if the neighbour
        // has risen since.
        var beginner = Valley.People.MinBy(static one => one.Level)!;
        AllianceInviteManager.SendInvite($"{beginner.Id}", Own!, static _ => { });
        game.WaitFor(() => StandIns.Guilds.BelongsTo($"{beginner.Id}", Own!.Id), "The invitation is not answered", 40f);
        game.SaveAndRestart(24.0 * Hour);
        game.GoToTheFarm();
        game.WaitFor(() => Own?.Members.Find(one => one.Id == $"{beginner.Id}")?.Stars == beginner.Level, "The card shows an old level", 30f);
    }

    [Fact]
    public void AMemberWhomTheLeaderSendsAwayLeavesTheListAtOnce()
    {
        Found(isClosed: false);
        // Takes a neighbour without an alliance and lets them knock at the service in their own
        // name. The alliance is open, so they become a member without being accepted.
        var guest = $"{Valley.People.First(static one => StandIns.Guilds.GuildIdOf($"{one.Id}") is null).Id}";
        StandIns.Guilds.Ask(guest, "POST", $"guild/{Own!.Id}/pending/player/{guest}");
        InventoryHelper.SetFlag(AllianceManager.SeenIntro, 1);
        AllianceManager.OpenManagerOrLockedDialog();
        game.Tap("Alliances(Clone)/Info/Dots");
        game.Tap("Options(Clone)/Items/Card(Clone)#4");
        game.Tap("GenericDialog(Clone)/Buttons/First");
        // The dots belong to the guest's entry, and two seconds are too short to count on a later
        // refresh. The service is asked afterwards, so hiding the entry alone would not pass.
        game.WaitFor(() => game.Find("Alliances(Clone)/Info/Dots") is null, "The guest still stands there", 2f);
        Assert.Null(StandIns.Guilds.GuildIdOf(guest));
    }

    [Fact]
    public void FoundingAnAllianceIsPaidForOnceEvenIfTheGameIsKilledMeanwhile()
    {
        HUD.SetCurrency("coin", 100_000);
        AllianceInfo.Create("Night Bakers", "We knead", AllianceBanner.NameOf(3), 10, "en_US", privateGuild: true, static _ => { });
        // Stops as soon as the service has founded the alliance, before the game has dealt with
        // the answer. The check below proves that moment: no alliance in the game and all 100,000
        // coins still there.
        game.WaitFor(static () => StandIns.Guilds.GuildIdOf(Me) is not null, "It is not founded");
        // The service's state must be on disk before the kill, or the alliance would be lost with
        // the process.
        ServiceMemory.Finish();
        Assert.Equal((false, 100_000), (Own is not null, InventoryHelper.CountOf("coin")));
        game.KillAndRestart();
        game.GoToTheFarm();
        game.WaitFor(static () => Own is not null, "Nobody sees the alliance", 30f);
        // The restarted game finds an alliance it has not paid for and takes the cost once.
        Assert.Equal(100_000 - AllianceManager.AllianceCreationCost, InventoryHelper.CountOf("coin"));
    }

    /// <summary>The disk refuses the service's file for a moment, but takes the next save.</summary>
    [Fact]
    public void APaidAllianceIsStillThereAfterTheDiskHasRefusedTheGuildsFile()
    {
        HUD.SetCurrency("coin", 100_000);
        // Waits for pending writes, so that the bytes read below are a complete file from before
        // the founding.
        ServiceMemory.Finish();
        var file = Path.Combine(Paths.Data, "services", "guilds.json");
        var before = File.ReadAllBytes(file);
        Found(isClosed: true);
        // The player's save now holds the payment. Putting the old guilds file back afterwards
        // leaves the two at odds, as if the disk had refused the service's file.
        WQGameManager.Instance!.SaveUserBlob(saveImmediate: true);
        ServiceMemory.Finish();
        File.WriteAllBytes(file, before);
        game.KillAndRestart();
        game.GoToTheFarm();
        // The alliance has to come back although the guilds file doesn't know it, and the coins
        // must show one payment, neither refunded nor repeated.
        game.WaitFor(static () => Own is not null, "The alliance is gone", 30f);
        Assert.Equal(100_000 - AllianceManager.AllianceCreationCost, InventoryHelper.CountOf("coin"));
    }

    [Fact]
    public void AnAllianceCannotBeFoundedDuringAVisit()
    {
        InventoryHelper.SetFlag(AllianceManager.SeenIntro, 1);
        Haoyou.Visit(Haoyou.friendInfoDic.Values.First());
        game.WaitFor("Visit_HUD(Clone)/Home", 40f);
        AllianceManager.OpenManagerOrLockedDialog();
        game.WaitFor("Alliances(Clone)/Browse/Look/New");
        game.Tap("Alliances(Clone)/Browse/Look/New");
        game.WaitFor("GenericDialog(Clone)");
        // The pattern also fails to match when the form does not exist, so both a missing and a
        // hidden form pass.
        Assert.False(game.Find("Alliances(Clone)/Rules") is { ActiveInHierarchy: true });
    }

    [Fact]
    public void AllianceNamesFollowThePlayersLanguageAndCustomTextsAreKept()
    {
        var (first, second) = (Valley.Alliances[0], Valley.Alliances[1]);
        // ToArray looks the ids up now, while the founders are known to be members, and the same
        // two are used after the restart.
        var ids = Valley.Alliances.Take(2).Select(static one => StandIns.Guilds.GuildIdOf($"{one.Members[0]}")!).ToArray();
        // One alliance gets its own name in Chinese, the other a text that is not from the valley.
        // After the restart the first must turn English and the second must stay.
        StandIns.Guilds.Reword(ids[0], "name", first.Name, first.NameZh);
        StandIns.Guilds.Reword(ids[1], "description", second.Motto, "Ours");
        game.SaveAndRestart(60.0);
        game.GoToTheFarm();
        game.WaitFor(() => Told(ids[0], "name") == first.EnglishName, "It keeps its Chinese name", 30f);
        Assert.Equal("Ours", Told(ids[1], "description"));

        // Asks the service and not the game, so a text that is merely translated on display would
        // not count.
        static string Told(string id, string what) => $"{((OrderedMap)StandIns.Guilds.Ask(Me, "GET", $"guild/{id}")["data"]!)[what]}";
    }

    [Fact]
    public void ResettingProgressLeavesTheAllianceAndKeepsNothing()
    {
        Join();
        // The id is kept because the player may have another one after the reset.
        var me = Me;
        // From here on each call leaves something behind in a singleton or static field, which a
        // reset of the save alone would not clear. The checks at the end look for these leftovers.
        SuperMarketMgr.AddPrise(800, excuteCallback: false);
        SuperMarketMgr.Instance.RentRobot(3600);
        StoreHouseManager.StorageLevelAdd();
        StoreHouseManager.Give(MarketConfManager.instance!.markeGoods[0], 5);
        FamilyInfoMgr.Instance.RefreshInfo(new FamilyInfo { name = "Rain or Shine", level = 2 });
        AllianceKnightsManager.Request(AllianceChatManager.Conversation!);
        AllianceManager.UseHand();
        HaoYouBangZhuDialog.stealNum["Corn_Crop_01|Corn_Crop_01"] = 1;
        Raffle.Tickets.Add(new RoravBaoRecord("0-1-0", isCollected: false, isWon: true, 100, 0));
        ChatManager.Instance.AddChat(ChatMsg.FromPlayer(1002, "Hello"));
        WQUIManager.Instance!.OpenCustomDialog<Market>()!.SetCategoryByCategoryId(Market.Decorations);
        var dialog = WQUIManager.Instance.OpenCustomDialog<ResetProgressDialog>()!;
        game.Run(1f);
        dialog.Input!.Text = "RESET";
        dialog.OnResetPlayerClick();
        // Finished is still true from the first start. It has to turn false before waiting for
        // true means anything, and the old player must have left the alliance by then.
        game.WaitFor(static () => !WQStartupManager.Finished, "The game does not begin anew");
        Assert.Null(StandIns.Guilds.GuildIdOf(me));
        game.WaitFor(static () => WQStartupManager.Finished, "The new game does not start", 60f);
        Assert.Equal((0, false), (SuperMarketMgr.Instance.mPrise, SuperMarketMgr.Instance.RobotAlreadyBuy));
        Assert.Equal((0, true), (StoreHouseManager.storageLevel, AllianceKnightsManager.CanRequestKnights));
        Assert.Equal(AllianceManager.AllHands, AllianceManager.FreeHands);
        Assert.False(FamilyInfoMgr.Instance.HasFamily);
        Assert.Null(Market._selectedCategoryId);
        Assert.Empty(HaoYouBangZhuDialog.stealNum);
        Assert.Empty(Raffle.Tickets);
        Assert.DoesNotContain(1002UL, ChatManager.Instance.ChatMsgDatas.Keys);
        Assert.False(HudEntry.KeepsAll, "All menus are full from the start");
        // The lessons start again. A player who still had praise would get none.
        Assert.False(MarketGuideManager.IsQuestCompleted("QST_FTUE_SuperMarket_02"));
    }

    /// <summary>Each start looks up the player's alliance again, which must not be reported a second time.</summary>
    [Fact]
    public void JoiningAnAllianceIsReportedToFriendsOnlyOnce()
    {
        JourneySteps.All["account"]("Ann");
        game.WaitFor(static () => SocialManager.IsConnected, "The player is not signed in");
        var told = new List<string>();
        Listen();
        Join();
        game.Run(1f);
        game.SaveAndRestart(60.0);
        // Listens again after the restart, so that a report made when the alliance is looked up
        // anew would become a second entry in the list.
        Listen();
        game.GoToTheFarm();
        game.WaitFor(static () => SocialManager.IsConnected && AllianceManager.InAlliance, "The player has left");
        // Gives a late second report time to arrive before the list is compared.
        game.Run(3f);
        Assert.Equal(["Misc_join_farmclub"], told);

        void Listen() => WQEngineNotifications.StoryPostedEvent += (_, _, path) => told.Add(path);
    }

    [Fact]
    public void RequestingAKnightBringsOneAndLendingOneIsRewardedOnce()
    {
        Join();
        // Asks twice in a row. The second request must not bring a second knight, as the count of
        // 1 below shows.
        AllianceKnightsManager.Request(AllianceChatManager.Conversation!);
        AllianceKnightsManager.Request(AllianceChatManager.Conversation!);
        // A neighbour who can help does so within a day.
        for (var i = 0; i < 24 && Knights == 0; i++)
        {
            game.Skip(Hour);
            game.Run(12f);
        }
        Assert.Equal(1, Knights);
        // Finds a neighbour who is in the player's alliance at this moment, since the service
        // refuses messages from outsiders.
        var helper = $"{Valley.Alliances.SelectMany(static one => one.Members).First(static one => StandIns.Guilds.GuildIdOf($"{one}") == Own!.Id)}";
        // Another one comes, and the game is saved within the same second.
        game.WaitFor(static () => Clock.UtcNow.Millisecond is > 100 and < 800, "The second does not end");
        StandIns.Conversations.Say(helper, Own!.ChatConversationId, "", new OrderedMap
        {
            ["type"] = AllianceChatMessage.kTypeLendHero, ["replyTo"] = 0L, ["toId"] = Me, ["lendHeroId"] = "Gardener_01",
        });
        game.Run(0.1f);
        // The message and the save fall into the same second. Comparing times in whole seconds
        // could lose the knight or count it again after the restart: 1 would mean lost, 3 counted
        // twice.
        WQGameManager.Instance!.SaveUserBlob(saveImmediate: true);
        game.SaveAndRestart(5.0);
        game.GoToTheFarm();
        game.WaitFor(static () => AllianceChatManager.Conversation is { ReceivedMessages.Count: > 0 }, "The chat is empty", 30f);
        // Time enough for the truck.
        game.Run(15f);
        Assert.Equal(2, Knights);

        var chat = AllianceChatManager.Conversation!;
        var request = StandIns.Conversations.Say(helper, Own!.ChatConversationId, "", new OrderedMap { ["type"] = AllianceChatMessage.kTypeRequestHero });
        AllianceChatPanel.Open();
        game.Run(1f);
        // After a level was set by hand, the first experience fills up to what that level needs. Gets this out of the way.
        InventoryHelper.AddItem("currency", "xp", 1, "Test");
        game.Run(1f);
        var experience = InventoryHelper.CountOf("xp");
        var lend = new AllianceChatMessage(AllianceChatMessage.kTypeLendHero) { ReplyTo = request, ToPlayerId = helper, LendHeroId = "Gardener_01" };
        // The same answer is sent twice, but the 5 experience and the lent knight must count once.
        chat.SendMessage(null, lend.Meta, null);
        chat.SendMessage(null, lend.Meta, null);
        game.Run(2f);
        Assert.Equal((experience + 5, 1L), (InventoryHelper.CountOf("xp"), AllianceManager.KnightsDonated));
        // A kill gives the game no chance to save on the way out, so the reward must have been
        // stored when it was given.
        game.KillAndRestart();
        game.GoToTheFarm();
        Assert.Equal((experience + 5, 1L), (InventoryHelper.CountOf("xp"), AllianceManager.KnightsDonated));

        game.WaitFor(static () => Own is not null, "The player has left");
        Own!.Leave(static _ => { });
        game.WaitFor(static () => StandIns.Guilds.GuildIdOf(Me) is null, "The player is still there");
        // Writes the departure to disk before the kill. Otherwise the next start could still find
        // the player in the alliance.
        ServiceMemory.Finish();
        game.KillAndRestart();
        game.GoToTheFarm();
        game.WaitFor(static () => AllianceManager.KnightsDonated == 0, "The lent knight still counts");
    }

    /// <summary>All neighbours sleep then, but they have been at home during the day.</summary>
    [Fact]
    public void MembersAskForKnightsAndLendThemToAPlayerWhoOnlyPlaysAtNight()
    {
        const double TwoInTheMorning = 26.0 * Hour;
        // Goes to two o'clock on the next day, whatever the time is now: at 15:00 it skips 11
        // hours, at 01:00 it skips 25.
        game.SaveAndRestart(TwoInTheMorning - Clock.LocalNow.TimeOfDay.TotalSeconds);
        game.GoToTheFarm();
        Join();
        AllianceKnightsManager.Request(AllianceChatManager.Conversation!);
        game.Run(2f);
        // A whole day passes while the game is closed, and it is two at night again. What the
        // neighbours did by day has to be made up for at the start.
        game.SaveAndRestart(24.0 * Hour);
        game.GoToTheFarm();
        game.WaitFor(static () => Knights == 1, "Nobody has lent a knight", 30f);
        Assert.Contains(AllianceChatManager.Conversation!.ReceivedMessages, static one =>
            new AllianceChatMessage(one) is { Type: AllianceChatMessage.kTypeRequestHero, FromMyself: false });
    }

    [Fact]
    public void PlayersCannotForgeAllianceNoticesOrSpeakAsSomeoneElse()
    {
        Join();
        // Neighbours without an alliance count as outsiders too, because null differs from the
        // player's id.
        var outsider = $"{Valley.People.First(static one => StandIns.Guilds.GuildIdOf($"{one.Id}") != Own!.Id).Id}";
        var kicked = new OrderedMap { ["allianceNotifType"] = nameof(AllianceNotificationType.Kicked), ["allianceNotifId"] = Own!.Id };
        Assert.Throws<ServiceRefusal>(() => StandIns.Conversations.Say(outsider, "AllianceEvents_" + Me, "", kicked));
        Assert.Throws<ServiceRefusal>(() => StandIns.Conversations.Say(outsider, Own.ChatConversationId, "Let me in"));
        // The player may speak here, so the message is accepted, but the service must replace the
        // false sender and the claim to be leader with the truth.
        StandIns.Conversations.Say(Me, Own.ChatConversationId, "", new OrderedMap { ["type"] = "chat", ["fromId"] = outsider, ["isLeader"] = true });
        var said = StandIns.Conversations.Read(Me, Own.ChatConversationId)[^1].Meta;
        Assert.Equal((Me, false), (said["fromId"], said["isLeader"]));
    }

    [Fact]
    public void ReportsStateWhoOrWhatIsReportedAndWhy()
    {
        var reports = new List<OrderedMap>();
        // Takes the place of the service's own handler, so that the reports can be compared as
        // they are sent.
        StandIns.Calls.Add("CSReport.create", (report, _) =>
        {
            reports.Add(report);
            return true;
        });
        AllianceContextMenus.OfTalker("Mara", "77", isMuted: false, static () => { });
        Choose(1);
        AllianceContextMenus.OfAlliance(new AllianceInfo(new OrderedMap { ["guildId"] = "5", ["allianceName"] = "Rude" }));
        Choose(0);
        // A reported player is named by id. An alliance has no player to name, so its report
        // carries 0 and puts the guild's id and name into the reason.
        Assert.Equal(
            ["77 The player's name is offensive.", "0 Guild ID 5 has an offensive name: Rude"],
            reports.Select(static one => $"{one["reportedQid"]} {one["reason"]}"));
        Assert.All(reports, static one =>
            Assert.Equal(($"{DaduClientV2.Singleton.CurrentSessionObject!.Qid}", "guilds"), (one["reporterQid"], one["service"])));

        // Picks an entry of the open menu and confirms it. The pauses let the windows appear and
        // the report go out before the next menu opens.
        void Choose(int option)
        {
            game.Run(0.5f);
            SceneObject.FindFirst<OptionsDialog>()!.Choose(option);
            game.Run(0.5f);
            game.Tap("GenericDialog(Clone)/First");
            game.Run(1f);
        }
    }

    [Fact]
    public void UnreadAllianceMessagesAreCountedAndTheWindowOpensDuringVisits()
    {
        Join();
        var entry = HudEntry.Find("AllianceChat", HudPlace.Farm);
        // Opening the chat marks what is there as read, so the count starts at 0 and the
        // neighbour's message alone makes it 1.
        AllianceChatPanel.Open();
        game.Run(2f);
        JourneySteps.For(game)["close-dialogs"]("");
        Assert.Equal(0, entry.Unread!());
        var friend = $"{Valley.Alliances.SelectMany(static one => one.Members).First(static one => StandIns.Guilds.GuildIdOf($"{one}") == Own!.Id)}";
        StandIns.Conversations.Say(friend, Own!.ChatConversationId, "Anybody here?", new OrderedMap { ["type"] = AllianceChatMessage.kTypeChat });
        game.WaitFor(() => entry.Unread!() == 1, "Nobody is told");

        Haoyou.Visit(FriendInfo.GetNPCInfo());
        game.WaitFor("Visit_HUD(Clone)/Home", 40f);
        game.Run(3f);
        // Opens the window, closes it and opens it again during the visit. The second opening must
        // show its tabs too and not wait for an answer that has already come.
        AllianceManager.OpenManagerOrLockedDialog(Own.Id);
        JourneySteps.For(game)["close-dialogs"]("");
        AllianceManager.OpenManagerOrLockedDialog(Own.Id);
        game.WaitFor(() => game.Find("Alliances(Clone)/Tabs") is not null, "The window waits for ever");
    }

    /// <summary>
    /// In both cases the service carries out the departure. With Wrong, the game gets a useless
    /// answer and has to find out for itself that the player is gone.
    /// </summary>
    [Theory]
    [InlineData(AnswerKind.Right)]
    [InlineData(AnswerKind.Wrong)]
    public void TheAllianceIsToldOfADepartureOnlyAfterItHappened(AnswerKind answer)
    {
        Join();
        // Notes for each farewell whether the player was already out at that moment. Exactly one
        // true is expected: false would be too early, and two entries a repetition.
        var heard = new List<bool>();
        StandIns.Conversations.Said += (_, who, _, meta) =>
        {
            if (who == Me && meta["type"] is AllianceChatMessage.kTypePlayerLeft)
                heard.Add(StandIns.Guilds.GuildIdOf(Me) is null);
        };
        InventoryHelper.SetFlag(AllianceManager.SeenIntro, 1);
        AllianceManager.OpenManagerOrLockedDialog();
        game.WaitFor("Alliances(Clone)/Info/About/Own/More/Leave");
        game.Run(1f);
        game.Tap("Alliances(Clone)/Info/About/Own/More/Leave");
        game.Run(1f);
        // Set just before the confirmation, so that opening the window still gets proper answers,
        // and cleared once the player is out, so that the game can learn the truth.
        StandIns.Web.Answers["guilds/"] = answer;
        game.Tap("GenericDialog(Clone)/Buttons/First");
        game.WaitFor(static () => StandIns.Guilds.GuildIdOf(Me) is null, "The player is still there");
        StandIns.Web.Answers.Clear();
        game.WaitFor(() => heard.Count > 0, "Nobody hears of it", 20f);
        Assert.Equal([true], heard);
    }

    [Fact]
    public void JoiningAnAllianceIsConfirmedEvenIfTheWindowWasClosedMeanwhile()
    {
        var alliance = FindOpen();
        WQUIManager.Instance!.OpenCustomDialog<AllianceV2ManagerDialog>()!.Join(alliance);
        // Closes the window in the same frame, before any answer to the request can be handled.
        // The banner and the membership must not depend on it.
        WQUIManager.Instance.CloseAllDialogs(immediately: true);
        game.WaitFor("AllianceBanner(Clone)");
        game.WaitFor(() => alliance.Equals(Own), "The player has not joined");
    }

    [Fact]
    public void APlayerWhoLeftAnAllianceMayAskToJoinAgain()
    {
        List<AllianceInfo>? found = null;
        AllianceManager.BrowseByKnights(0, 20, (_, all) => found = all);
        game.WaitFor(() => found is not null, "There are no alliances");
        // A closed alliance lets nobody in at once, so the request stays noted in Knocked until a
        // member has decided.
        var closed = found!.First(static one => one.InviteStatus == GuildInviteStatus.CLOSED);
        WQUIManager.Instance!.OpenCustomDialog<AllianceV2ManagerDialog>()!.Join(closed);
        game.WaitFor(() => AllianceManager.Knocked.Contains(closed.Id), "Nobody has heard the player knock");
        JourneySteps.For(game)["close-dialogs"]("");
        for (var i = 0; i < 24 && Own is null; i++)
        {
            game.Skip(Hour);
            game.Run(12f);
        }
        Assert.Equal(closed, Own);
        Own!.Leave(static _ => { });
        game.WaitFor(static () => Own is null, "The player is still there");
        // An id left in Knocked would make the game take the player for someone still waiting, and
        // a second request would not be possible.
        Assert.DoesNotContain(closed.Id, AllianceManager.Knocked);
    }

    [Fact]
    public void AllianceInvitationsCountUntilSeenAndExcludeThePlayersOwn()
    {
        var news = new ProtoExpression { rpnStream = ["0", "GetNumReceivedAllianceInvites", "()"] };
        Join();
        // The founder of each alliance that exists sends an invitation, among them the one the
        // player has joined, which must be missing from the list.
        foreach (var host in Valley.Alliances.Select(static one => $"{one.Members[0]}"))
            if (StandIns.Guilds.GuildIdOf(host) is { } id)
                StandIns.Conversations.Say(host, "AllianceInvites_" + Me, "", new OrderedMap { ["guildId"] = id, ["allianceName"] = "Join us" });
        game.SaveAndRestart();
        game.GoToTheFarm();
        game.WaitFor(static () => AllianceChatManager.Conversation is not null, "The player has left", 30f);
        var invitations = AllianceInviteManager.ReceivedInvites;
        Assert.DoesNotContain(invitations, static one => one.Alliance.Equals(Own));
        Assert.Equal(invitations.Count, news.EvaluateOrDefault(0));
        AllianceInviteManager.MarkAllInvitesAsViewed();
        // The fallback is 1 here, so an expression that can't be evaluated is not mistaken for a
        // count of 0. Seen invitations stay in the list and just stop counting.
        game.WaitFor(() => news.EvaluateOrDefault(1) == 0, "They stay new");
        Assert.Equal(invitations.Count, AllianceInviteManager.ReceivedInvites.Count);
    }

    /// <summary>The messages, the joining and the times all lie in the future once the clock is right again.</summary>
    [Fact]
    public void KnightsStillArriveAfterTheClockIsSetBack()
    {
        // Sixty days in seconds. The game first goes this far ahead and later back by the same
        // amount, so what was stored in between is dated in the future.
        const double ahead = 60 * 24 * Hour;
        game.SaveAndRestart(ahead);
        game.GoToTheFarm();
        Join();
        // A request that was cut off by closing the game has reached nobody, and may be repeated.
        AllianceKnightsManager.Request(AllianceChatManager.Conversation!);
        game.SaveAndRestart();
        game.GoToTheFarm();
        game.WaitFor(static () => AllianceChatManager.Conversation is not null, "The chat stays closed", 30f);
        Assert.True(AllianceKnightsManager.CanRequestKnights);
        AllianceKnightsManager.Request(AllianceChatManager.Conversation!);
        // Lets the repeated request reach the service before the restart, unlike the first one,
        // which was cut off.
        game.Run(2f);
        game.SaveAndRestart(-ahead);
        game.GoToTheFarm();
        WaitForKnight();
    }

    private void Found(bool isClosed)
    {
        var status = isClosed ? GuildInviteStatus.CLOSED : GuildInviteStatus.OPEN;
        AllianceInfo.Create("Night Bakers", "We knead", AllianceBanner.NameOf(3), 10, "en_US", isClosed, static _ => { });
        // Waits for the game's own copy with the right name, leader and status, so callers may use
        // Own right away. The answer to Create itself is ignored.
        game.WaitFor(() => Own is { Name: "Night Bakers", LocalPlayerIsLeader: true } && Own.InviteStatus == status, "It is not founded");
    }

    /// <summary>A neighbour who can help does so within a day.</summary>
    private void WaitForKnight()
    {
        // Each round lets an hour pass and then runs frames, in which neighbours act and the truck
        // can arrive. It stops at the first knight, and more than one is an error.
        for (var i = 0; i < 24 && Knights == 0; i++)
        {
            game.Skip(Hour);
            game.Run(12f);
        }
        Assert.Equal(1, Knights);
    }

    private void Join()
    {
        // Goes to the service without a window and refreshes when it answers, since the game would
        // not notice the new membership at once. When the chat is there, callers can use both it
        // and Own.
        GuildsV2.Pending.PostRequestOrInvite(FindOpen().Id, null, static _ => AllianceManager.Refresh(null));
        game.WaitFor(static () => AllianceChatManager.Conversation is not null, "The player has not joined");
    }

    /// <summary>Finds an alliance that everybody may join.</summary>
    private AllianceInfo FindOpen()
    {
        // The answer arrives while the game runs, so the list is null until then. An empty answer
        // keeps the wait going, and First throws if all alliances found are closed.
        List<AllianceInfo>? open = null;
        AllianceManager.BrowseByKnights(0, 20, (_, found) => open = found);
        game.WaitFor(() => open is { Count: > 0 }, "There is no alliance to join");
        return open!.First(static one => one.InviteStatus == GuildInviteStatus.OPEN);
    }
}
