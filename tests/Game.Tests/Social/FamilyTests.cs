using QXFamily;
using QXGame;
using QXRanking;
using Shopvane.LocalServices;
using Shopvane.Engine;

namespace Shopvane.SocialTests;

[Trait("Process", "Neighbours")]
public sealed class FamilyTests(StartedGame game) : IClassFixture<StartedGame>
{
    /// <summary>
    /// Ids of two families in the list. Young takes a player of level 6, with whom Join applies,
    /// and Old turns the same player away.
    /// </summary>
    private const int Young = 9, Old = 1;

    /// <summary>
    /// What the game believes, which can lag behind FamilyBook.Instance until the server's next
    /// answer. Compare the two when a test waits for the wrong one.
    /// </summary>
    private static FamilyInfoMgr Family => FamilyInfoMgr.Instance;

    [Fact]
    public void ContributionsFillAFamilyTaskButNeverBeyondItsGoal()
    {
        Join();
        Assert.Equal(4, Family.mFamilyTask.Count);
        // A new family's tasks are partly done already, so that one or two hand-ins of 2 pieces
        // finish one: 6, 8, 10 or 7, 9, 10, but 8, 10 or 9, 10.
        Assert.True(Family.mFamilyTask.TrueForAll(static task => task.currentNum is >= 6 and <= 9 && task.sumNum == 10));
        Assert.Equal(20, HelperBonus.FasterCrops);
        var wanted = Family.mFamilyTask[0];
        var share = Family.mLocalPropersity;
        // Reads the task anew in each round, as the answer puts another object into the list. The
        // loop ends once the task takes no more pieces, while "wanted" still shows it as it was at
        // first.
        while (Family.mFamilyTask[0] is { numPersubmit: > 0 } task)
        {
            var before = task.currentNum;
            Commit(task);
            Assert.Equal(Math.Min(10, before + 2), Family.mFamilyTask[0].currentNum);
        }
        Assert.True(Family.mFamilyTask[0].IsDone);
        // The bounds fit one or two hand-ins at 8 each. On a Sunday the lower one is 0, so the
        // check also holds if the share does not grow then.
        Assert.InRange(Family.mLocalPropersity - share, Clock.LocalNow.DayOfWeek == DayOfWeek.Sunday ? 0 : 8, 16);

        // The server accepts no more than the task asks for.
        var accepted = false;
        // "wanted" still asks for pieces although the task is full by now, so this hand-in reaches
        // the server and has to be refused there.
        FamilyHandIn.Send(wanted, "coin", 1, null, () => accepted = true);
        var coins = InventoryHelper.CountOf("coin");
        game.Play.Run(6f);
        Assert.False(accepted);
        // The report shows a full task. The game must not take that for a late yes to the refused
        // piece, and so must neither call back nor take coins.
        StandIns.Game.Families.Tell();
        game.Play.Run(3f);
        Assert.Equal((false, coins), (accepted, InventoryHelper.CountOf("coin")));

        // Weeks later the player still belongs to the family, which has new tasks.
        Clock.Source.Advance(40 * 86400);
        WaitFor(static () => !Family.mFamilyTask[0].IsDone);
        Assert.True(Family.HasFamily);
    }

    [Fact]
    public void HandInTurnsGreyWithThePlayersLastPiece()
    {
        Join();
        // A COMMON task asks for an item that the player owns, here one with a known name, so the
        // test can count it.
        var task = Family.mFamilyTask.First(static task => FamilyConfManager.getTaskConf(task.taskType)!.taskType == TaskType.COMMON);
        var item = FamilyConfManager.getTaskConf(task.taskType)!.itemName;
        // Leaves exactly one piece, whatever earlier tests have added. Handing it in takes the
        // count from 1 to 0, which has to turn the button grey.
        InventoryHelper.Currency!.Remove(item, InventoryHelper.CountOf(item), "");
        InventoryHelper.Currency.Add(item, 1, "");
        WQUIManager.Instance!.OpenCustomDialog<FamilyMainPanel>();
        game.Play.Tap("FamilyHall(Clone)/Tabs/Tasks");
        game.Play.Run(1f);
        var card = SceneObject.FindAll<FamilyTaskItem>().First(card => card.itemLabel.Text == FamilyConfManager.getTaskConf(task.taskType)!.Name);
        Assert.False(card.handInLook.gray);
        card.Submit();
        WaitFor(() => InventoryHelper.CountOf(item) == 0);
        // Looks the card up again by its label, since the answer may have rebuilt the cards and
        // the old variable could point to one no longer shown.
        Assert.True(SceneObject.FindAll<FamilyTaskItem>().First(one => one.itemLabel.Text == card.itemLabel.Text).handInLook.gray);
        WQUIManager.Instance.CloseAllDialogs(immediately: true);
    }

    [Fact]
    public void TheFamilysTaskLeadsToOtherFriendsWhileMarasTreeIsEmpty()
    {
        Join();
        WQUIManager.Instance!.CloseAllDialogs(immediately: true);
        MoneyTreeManager.Instance!.VashState!.Seed();
        WQUIManager.Instance.OpenCustomDialog<FamilyMainPanel>();
        game.Play.Tap("FamilyHall(Clone)/Tabs/Tasks");
        var card = game.Play.WaitFor("FamilyHall(Clone)/Tasks/Cards/Card(Clone)").Get<FamilyTaskItem>()!;
        // Gives the card a raid at 6 of 10 by hand, as the family's own tasks of the day need not
        // include one.
        card.SetUp(new FamilyTask(FamilyTask.Raid, 6, 10, 3, ""));
        card.Go();
        game.Play.WaitFor("Friends(Clone)");
        // The friends' window opens at home. Without this check, a trip to a farm that also opened
        // the window would pass.
        Assert.False(WQGameManager.VisitMode);
        WQUIManager.Instance.CloseAllDialogs(immediately: true);
    }

    /// <summary>An animal in the best of moods can't be stroked, and the boxes wait for all tasks.</summary>
    [Fact]
    public void NoFamilyTaskAsksForStrokesThatNoAnimalWants()
    {
        Leave();
        HUD.SetCurrency("level", 6);
        var animals = ZaziZazuManager.Instance!.zaziZazuAnimals;
        // Adds three animals that surely can be stroked, under ids of their own so that they can
        // be taken out again at the end.
        for (var id = 901; id <= 903; id++)
            animals[id] = new ZaziZazuAnimalObject(id, 1);
        Assert.Contains(FamilyTask.Stroke, Games());
        // Brings all animals to the mood they need, those of the game included. A single one below
        // it would be reason enough to ask for strokes.
        foreach (var animal in animals.Values)
            animal.moodNum = animal.category.moodNeed;
        Assert.DoesNotContain(FamilyTask.Stroke, Games());
        for (var id = 901; id <= 903; id++)
            animals.Remove(id);

        // Gathers the tasks of twenty days, as the list of one day may lack strokes by chance.
        // Founding a family each day makes the book draw up its tasks from the animals as they are
        // now. Setting the clock back lets the second call see the same days as the first, so that
        // only the moods differ.
        static List<int> Games()
        {
            const int Days = 20;
            var tasks = new List<int>();
            for (var day = 0; day < Days; day++)
            {
                Clock.Source.Advance(86400);
                FamilyBook.Instance!.Found("Wrens");
                tasks.AddRange(FamilyBook.Instance.Tasks.Select(static task => task.id));
            }
            Clock.Source.Advance(-Days * 86400);
            return tasks;
        }
    }

    /// <summary>Opens only the first page of the hall: the others must not keep listening either.</summary>
    [Fact]
    public void ClosingTheFamilyHallRemovesItsListeners()
    {
        Join();
        // Starts without any open hall, so that a listener found at the end can only come from the
        // one opened below.
        WQUIManager.Instance!.CloseAllDialogs(immediately: true);
        game.Play.Run(1f);
        WQUIManager.Instance.OpenCustomDialog<FamilyMainPanel>();
        game.Play.Run(1f);
        WQUIManager.Instance.CloseAllDialogs(immediately: true);
        game.Play.Run(1f);
        Assert.Null(Family.openFamilMemberCallback);
    }

    [Fact]
    public void TheKnownMembersAreListedWhileTheServerIsSilent()
    {
        Join();
        WQUIManager.Instance!.CloseAllDialogs(immediately: true);
        WQUIManager.Instance.OpenCustomDialog<FamilyMainPanel>();
        // The members must be known before the server falls silent, or there would be nothing to
        // list.
        WaitFor(static () => Family.mFamilyMember.Count > 1);
        StandIns.Game.Server.Answers = AnswerKind.Never;
        game.Play.Tap("FamilyHall(Clone)/Tabs/Members");
        game.Play.Run(12f);
        // Answers are switched on again before the checks, so that a failed check does not leave a
        // silent server to the tests that follow.
        StandIns.Game.Server.Answers = AnswerKind.Right;
        // "#n" picks the nth object of that name, counted from one. With three known members, "#3"
        // exists only if all have a card.
        Assert.NotNull(game.Play.Find($"FamilyHall(Clone)/Members/Card(Clone)#{Family.mFamilyMember.Count}"));
        Assert.Null(game.Play.Find("FamilyHall(Clone)/Dissolve"));
        WQUIManager.Instance.CloseAllDialogs(immediately: true);
    }

    /// <summary>Opens the hall in the same way as a tap on it on the farm.</summary>
    [Fact]
    public void OpeningTheFamilyHallLeavesNoWaitingNoticeBehind()
    {
        Join();
        WQUIManager.Instance!.CloseAllDialogs(immediately: true);
        // Forgets the members, so that the wait below ends with a fresh answer and not with what
        // an earlier test has loaded.
        Family.mFamilyMember.Clear();
        // Goes on to the chat at once, before the requests of the hall are answered. Several
        // answers are then on their way together, and the waiting notice has to vanish after the
        // last of them.
        WQUIManager.Instance.OpenCustomDialog<FamilyMainPanel>()!.OnFamilyChat();
        WaitFor(static () => Family.mFamilyMember.Count > 0 && ChatManager.Instance.FamilyMsgDatas.Count > 0);
        game.Play.Run(1f);
        Assert.Null(game.Play.Find("jz_NetTip(Clone)"));
        game.Play.Run(12f);
        Assert.True(SocketManager.IsOnline());
    }

    [Fact]
    public void ALeaderCanHandOverTheFamilyAndBecomesItsDeputy()
    {
        const ulong Suki = 1002;
        Leave();
        var book = FamilyBook.Instance!;
        book.Found("Wrens");
        // The order counts: Suki has to be a member before she can be made leader.
        Assert.True(book.Invite(Suki) && book.ChangeJob(Suki, (int)FamilyJob.LEADER));
        // Sends the book through its own saved form as text and back, so the check below also
        // proves that the new leader and the player's job are stored.
        book.RestoreFromBlobData(Json.ReadMap(Json.Write(book.GetBlobDataToSave()))!);
        Assert.Equal((Suki, FamilyJob.SECOND), (book.Own!.Leader, book.Job));
        // A job of -1 sends a member away. The player is only a deputy now, so this must fail for
        // the leader.
        Assert.False(book.ChangeJob(Suki, -1));
        book.Leave();
    }

    [Fact]
    public void ADismissedMemberWhoIsInvitedBackHasTheSameJobAsBefore()
    {
        Join();
        var book = FamilyBook.Instance!;
        book.Thank(3000);
        // Takes somebody whose job comes after SECOND in the enum, as the player has to be allowed
        // to send them away. Thank has raised the player's own standing for that.
        var before = FamilyMembers.All().First(static member => member.job > FamilyJob.SECOND);
        // The second round starts with a member who has been invited back, and shows that the job
        // is not lost the next time either.
        for (var i = 0; i < 2; i++)
        {
            Assert.True(book.ChangeJob(before.id, -1));
            Assert.DoesNotContain(before.id, book.Own!.Members);
            Assert.True(book.Invite(before.id));
            Assert.Equal(before.job, FamilyMembers.All().Single(member => member.id == before.id).job);
        }
        Leave();
    }

    [Fact]
    public void LeavingAFamilyWarnsAboutUncollectedPrizes()
    {
        Join();
        // Takes away a ranking prize that an earlier test may have left, so that the first
        // question has nothing to warn about.
        RankAward.Remove(RankAward.OfFamilies);
        Assert.DoesNotContain(GameText.Of("family_prizes_wait"), Question());
        // Enough for the first weekly chest.
        Family.mLocalPropersity = FamilyGifts.SharePerTier;
        Assert.Contains(GameText.Of("family_prizes_wait"), Question());
        // Takes the chest away again, so that only the ranking prize from the message below can
        // cause the second warning.
        Family.mLocalPropersity = 0;
        SocketManager.Receive(0, SocialNet.UserID, FmMessage.MSG_TYPE_RANK, $"{(int)RankType.FAMILYLEVEL}|2");
        Assert.Contains(GameText.Of("family_prizes_wait"), Question());
        RankAward.Remove(RankAward.OfFamilies);

        // Asks whether to leave and returns the text of the question. Closing the dialogs first
        // makes sure that it is not the text of an earlier question. Nobody answers it, so the
        // player stays in the family and Question can be called again.
        string Question()
        {
            WQUIManager.Instance!.CloseAllDialogs(immediately: true);
            FamilyMemberContent.QuitFamily();
            return game.Play.Text("GenericDialog(Clone)/Description");
        }
    }

    /// <summary>
    /// Both keys must close the question and leave the player in the family. Checking only that the
    /// dialog is gone would not tell yes from no.
    /// </summary>
    [Theory]
    [InlineData(Key.Space)]
    [InlineData(Key.Enter)]
    public void AKeyAnswersTheQuestionWhetherToLeaveWithNo(Key key)
    {
        Join();
        WQUIManager.Instance!.CloseAllDialogs(immediately: true);
        FamilyMemberContent.QuitFamily();
        game.Play.Run(1f);
        game.Play.Strike(key);
        game.Play.Run(1f);
        Assert.Null(game.Play.Find("GenericDialog(Clone)"));
        Assert.True(Family.HasFamily);
    }

    [Fact]
    public void ARedPacketForTheFamilyCountsInItsRanking()
    {
        // On Sundays there is no such list.
        if (Clock.LocalNow.DayOfWeek == DayOfWeek.Sunday)
            game.Play.Skip(WQTime.DAY);
        Join();
        var lines = ChatManager.Instance.FamilyMsgDatas.Count;
        // Pays for the packet in advance, so that sending it does not fail for want of gems.
        InventoryHelper.AddItem("currency", "key", FamilyRedPack.Price, "");
        FamilyRedPack.Send();
        // Waits for one line more than before, as the chat may already hold lines from the server.
        // The newest line must then name the player.
        WaitFor(() => ChatManager.Instance.FamilyMsgDatas.Count > lines);
        Assert.Contains(GameRegister.getPlayerName(), ChatManager.Instance.FamilyMsgDatas[^1].msgs[0].content);
        // The game learns the ranking only on request. The row may exist before the packet is
        // counted, so the condition also asks for a value above 0.
        FmRequest.Send(NetProtocols.C_UI_RANK_VIEW, "b", (byte)RankType.FAMILYREDPACK);
        WaitFor(static () => RankMgr.Instance.mRankList.GetValueOrDefault(RankType.FAMILYREDPACK) is { } givers
            && givers.Exists(static row => row.playerId == SocialNet.UserID && row.value > 0));

        // Everybody in the family gets a share, the player included.
        WaitFor(static () => FamilyRedPack.Kind != FamilyRedPack.None);
        FamilyRedPack.Grab();
        WaitFor(static () => SceneObject.FindFirst<RedPacketList>() is not null);
        var rows = SceneObject.FindFirst<RedPacketList>()!.grid.Owner.GetAllInChildren<RedPacketListItem>();
        // Members does not include the player, hence the 1. A family with 3 others shows 4 rows,
        // one with 12 others shows 10 and not 13.
        Assert.Equal(Math.Min(10, 1 + FamilyBook.Instance!.Own!.Members.Length), rows.Count);
        WQUIManager.Instance!.CloseAllDialogs(immediately: true);
    }

    [Fact]
    public void AMemberWithoutAPlaceInARankingIsNotAskedToJoinAFamily()
    {
        Join();
        HUD.SetCurrency("level", 6);
        WQUIManager.Instance!.CloseAllDialogs(immediately: true);
        WQUIManager.Instance.OpenCustomDialog<RanklistPanel>();
        game.Play.Run(1f);
        game.Play.Tap("RankLists(Clone)/Tabs/Packets");
        game.Play.WaitFor("RankLists(Clone)/Me");
        // Taps the player's own row, which has no place in this ranking. The dialog must not open,
        // as the player is in a family already.
        game.Play.Tap("RankLists(Clone)/Me");
        game.Play.Run(1f);
        Assert.Null(game.Play.Find("GenericDialog(Clone)"));
        WQUIManager.Instance.CloseAllDialogs(immediately: true);
    }

    [Fact]
    public void ARedPacketIsSavedTogetherWithItsPriceAndAShareWithItsGems()
    {
        Join();
        InventoryHelper.AddItem("currency", "key", FamilyRedPack.Price, "");
        // A tap pays within a frame, which may be saved before the server answers.
        OneSave.Check(game.Play, static () => App.Post(FamilyRedPack.Send), Look);
        // The packet just sent has to be on offer before there is anything to grab, so the second
        // check cannot start earlier.
        WaitFor(static () => FamilyRedPack.Kind != FamilyRedPack.None);
        OneSave.Check(game.Play, FamilyRedPack.Grab, Look);
        WQUIManager.Instance!.CloseAllDialogs(immediately: true);

        // Puts the number of the player's packets and the gems into one value. A save in which
        // only one of the two has changed then differs both from the state before and from the one
        // after.
        static object Look() => (Prefs.GetInt("FamilyOwnPackets"), OneSave.Held("key"));
    }

    [Fact]
    public void LeavingAFamilyCountsEvenIfTheServersAnswerIsLost()
    {
        Join();
        StandIns.Game.Server.Answers = AnswerKind.Never;
        FamilyHelper.Send(NetProtocols.C_UI_ALLY_SELF_EXIT);
        // The book has let the player go, but no answer says so, and the game still believes in
        // the old family. Only then does the silence of 12 seconds begin.
        WaitFor(static () => FamilyBook.Instance!.Own is null);
        game.Play.Run(12f);
        StandIns.Game.Server.Answers = AnswerKind.Right;
        // Entering asks the server again, which now answers. The player has to arrive at the list
        // of families and not in the hall of the one they left.
        FamilyHelper.TryEnterFamily();
        WaitFor(static () => SceneObject.FindFirst<FamilyListPanel>() is not null);
        Assert.False(Family.HasFamily);
        WQUIManager.Instance!.CloseAllDialogs(immediately: true);
    }

    [Fact]
    public void ARedPacketIsNotOfferedAfterThePlayerLeavesItsFamily()
    {
        Join();
        StandIns.Game.Families.Talk.HandOutPacket();
        WaitFor(static () => FamilyRedPack.Kind != FamilyRedPack.None);
        // Join leaves the first family before it enters the next, while the packet of the first is
        // still on offer.
        Join();
        // Makes sure that neither today's packet nor one of the player's own is waiting.
        Prefs.SetInt("FamilyPacketOn", Clock.Today);
        Prefs.SetInt("FamilyOwnPackets", 0);
        // Opening the chat makes the server say what is on offer. As the settings above rule out
        // other packets, one that is still shown could only be left from before.
        FmRequest.Send(NetProtocols.C_UI_ALLY_CHAT_OPEN);
        WaitFor(static () => FamilyRedPack.Kind == FamilyRedPack.None);
    }

    [Fact]
    public void AnEntranceShowCostsNothingWithoutAConnection()
    {
        Join();
        HUD.SetCurrency("key", 100);
        WQUIManager.Instance!.CloseAllDialogs(immediately: true);
        WQUIManager.Instance.OpenCustomDialog<FamilyMainPanel>()!.OnFamilyChat();
        game.Play.Run(1f);
        FamilyChatScript.instance!.OnBigFace();
        game.Play.Run(1f);
        // The connection ends after the list of shows is open, so the tap and the yes that follow
        // still work and only the request itself fails. The 100 gems must remain.
        SocketManager.Instance!.Disconnect();
        game.Play.Tap($"SelectBigFace(Clone)/face(Clone)#{SelectBigFace.ENTER_SHOW_START_INDEX}");
        game.Play.Tap("GenericDialog(Clone)/First");
        game.Play.Run(1f);
        Assert.Equal(100, InventoryHelper.CountOf("key"));
        WQUIManager.Instance.CloseAllDialogs(immediately: true);
    }

    [Fact]
    public void AMembersEntranceAndMarasRedPacketAreSeenInTheHall()
    {
        Join();
        WQUIManager.Instance!.CloseAllDialogs(immediately: true);
        WQUIManager.Instance.OpenCustomDialog<FamilyMainPanel>()!.OnFamilyChat();
        game.Play.Run(1f);
        var talk = StandIns.Game.Families.Talk;
        talk.ComeIn(Valley.Find(Family.mFamilyInfo.leaderId)!);
        WaitFor(() => game.Play.Find("FamilyHall(Clone)/Chat/Entrance/Banner") is not null);
        Assert.Contains(Family.mFamilyInfo.leaderName, game.Play.Text("FamilyHall(Clone)/Chat/Entrance/Banner/Name"));
        talk.HandOutPacket(isMaras: true);
        // Until the packet is there, Find returns null. The comparison is then false instead of an
        // exception, and the wait goes on.
        WaitFor(() => game.Play.Find("FamilyHall(Clone)/Chat/Packet")?.GetInChildren<Label>()?.Text == GameText.Of("packet_mara"));
        game.Play.Tap("FamilyHall(Clone)/Chat/Packet/Grab");
        WaitFor(static () => SceneObject.FindFirst<RedPacketList>() is not null);
        WQUIManager.Instance.CloseAllDialogs(immediately: true);
    }

    [Fact]
    public void TheCardsInTheHallAddUpToWhatTheFamilySaves()
    {
        Join();
        WQUIManager.Instance!.CloseAllDialogs(immediately: true);
        var cards = WQUIManager.Instance.OpenCustomDialog<FamilyMainPanel>()!.Owner.GetAllInChildren<FamilySkill>();
        // Adds up the cards that are open at each level and compares the sum with the configured
        // skill. If two cards of a kind gave 5 at level 1 and 5 at level 3, the skill would have
        // to be 5 at level 2 and 10 at level 3.
        for (var level = 1; level <= FamilyConfManager.GetMaxFamilyLevel; level++)
            foreach (var skill in FamilyConfManager.SkillsAt(level))
            {
                var open = cards.Where(card => card.level <= level && (int)card.feature == skill.catogory);
                Assert.Equal(skill.amount, open.Sum(static card => card.Accer_or_Add_value));
            }
    }

    [Fact]
    public void AChosenCrestAppearsInTheFamilyHallAtOnce()
    {
        Join();
        var name = Family.mFamilyInfo.name;
        var (shield, emblem) = FamilyCrest.Of(name);
        WQUIManager.Instance!.CloseAllDialogs(immediately: true);
        WQUIManager.Instance.OpenCustomDialog<FamilyMainPanel>();
        game.Play.Run(1f);
        game.Play.Tap("FamilyHall(Clone)/Crest");
        game.Play.Run(1f);
        // Takes the next shield of six and the next emblem of ten, which surely differ from those
        // in use. After the last shield, 5, comes 0, whose card is "#1" and whose sprite is
        // "crest-shield-1".
        var (otherShield, otherEmblem) = ((shield + 1) % 6, (emblem + 1) % 10);
        game.Play.Tap($"FamilyCrest(Clone)/Shields/Cards/Card(Clone)#{otherShield + 1}");
        game.Play.Tap($"FamilyCrest(Clone)/Emblems/Cards/Card(Clone)#{otherEmblem + 1}");
        game.Play.Tap("FamilyCrest(Clone)/Keep");
        game.Play.Run(1f);
        Assert.Equal($"crest-shield-{otherShield + 1}", game.Play.Find("FamilyHall(Clone)/Crest/Shield")!.Get<Sprite>()!.SpriteName);
        // The choice is also kept under the family's name, and not only drawn in the open hall.
        Assert.Equal((otherShield, otherEmblem), FamilyCrest.Of(name));
    }

    [Fact]
    public void FoundingAFamilyIsChargedOnlyAfterTheServerAccepts()
    {
        Leave();
        HUD.SetCurrency("level", 6);
        HUD.SetCurrency("key", 700);
        // The server refuses this name. After four seconds all 700 gems are still there, so
        // nothing was taken in advance.
        FamilyCreatePanel.TrySendCreation("Old Oaks");
        game.Play.Run(4f);
        Assert.Equal((700, false), (InventoryHelper.CountOf("key"), Family.HasFamily));

        FamilyCreatePanel.TrySendCreation("Clovers");
        WaitFor(static () => Family.HasFamily);
        // The accepted name costs 300 of the 700 gems, and the founder is the leader.
        Assert.Equal((400, "Clovers", FamilyJob.LEADER), (InventoryHelper.CountOf("key"), Family.mFamilyInfo.name, Family.mSelf.job));

        // Neighbours join while the player is away, and jobs change one step at a time.
        Clock.Source.Advance(2 * 86400);
        // The book takes in the neighbours of both days when the game runs on, not when the clock
        // is moved, hence the wait.
        WaitFor(static () => FamilyBook.Instance!.Own!.Members.Length > 0);
        var newcomer = FamilyBook.Instance!.Own!.Members[0];
        Assert.False(FamilyBook.Instance.ChangeJob(newcomer, (int)FamilyJob.NORMAL));
        Assert.True(FamilyBook.Instance.ChangeJob(newcomer, -1));
        Assert.Empty(FamilyBook.Instance.Own!.Members);
    }

    [Fact]
    public void FoundingAFamilyIsChargedOnceLaterIfTheServersAnswerWasLost()
    {
        FoundWithoutAnswer("Larks");
        // The first answer tells the game of its family and takes 300 gems. In the second round
        // the wait ends at once, and the two seconds let the same news arrive again, which must
        // not cost another 300.
        for (var i = 0; i < 2; i++)
        {
            FamilyHelper.Send(NetProtocols.C_UI_ALLY_INFORMATION_VIEW);
            WaitFor(static () => Family.HasFamily);
            game.Play.Run(2f);
        }
        Assert.Equal(400, InventoryHelper.CountOf("key"));
        Leave();
    }

    [Fact]
    public void FoundingAnotherFamilyAfterALostAnswerLeadsIntoTheFirstOneForItsPrice()
    {
        FoundWithoutAnswer("Linnets");
        WQUIManager.Instance!.CloseAllDialogs(immediately: true);
        var found = WQUIManager.Instance.OpenCustomDialog<FamilyCreatePanel>()!;
        game.Play.Run(1f);
        // The game does not know yet that Linnets exists, so it lets the player pay for a second
        // name. The server holds to the first family, and 700 less 300 leaves 400.
        found.nameInput.Text = "Finches";
        found.OnSend();
        game.Play.Tap("BuyoutNotice(Clone)/Buy");
        game.Play.WaitFor("FamilyHall(Clone)");
        Assert.Equal((400, "Linnets"), (InventoryHelper.CountOf("key"), Family.mFamilyInfo.name));
        WQUIManager.Instance.CloseAllDialogs(immediately: true);
        Leave();
    }

    [Fact]
    public void AHandInIsChargedOnceLaterIfTheServersAnswerWasLost()
    {
        Join();
        HUD.SetCurrency("key", 100);
        // Keeps the task as it is now. Answers bring new objects, so this one still holds the
        // earlier number to compare with.
        var task = Family.mFamilyTask[0];
        StandIns.Game.Server.Answers = AnswerKind.Never;
        FamilyHandIn.Send(task, "key", 7, null);
        // Waits until the book has counted the 7 gems, to be sure that only the answer was lost
        // and not the request.
        WaitFor(() => FamilyBook.Instance!.Tasks[0].Left < task.numPersubmit);
        game.Play.Run(12f);
        // Without an answer the game must not charge, even after 12 seconds.
        Assert.Equal(100, InventoryHelper.CountOf("key"));
        StandIns.Game.Server.Answers = AnswerKind.Right;
        // The first report shows that the hand-in counted, and 100 less 7 leaves 93. The second
        // shows the same again and must not take another 7.
        for (var i = 0; i < 2; i++)
        {
            FamilyHelper.Send(NetProtocols.C_UI_ALLY_INFORMATION_VIEW);
            WaitFor(() => Family.mFamilyTask[0].numPersubmit < task.numPersubmit);
            game.Play.Run(2f);
            Assert.Equal(93, InventoryHelper.CountOf("key"));
        }
    }

    /// <summary>The server tells of the tasks after each sale, too.</summary>
    [Fact]
    public void AHandInIsPaidForIfTheServerTellsOfTheTasksJustBeforeItCounts()
    {
        Join();
        HUD.SetCurrency("key", 100);
        var task = Family.mFamilyTask[0];
        // Makes the server report the tasks just ahead of the hand-in. That report does not
        // contain the 7 gems yet, and must not make the game forget that they are still to be paid
        // for.
        SuperMarket.SendMarketPriseToServer();
        FamilyHandIn.Send(task, "key", 7, null);
        WaitFor(() => Family.mFamilyTask[0].numPersubmit < task.numPersubmit);
        game.Play.Run(2f);
        Assert.Equal(93, InventoryHelper.CountOf("key"));
    }

    [Fact]
    public void AGameWithAnAnimalCountsForTheFamilyAlthoughTheConnectionWasLost()
    {
        Join();
        var task = FamilyBook.Instance!.Tasks[^1];
        SocketManager.Instance!.Disconnect();
        // The help is given while there is no connection. Waiting for the count in the book, and
        // not in the game, proves that it reached the server later.
        Family.Help(task.id);
        WaitFor(() => task.given == 1);
    }

    /// <summary>A player who closes the game during the meal can't feed the animal again for hours.</summary>
    [Fact]
    public void FeedingASmallAnimalCountsForTheFamilyBeforeTheMealIsOver()
    {
        var feeding = JoinUntilTaskIs(FamilyTask.Feed);
        ZaziZazuManager.OpenZaziZazuDialog();
        game.Play.Run(2f);
        ZaziZazu.Instance!.GetZaziZazuAnimalsByObj(ZaziZazuManager.Instance!.zaziZazuAnimals[1])!.Feed();
        game.Play.Run(1f);
        // The progress is still on the screen, so the meal goes on while the book already has its
        // piece.
        Assert.Equal((1, true), (feeding.given, SceneObject.FindFirst<ZaziZazuProgress>() is not null));
        WQUIManager.Instance!.CloseAllDialogs(immediately: true);
    }

    /// <summary>The coins are the player's even if the game is closed before the raider has reached the tree.</summary>
    [Fact]
    public void ARaidCountsForTheFamilyBeforeTheRaiderIsAtTheTree()
    {
        var raids = JoinUntilTaskIs(FamilyTask.Raid);
        game.Play.VisitFarm(FriendInfo.GetNPCInfo());
        MoneyTreeScript.instance!.TrySteal();
        game.Play.Run(1f);
        Assert.Equal(1, raids.given);
        // Gives the raider time to arrive, which must not count the same raid a second time.
        game.Play.Run(10f);
        game.Play.ComeHome();
        Assert.Equal(1, raids.given);
    }

    [Fact]
    public void AnInvitationReachesAFriendAlthoughTheConnectionWasLost()
    {
        const ulong Suki = 1002;
        Leave();
        FamilyBook.Instance!.Found("Wrens");
        SocketManager.Instance!.Disconnect();
        // Uses the window's own way of inviting, which has to outlast the lost connection. The
        // book lists Suki only after the server has received the invitation.
        WQUIManager.Instance!.OpenCustomDialog<FamilyInvite>()!.Invite(new FriendInfo($"{Suki}", "Suki", 1, 1, canSteal: false));
        WaitFor(static () => FamilyBook.Instance!.Own!.Members.Contains(Suki));
        WQUIManager.Instance.CloseAllDialogs(immediately: true);
    }

    [Fact]
    public void OnlyFriendsOutsideTheFamilyAreInvitedAndOnlyWhileThereIsRoom()
    {
        const ulong Suki = 1002, Tobi = 1001;
        Leave();
        HUD.SetCurrency("level", 6);
        FamilyBook.Instance!.Found("Wrens");
        FamilyBook.Instance.Invite(Suki);
        StandIns.Game.Families.Tell();
        // The rows are made from the friends and the family together, so both have to be known
        // before the window opens.
        WaitFor(static () => Family.HasFamily && Haoyou.friendInfoDic.ContainsKey($"{Tobi}"));
        // Suki's card asks this, too.
        WaitFor(static () => Family.mFamilyMember.Exists(static member => member.id == Suki));
        WQUIManager.Instance!.OpenCustomDialog<FamilyInvite>();
        WaitFor(static () => Rows().Any(static row => row.friendName.Text == "Tobi") && !Rows().Any(static row => row.friendName.Text == "Suki"));

        // Fills the family with people other than Tobi, whose row must stay in the list to be
        // tapped while no place is left.
        foreach (var guest in Valley.People.Where(static one => one.Id != Tobi).TakeWhile(static _ => FamilyBook.Instance.HasRoom).ToList())
            FamilyBook.Instance.Invite(guest.Id);
        StandIns.Game.Families.Tell();
        WaitFor(static () => !Family.mFamilyInfo.HasRoom);
        Assert.Equal(GameText.Of("family_full"), NoticeAfter(Rows().First(static row => row.friendName.Text == "Tobi").OnInvite));

        // Who sends a member away wants somebody else to come, and may ask them from their card.
        FamilyBook.Instance.ChangeJob(Suki, -1);
        FamilyHelper.Send(NetProtocols.C_UI_ALLY_ROLE_LIST_VIEW);
        WaitFor(static () => !Family.mFamilyMember.Exists(static member => member.id == Suki));
        Assert.Equal(GameText.Of("invite_sent"), NoticeAfter(static () => FamilyInvite.Ask(Haoyou.friendInfoDic[$"{Tobi}"])));
        WQUIManager.Instance.CloseAllDialogs(immediately: true);

        // Only rows on the screen count, as hidden ones may remain in the scene under an old name.
        static IEnumerable<FamilyInviteItem> Rows() => SceneObject.FindAll<FamilyInviteItem>().Where(static row => row.Owner.ActiveInHierarchy);
    }

    [Fact]
    public void WhoseFriendsAllBelongToTheFamilyReadsSoInsteadOfAnEmptyList()
    {
        var window = WQUIManager.Instance!.OpenCustomDialog<FamilyInvite>()!;
        game.Play.Run(1f);
        Assert.False(window.nobody.Active);
        // Plays the server's answer by hand: a list of members with the id of each friend, so that
        // nobody is left to invite.
        Family.openFamilMemberCallback!([.. Haoyou.friendInfoDic.Values.Select(static friend => new FamilyMember { id = friend.Uid })]);
        Assert.True(window.nobody.Active);
        WQUIManager.Instance.CloseAllDialogs(immediately: true);
    }

    [Fact]
    public void LeadersReadThatTheyCanLeaveOnceADeputyLeadsTheOthers()
    {
        Leave();
        HUD.SetCurrency("level", 6);
        FamilyBook.Instance!.Found("Wrens");
        StandIns.Game.Families.Tell();
        WaitFor(static () => Family.HasFamily);
        WQUIManager.Instance!.OpenCustomDialog<FamilyMainPanel>();
        game.Play.Tap("FamilyHall(Clone)/Tabs/Members");
        var page = game.Play.Find("FamilyHall(Clone)")!.GetInChildren<FamilyMemberContent>()!;
        // A leader with a deputy sees only the advice to hand over the family, and can neither
        // leave nor dissolve it.
        WaitFor(() => page.handOver.Active && !page.leave.Active && !page.dissolve.Active);

        FamilyBook.Instance.ChangeJob(Family.mFamilyMember.Find(static member => member.job == FamilyJob.SECOND)!.id, (int)FamilyJob.LEADER);
        StandIns.Game.Families.Tell();
        // The page is open already and is not switched on again by itself, so the test calls
        // OnEnable to make it ask for the new jobs.
        page.OnEnable();
        WaitFor(() => page.leave.Active && !page.handOver.Active);
        WQUIManager.Instance.CloseAllDialogs(immediately: true);
    }

    [Fact]
    public void WhoGivesARedPacketWhileAnotherGoesRoundReadsThatItComesLater()
    {
        Join();
        // Somebody else's packet has to be on offer first. The gems are added so that the notice
        // cannot be about a lack of them.
        StandIns.Game.Families.Talk.HandOutPacket();
        WaitFor(static () => FamilyRedPack.Kind != FamilyRedPack.None);
        InventoryHelper.AddItem("currency", "key", FamilyRedPack.Price, "");
        Assert.Equal(GameText.Of("red_packet_waits"), NoticeAfter(FamilyRedPack.Send));
    }

    [Fact]
    public void AHamperBoughtInTheHallCountsForTheFamilyAlthoughTheConnectionWasLost()
    {
        Join();
        WQUIManager.Instance!.CloseAllDialogs(immediately: true);
        WQUIManager.Instance.OpenCustomDialog<FamilyMainPanel>();
        game.Play.Tap("FamilyHall(Clone)/Tabs/Gifts");
        game.Play.Run(1f);
        IAPManager_New.OpenGiftDialog(3, 0)!.Get<GiftPackageDialog_Small>()!.OnBuy();
        // The connection ends between the choice and the payment. The book's share grows only when
        // the purchase has reached the server.
        SocketManager.Instance!.Disconnect();
        game.Play.Tap("Payment(Clone)/Pay");
        WaitFor(static () => FamilyBook.Instance!.Share > 0);
        WQUIManager.Instance.CloseAllDialogs(immediately: true);
    }

    /// <summary>The family agrees while the computer sleeps, which ends the connection.</summary>
    [Fact]
    public void APlayerHearsThatAFamilyHasSaidYesOnceConnectedAgain()
    {
        Leave();
        // Picks a family above the level up to which families take players in at once, so that the
        // answer comes later, here during the day without a connection.
        FamilyBook.Instance!.Ask(Valley.Families.First(static one => one.Level > Valley.Rules.Families.OpenUpToLevel));
        SocketManager.Instance!.Disconnect();
        Clock.Source.Advance(WQTime.DAY);
        game.Play.Run(3f);
        SocketManager.Instance.Connect();
        // The book has no family until the other side agrees, so the check for null comes first.
        // After that, any notice that contains the family's name will do.
        WaitFor(static () => SceneObject.FindAll<WQToaster>().Any(static notice =>
            FamilyBook.Instance!.Own is { } own && notice.Owner.GetInChildren<Label>()!.Text.Contains(own.Name, StringComparison.Ordinal)));
    }

    /// <summary>Somebody may close the game right after the piece that has brought the job.</summary>
    [Fact]
    public void ABetterJobBringsItsDailyGiftAtOnce()
    {
        Join();
        // 300 is enough for the next job. The gift has to follow at once, without a new day or a
        // report from the server.
        FamilyBook.Instance!.Thank(300);
        Assert.Equal((int)FamilyJob.JINGYING, FamilyGifts.Of(FamilyGiftType.WelfareGift)!.job);
    }

    [Fact]
    public void GiftsComeOnceADayAndChestsOnceAWeek()
    {
        Join();
        Assert.NotNull(FamilyGifts.Take(FamilyGiftType.SigninGift));
        Assert.Null(FamilyGifts.Take(FamilyGiftType.SigninGift));
        Family.mLocalPropersity = 120;
        // A share of 120 is enough for the first two chests but not for the third.
        Assert.Equal([true, true, false], Enumerable.Range(1, 3).Select(static tier => FamilyGifts.TakeWeek(tier) is not null));
        Assert.Null(FamilyGifts.TakeWeek(1));
        Clock.Source.Advance(7 * 86400);
        Assert.True(FamilyGifts.CanTake(FamilyGiftType.SigninGift) && FamilyGifts.CanTakeWeek(1));
        // If the clock is set back over a Monday, neither can be taken again.
        Assert.NotNull(FamilyGifts.Take(FamilyGiftType.SigninGift));
        Assert.NotNull(FamilyGifts.TakeWeek(1));
        // Going back a week returns to a day and a week whose gifts were taken before. They must
        // stay closed, or moving the clock to and fro would give endless gifts.
        Clock.Source.Advance(-7 * 86400);
        Assert.False(FamilyGifts.CanTake(FamilyGiftType.SigninGift) || FamilyGifts.CanTakeWeek(1));
        Clock.Source.Advance(7 * 86400);
        // Midnight on a Monday still belongs to the old week, and one second later the new one
        // begins.
        Assert.Equal((1, 2), (FamilyGifts.WeekOf(new DateTime(2017, 1, 9)), FamilyGifts.WeekOf(new DateTime(2017, 1, 9, 0, 0, 1))));
    }

    [Fact]
    public void UnopenedFamilyBoxesStayAvailableAndOneIsFreeEachDay()
    {
        WQUIManager.Instance!.CloseAllDialogs(immediately: true);
        game.Play.Run(1f);
        // The first round closes the window without opening a box, and the second still finds one
        // ready. Only the tap in the second round uses it up.
        for (var i = 0; i < 2; i++)
        {
            Assert.True(IsReadyAfterWork());
            WQUIManager.Instance.OpenCustomDialog<FamilyTaskBonusRewardsDialog>();
            game.Play.Run(1f);
            if (i == 1)
                game.Play.Tap("FamilyBoxes(Clone)/Boxes/Box(Clone)");
            WQUIManager.Instance.CloseAllDialogs(immediately: true);
            game.Play.Run(1f);
        }
        Assert.False(IsReadyAfterWork());

        // The next day the book collects the free box. The others still wait.
        Clock.Source.Advance(86400);
        Assert.True(IsReadyAfterWork());
        FamilyTaskBonusRewardsDialog.OpenFirst(game.Play.Find("Market_HUD(Clone)") ?? HUD.Instance!.Owner);
        Assert.False(IsReadyAfterWork());
        FamilyTaskContent.OpenBox();
        game.Play.Run(1f);
        // The day's free box is gone, so the window already asks for the price of the next one.
        Assert.Equal("2", game.Play.Text("FamilyBoxes(Clone)/Next/Price/Amount"));
        WQUIManager.Instance.CloseAllDialogs(immediately: true);
        game.Play.Run(1f);

        // Sets the task each time, as the server may have sent others.
        static bool IsReadyAfterWork()
        {
            // Replaces the tasks by a single one at 10 of 10, because the boxes wait until all
            // tasks are done.
            Family.mFamilyTask.Clear();
            Family.mFamilyTask.Add(new FamilyTask(FamilyTask.Feed, 10, 10, 0, ""));
            return FamilyTaskContent.IsBoxReady;
        }
    }

    [Fact]
    public void BoxesThatAreStillBeingOpenedAtMidnightLeaveThoseOfTheNewDay()
    {
        // Other tests may have opened today's.
        Clock.Source.Advance(86400);
        WQUIManager.Instance!.CloseAllDialogs(immediately: true);
        WQUIManager.Instance.OpenCustomDialog<FamilyTaskBonusRewardsDialog>();
        game.Play.Run(1f);
        // Midnight passes while the window is open. The box tapped next belongs to the day on
        // which the window was opened, so the one of the new day is still ready afterwards.
        Clock.Source.Advance(86400);
        game.Play.Tap("FamilyBoxes(Clone)/Boxes/Box(Clone)");
        Assert.Equal("2", game.Play.Text("FamilyBoxes(Clone)/Next/Price/Amount"));
        Family.mFamilyTask.Clear();
        Family.mFamilyTask.Add(new FamilyTask(FamilyTask.Feed, 10, 10, 0, ""));
        Assert.True(FamilyTaskContent.IsBoxReady);
        WQUIManager.Instance.CloseAllDialogs(immediately: true);
    }

    [Fact]
    public void OpeningABoxInJanuaryDoesNotBlockOneInNovember()
    {
        var today = Clock.LocalNow;
        Family.mFamilyTask.Clear();
        Family.mFamilyTask.Add(new FamilyTask(FamilyTask.Feed, 10, 10, 0, ""));
        // Month 1 with day 11 and month 11 with day 1 both read 111 when they are run together. A
        // day noted in that way would make the box look opened in November.
        GoTo(new DateTime(2027, 1, 11));
        FamilyTaskContent.CountOpened(FamilyTaskContent.Today);
        Assert.False(FamilyTaskContent.IsBoxReady);
        GoTo(new DateTime(2027, 11, 1));
        Assert.True(FamilyTaskContent.IsBoxReady);
        // Returns to the day on which the test began, as the other tests use the same clock.
        GoTo(today);

        // Moves the clock by the difference in seconds, which is negative on the way back.
        static void GoTo(DateTime time) => Clock.Source.Advance((time - Clock.LocalNow).TotalSeconds);
    }

    [Fact]
    public void AFamilyRejectsApplicantsBelowItsRequiredLevel()
    {
        Leave();
        HUD.SetCurrency("level", 6);
        var list = WQUIManager.Instance!.OpenCustomDialog<FamilyListPanel>()!;
        // The list has to be loaded first, since the family is looked up in it by its id.
        WaitFor(static () => Family.mFamilyItem.Count > 0);
        list.Apply(Family.mFamilyItem.Find(static family => family.id == Old)!);
        game.Play.Run(4f);
        // The player must neither belong to a family nor be noted as waiting for an answer from
        // this one.
        Assert.Equal((false, false), (Family.HasApplied(Old), FamilyBook.Instance!.Own is not null));
        WQUIManager.Instance.CloseAllDialogs(immediately: true);
    }

    /// <summary>
    /// Returns the text of the notice that an action causes, or null if there is none. Older
    /// notices are dismissed and given a second to vanish, since their text could otherwise be
    /// returned in its place.
    /// </summary>
    private string? NoticeAfter(Action act)
    {
        WQToaster.DismissAllToasters();
        game.Play.Run(1f);
        act();
        game.Play.Run(0.5f);
        return WQToaster.ActiveToaster?.Get<InfoToaster>()?.Description;
    }

    /// <summary>
    /// Enters Young as a new member of level 6, whatever the test before has left. The information
    /// is requested only when the application is answered, as it would otherwise not know the
    /// family yet. Each letter of "ihisb" gives the type of one value after it, so both must be
    /// changed together. The server has to be answering, or the wait fails.
    /// </summary>
    private void Join()
    {
        Leave();
        HUD.SetCurrency("level", 6);
        WQLevelManager.Instance!.Normalize();
        FamilyHelper.Send(
            NetProtocols.C_UI_ALLY_APPLY, static _ => FamilyHelper.Send(NetProtocols.C_UI_ALLY_INFORMATION_VIEW), null,
            "ihisb", Young, 6, 1, "Me", 0);
        WaitFor(static () => Family.HasFamily && Family.mFamilyTask.Count > 0);
    }

    /// <summary>Joins a family, and waits for a day on which it has this task.</summary>
    private FamilyDayTask JoinUntilTaskIs(int id)
    {
        Join();
        // Moves on day by day until the book draws the task, so the clock stays ahead afterwards.
        // The task returned is the book's own, whose count shows what has reached the server.
        while (!FamilyBook.Instance!.Tasks.Any(task => task.id == id))
        {
            Clock.Source.Advance(86400);
            StandIns.Game.Families.Tell();
            game.Play.Run(1f);
        }
        WQUIManager.Instance!.CloseAllDialogs(immediately: true);
        return FamilyBook.Instance.Tasks.First(task => task.id == id);
    }

    /// <summary>
    /// Leaves through the server and waits for its answer. ClearInfo comes only after that, so that
    /// Join cannot mistake the old family for the new one. The book decides whether there is
    /// anything to leave, since the game may not know.
    /// </summary>
    private void Leave()
    {
        if (FamilyBook.Instance!.Own is null)
            return;
        var isOut = false;
        FamilyHelper.Send(NetProtocols.C_UI_ALLY_SELF_EXIT, _ => isOut = true);
        WaitFor(() => isOut);
        Family.ClearInfo();
    }

    /// <summary>Founds a family for a player with 700 gems, who doesn't learn of it.</summary>
    private void FoundWithoutAnswer(string name)
    {
        Leave();
        HUD.SetCurrency("level", 6);
        HUD.SetCurrency("key", 700);
        // Asks for something harmless and waits for the connection while the server still answers.
        // The silence that follows then swallows only the answer about the family.
        FamilyHelper.Send(NetProtocols.C_UI_SEND_SYS_TIME);
        WaitFor(static () => SocketManager.IsOnline());
        game.Play.Run(1f);
        StandIns.Game.Server.Answers = AnswerKind.Never;
        FamilyCreatePanel.TrySendCreation(name);
        // Once the book has the family, the request has arrived. The 12 seconds after that show
        // that the game neither pays nor learns of it, and then the server may answer again.
        WaitFor(static () => FamilyBook.Instance!.Own is not null);
        game.Play.Run(12f);
        Assert.Equal((700, false), (InventoryHelper.CountOf("key"), Family.HasFamily));
        StandIns.Game.Server.Answers = AnswerKind.Right;
    }

    /// <summary>
    /// Hands in one lot for a coin and returns when the server has accepted it. It must not be used
    /// for a full task, as the refusal never sets the flag.
    /// </summary>
    private void Commit(FamilyTask task)
    {
        var isAccepted = false;
        FamilyHandIn.Send(task, "coin", 1, null, () => isAccepted = true);
        WaitFor(() => isAccepted);
    }

    /// <summary>
    /// Runs the game until the condition holds and fails after the limit. The condition is asked
    /// again and again, so it should change nothing.
    /// </summary>
    private void WaitFor(Func<bool> condition) => game.Play.WaitFor(condition, "The server does not answer", 100f);
}
