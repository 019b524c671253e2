/*
 * Plays the game at simulated computers, mostly "home" and "office", whose separate player folders
 * share one folder of copies, and checks which game goes on and when the player must choose.
 * SitDownAt ends the running game and starts another; Play earns gems, stores a copy and returns
 * the total. That total identifies a game: AssertIsOffered compares it with the dialog,
 * AssertGoesOnWith with the inventory. Faults come from static hooks such as StandIns.Storage.Line
 * and AtomicFile.Probe, which must be cleared before a step that needs a working line or disk.
 */
using QX.Vdk;
using Shopvane.LocalServices;

namespace Shopvane.SaveTests;

/// <summary>One player with two computers that share the copy of the game at the storage service.</summary>
[Trait("Process", "Saves")]
public sealed class SecondCopyTests : IDisposable
{
    /// <summary>
    /// The dialog that asks which game to go on with. Its Remote button takes the stored copy, its
    /// Local button the game on this computer.
    /// </summary>
    private const string Question = "SavedGames(Clone)";

    private readonly PlayerFolder folder = new();
    /// <summary>
    /// Null until a test first sits down, which is why Dispose and SitDownAt check for it.
    /// </summary>
    private GameDriver game = null!;
    /// <summary>
    /// SitDownAt adds 30 minutes before it uses this, so the first game begins at 8:30, the second
    /// at 9:00, and a later start never has an earlier time.
    /// </summary>
    private DateTime lastStart = new(2026, 5, 1, 8, 0, 0, DateTimeKind.Utc);

    private static SecondCopySync SecondCopy => (SecondCopySync)WQGameManager.Instance!.CloudSyncInstance!;

    private static int Gems => InventoryHelper.CountOf("key");

    public void Dispose()
    {
        // The hooks are static and would outlast the test. The game goes before the folder,
        // because ending it saves once more.
        FolderPicker.OpenWith = null;
        AtomicFile.Probe = null;
        game?.Dispose();
        folder.Dispose();
    }

    [Fact]
    public void AGameGoesOnAtTheOtherComputer()
    {
        SitDownAt("home");
        Prefs.SetString(GameRegister.PLAYERKEY_NAME, "Ann");
        Prefs.SetString("language", "xx");
        // An account that only this computer knows.
        Prefs.SetInt("HasOwnAccount", 1);
        // An entry that is saved with the game. The office clears it later, and home must then
        // find it empty although its own older save still has it: the copy replaces the local
        // state and isn't merged into it.
        HaoYouBangZhuDialog.stealNum["Corn_Crop_01|Corn_Crop_01"] = 1;
        var atHome = Play(1000);

        SitDownAt("office");
        AssertIsOffered(atHome);
        game.Tap("SavedGames(Clone)/Remote/Choose");
        Enter();
        // The player's name travels with the game, whereas the language and the account flag stay
        // at the computer where they were set.
        Assert.Equal((atHome, "Ann", "", 0), (Gems, GameRegister.getPlayerName(), Prefs.GetString("language"), Prefs.GetInt("HasOwnAccount")));
        HaoYouBangZhuDialog.stealNum.Clear();
        var atOffice = Play(200);

        // From now on, each computer takes over from the other by itself.
        SitDownAt("home");
        AssertGoesOnWith(atOffice);
        Assert.Empty(HaoYouBangZhuDialog.stealNum);
        atHome = Play(30);
        SitDownAt("office");
        AssertGoesOnWith(atHome);
    }

    /// <summary>The service still has an older save when the player comes back, as when a folder is synchronised late.</summary>
    [Fact]
    public void ALateCopyFromTheOtherComputerDoesNotMakeThePlayerChooseAGame()
    {
        SitDownAt("home");
        Play(1000);
        SitDownAt("office");
        game.Tap("SavedGames(Clone)/Remote/Choose");
        Play(200);
        // Ending the game can still store a copy, so the bytes are read only afterwards.
        game.Dispose();
        var copy = CopyOf("v2");
        var fromOffice = File.ReadAllBytes(copy);
        SitDownAt("home");
        var atHome = Play(30);
        game.Dispose();
        // Puts the office's save back over the newer one from home. Home has already gone on from
        // that save, so it must not take it for a different game.
        File.WriteAllBytes(copy, fromOffice);
        SitDownAt("home");
        AssertGoesOnWith(atHome);
    }

    [Fact]
    public void StartingOverAtOneComputerLetsThePlayerChooseAtTheOther()
    {
        SitDownAt("home");
        Play(1000);
        SitDownAt("office");
        game.Tap("SavedGames(Clone)/Remote/Choose");
        var atOffice = Play(200);
        SitDownAt("home");
        Enter();
        // After this and the restart, home has a game that doesn't continue the one at the office.
        // Neither may silently replace the other, so the office has to ask.
        WQGameManager.DeleteUserBlob();
        game.SaveAndRestart();
        var anew = Play(5);
        SitDownAt("office");
        AssertIsOffered(anew);
        game.Tap("SavedGames(Clone)/Local/Choose");
        AssertGoesOnWith(atOffice);
    }

    [Fact]
    public void AnAllianceGoesOnAtTheOtherComputer()
    {
        FoundAlliance();
        SitDownAt("office");
        game.Tap("SavedGames(Clone)/Remote/Choose");
        WaitForAlliance();
        game.WaitFor(static () => AllianceChatManager.Conversation is not null, "The alliance has no chat");
        AllianceManager.CurrentAlliance!.Leave(static _ => { });
        // Stores a copy made after leaving. The save at home still has the alliance, which must be
        // gone once home takes over this copy.
        Play(1);

        SitDownAt("home");
        Enter();
        Assert.Null(AllianceManager.CurrentAlliance);
    }

    /// <summary>Whoever chooses a folder in which another computer has begun a game goes on under that computer's id.</summary>
    [Fact]
    public void AnAllianceStaysWhenThePlayerChoosesAnotherFolderForCopies()
    {
        FoundAlliance();
        Directory.CreateDirectory(Path.Combine(folder.Outer, "elsewhere"));
        // The start adopts the id in the folder's account file, and the alliance has to follow the
        // player to that id.
        File.WriteAllText(Path.Combine(folder.Outer, "elsewhere", "account"), "77777777");
        SitDownAt("home", copies: "elsewhere");
        WaitForAlliance();
        Assert.Equal(77777777, WQGameManager.PlayerID);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void WhatWasEarnedJustBeforeClosingIsThereOnTheOtherComputer(bool isOnVisit)
    {
        SitDownAt("home");
        var atHome = Play(1000) + 500;
        if (isOnVisit)
        {
            // The game then ends at somebody else's farm, yet the gems must get into the player's
            // own save.
            game.GoToTheFarm();
            game.VisitFarm(FriendInfo.GetNPCInfo());
        }
        // Earned after the copy that Play stored, and not saved explicitly: ending the game has to
        // save and send these 500 gems.
        InventoryHelper.AddItem("currency", "key", 500, "Test");

        AssertIsOnBothComputers(atHome);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void WhatWasEarnedBeforeTheGameWasMinimisedIsThereOnTheOtherComputer(bool isOfflineAndClosedLater)
    {
        SitDownAt("home");
        var atHome = Play(1000) + 500;
        InventoryHelper.AddItem("currency", "key", 500, "Test");
        // With the line cut, minimising can't send anything. The copy only gets through when
        // SitDownAt closes the game, after the line has been restored below. In the other case the
        // pause alone must have sent it, because the game is dropped.
        if (isOfflineAndClosedLater)
            StandIns.Storage.Line = static _ => throw new IOException("The line is cut");
        App.Pause(true);
        Background.Finish();
        StandIns.Storage.Line = null;
        // While it stays minimised, it doesn't save once more.
        if (!isOfflineAndClosedLater)
            App.Drop();

        AssertIsOnBothComputers(atHome);
    }

    [Fact]
    public void AMinimisedGameIsSentOnceASlowDiskHasWrittenIt()
    {
        SitDownAt("home");
        var atHome = Play(1000) + 500;
        InventoryHelper.AddItem("currency", "key", 500, "Test");
        using var isAwake = new ManualResetEventSlim();
        // Holds up writing until isAwake is set, or for ten seconds at most, so that the game is
        // minimised before its save is on the disk.
        AtomicFile.Probe = () => isAwake.Wait(TimeSpan.FromSeconds(10));
        // On a clock that is moved by hand, the game waits for all work in the background.
        var time = Clock.Source;
        Clock.Source = new ClockSource();
        App.Pause(true);
        isAwake.Set();
        // The order matters: first the write ends, then App.Rest gives the minimised game a turn
        // in which to send the save, then Background.Finish lets the sending complete. Dropped any
        // earlier, the game could leave a copy without the 500 gems.
        DiskQueue.Finish();
        App.Rest();
        Background.Finish();
        Clock.Source = time;
        App.Drop();

        AssertIsOnBothComputers(atHome);
    }

    [Fact]
    public void WhatWasEarnedJustAfterAReturnIsThereOnTheOtherComputer()
    {
        SitDownAt("home");
        var atHome = Play(1000) + 500;
        App.Pause(true);
        App.Pause(false);
        InventoryHelper.AddItem("currency", "key", 500, "Test");
        // The pause has already dealt with the state before these gems. Closing must notice that
        // there is something newer to send, even a single frame after they were earned.
        game.Run(game.FrameSeconds);

        AssertIsOnBothComputers(atHome);
    }

    /// <summary>In both cases, the game ends before it has read whether the save before the last one has arrived.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void ClosingAGameThatIsMinimisedOrStoringACopyDoesNotMakeThePlayerChooseAGame(bool isMinimised)
    {
        SitDownAt("home");
        Play(1000);
        // One more gem makes the next save differ from the copy whose arrival Play has waited for.
        InventoryHelper.AddItem("currency", "key", 1, "Test");
        if (isMinimised)
            App.Pause(true);
        else
        {
            SecondCopyDialog.OnStore();
            game.Run(game.FrameSeconds);
        }
        // The upload completes here, but game.Run isn't called again before SitDownAt ends the
        // game, so the answer has arrived without being dealt with.
        Background.Finish();
        Clock.Source.Advance(60.0);
        SitDownAt("office");
        game.Tap("SavedGames(Clone)/Remote/Choose");
        var atOffice = Play(200);
        SitDownAt("home");
        AssertGoesOnWith(atOffice);
    }

    [Fact]
    public void AMinimisedGameGoesOnFromWhatWasPlayedElsewhereMeanwhile()
    {
        SitDownAt("home");
        Play(1000);
        App.Pause(true);
        Background.Finish();
        // The copy now continues the game here and has 7 gems more, so returning must load it
        // without a question.
        var gems = GoOnElsewhere();
        Clock.Source.Advance(3600.0);
        App.Pause(false);
        // Finished turns false when the game starts over with the other save. Without this wait,
        // Enter could still find the old start finished, and the gems would be compared too early.
        game.WaitFor(static () => !WQStartupManager.Finished, "The game from elsewhere does not begin");
        AssertGoesOnWith(gems);
    }

    [Fact]
    public void ADamagedGameComesBackFromItsCopy()
    {
        SitDownAt("home");
        var gems = Play(1000);
        game.Dispose();
        // Cuts the saves to their first 1000 bytes and leaves the IDTracker files whole. The range
        // throws if a save is shorter than that.
        foreach (var save in Directory.GetFiles(Path.Combine(folder.Outer, "home"), "MarketRecord*", SearchOption.AllDirectories))
            if (!save.EndsWith("IDTracker", StringComparison.Ordinal))
                File.WriteAllBytes(save, File.ReadAllBytes(save)[..1000]);

        SitDownAt("home");
        // The damage is reported in a dialog of its own, which has to be closed before the
        // question offers the copy.
        game.Tap("GenericDialog(Clone)/First");
        game.WaitFor(Question, 60f);
        game.Tap("SavedGames(Clone)/Remote/Choose");
        Enter();
        Assert.Equal(gems, Gems);
    }

    [Fact]
    public void AfterAPowerFailureThePlayerGoesOnWithoutAQuestion()
    {
        SitDownAt("home");
        var gems = Play(1000);
        // Neither saved nor sent. KillAndRestart skips the saving that a normal close brings, so
        // the count must fall back to that of the last save.
        InventoryHelper.AddItem("currency", "key", 500, "Test");
        game.KillAndRestart();
        Enter();
        Assert.Null(game.Find(Question));
        Assert.Equal(gems, Gems);
    }

    [Fact]
    public void ChoosingTheLocalGameReplacesTheStoredCopy()
    {
        SitDownAt("home");
        Play(1000);
        SitDownAt("office");
        game.WaitFor(Question, 60f);
        // Escape is no answer: the tap a second later only works if the question is still there.
        game.Strike(Key.Escape);
        game.Run(1f);
        game.Tap("SavedGames(Clone)/Local/Choose");
        Enter();
        // This stores the office's game over the copy from home. The game at home isn't part of
        // its past, so now home is asked.
        var atOffice = Play(10);

        SitDownAt("home");
        AssertIsOffered(atOffice);
    }

    [Fact]
    public void ALostUploadConfirmationDoesNotMakeThePlayerChooseAGame()
    {
        SitDownAt("home");
        Enter();
        // The hook gets false before the service has done its work and true afterwards. It throws
        // only for true, so the copy is stored but the game never hears of it.
        StandIns.Storage.Line = static isDone => Assert.False(isDone, "The line is cut");
        Play(500);
        Assert.True(SecondCopy.HasFailed);
        AssertReconnectsWithoutAQuestion();
    }

    [Fact]
    public void ALostConfirmationAfterARefusedSaveDoesNotMakeThePlayerChooseAGame()
    {
        SitDownAt("home");
        Play(500);
        InventoryHelper.AddItem("currency", "key", 1, "Test");
        WQGameManager.Instance!.SaveUserBlob(saveImmediate: true);
        game.Run(1f);
        // Only this save is refused, as the probe is cleared right after it. The upload that
        // follows then loses its confirmation too, and the game must still recognise the stored
        // copy as its own once it reconnects.
        AtomicFile.Probe = static () => throw new IOException("The disk is full");
        WQGameManager.Instance.SaveUserBlob(saveImmediate: true);
        AtomicFile.Probe = null;
        StandIns.Storage.Line = static isDone => Assert.False(isDone, "The line is cut");
        WQGameManager.CloudSyncNow();
        game.WaitFor(static () => SecondCopy.HasFailed, "Nothing is sent");
        AssertReconnectsWithoutAQuestion();
    }

    /// <summary>What the game sends when it ends is only confirmed at the next start. Without a connection, many later saves fail before that.</summary>
    [Fact]
    public void PlayingOfflineForHoursAfterwardsDoesNotMakeThePlayerChooseAGame()
    {
        SitDownAt("home");
        Play(500);
        InventoryHelper.AddItem("currency", "key", 1, "Test");
        // The copy sent at the last close is at the service, but with the line cut this start
        // can't find that out.
        SitDownAt("home", static _ => throw new IOException("The line is cut"));
        // Each round saves again while nothing can be sent. After 25 of them, the game must still
        // know the unconfirmed copy as one of its own.
        for (var left = 25; left > 0; left--)
            Play(1);
        AssertReconnectsWithoutAQuestion();
    }

    /// <summary>
    /// The flag says whether the game stores its own save over the odd copy. It does for text that
    /// can't be unpacked, a missing MetaData and a version that is no number. It leaves the copy
    /// alone if the required version is a number, even one beyond the range of an int, or if only
    /// COPPAFlag is set.
    /// </summary>
    [Theory]
    [InlineData("no version in it", true)]
    [InlineData("1\nno stream at all!", true)]
    [InlineData("""{"entities":{"static":[]}}""", true)]
    [InlineData("""{"MetaData":{"CloudSyncInfo":{"RequiredAppVersion":"soon"}}}""", true)]
    [InlineData("""{"MetaData":{"CloudSyncInfo":{"RequiredAppVersion":99999999999}}}""", false)]
    [InlineData("""{"MetaData":{"CloudSyncInfo":{"COPPAFlag":true}}}""", false)]
    public void AnInvalidCopyNeverBlocksTheGameAndIsReplacedIfUnreadable(string copy, bool isReplaced)
    {
        SitDownAt("home");
        var gems = Play(500);
        var file = CopyOf("v2");
        game.Dispose();
        // Samples that begin with a brace are packed like a real copy, so that only their content
        // is odd. The others are written as they stand and already fail to unpack.
        File.WriteAllText(file, copy[0] == '{' ? Pack(copy) : copy);
        var odd = File.ReadAllText(file);

        SitDownAt("home");
        // Some copies bring up a dialog before the start and others don't, so either ends the
        // wait. A dialog has to be closed for the start to go on.
        game.WaitFor(() => WQStartupManager.Finished || game.Find("GenericDialog(Clone)") != null, "The game has not started", 60f);
        if (!WQStartupManager.Finished)
            game.Tap("GenericDialog(Clone)/First");
        Enter();
        Assert.Equal(gems, Gems);
        // Gives the game something new to store. No sync is asked for, so the 110 seconds must be
        // enough for the game to store it by itself.
        InventoryHelper.AddItem("currency", "key", 1, "Test");
        game.Run(110f);
        Assert.Equal(isReplaced, File.ReadAllText(file) != odd);
    }

    [Theory]
    [InlineData("RequiredAppVersion")]
    [InlineData("RequiredDlcVersion")]
    public void WhoeverHasANewerGameElsewhereIsToldThatTheCopyRests(string need)
    {
        SitDownAt("home");
        Play(500);
        var file = CopyOf("v2");
        game.Dispose();
        // With four dollar signs, only four braces in a row enclose a value; the single ones and
        // the three at the end are JSON. The first case gives "RequiredAppVersion":99 within
        // CloudSyncInfo.
        File.WriteAllText(file, Pack($$$$"""{"MetaData":{"CloudSyncInfo":{"{{{{need}}}}":99}}}"""));
        SitDownAt("home");
        game.WaitFor("GenericDialog(Clone)", 60f);
        Assert.Contains("newer version", game.Text("GenericDialog(Clone)/Description"));
    }

    [Theory]
    [InlineData("")]
    [InlineData("""
        "Details":{"xp":100,"praise":1},
        """)]
    public void AMoreAdvancedGameIsNotReplacedWithoutAsking(string details)
    {
        SitDownAt("home");
        Enter();
        // The game here gets xp and praise, while the copy has less praise or no details at all.
        // Its AdminModificationCounter of 9 must lead to a question and not to a silent
        // replacement.
        InventoryHelper.AddItem("currency", "xp", 100, "Test");
        SuperMarketMgr.AddPrise(50, excuteCallback: true);
        var gems = Play(500);
        var file = CopyOf("v2");
        game.Dispose();
        // Of the five opening braces, the first is JSON and the other four begin the inserted
        // value. The second sample brings its own trailing comma, so both cases give valid JSON.
        var copy = $$$$"""{"MetaData":{{{{{details}}}}"CloudSyncInfo":{"AdminModificationCounter":9}}}""";
        File.WriteAllText(file, Pack(copy));
        SitDownAt("home");
        game.WaitFor(Question, 60f);
        game.Tap("SavedGames(Clone)/Local/Choose");
        Enter();
        Assert.Equal(gems, Gems);
    }

    [Fact]
    public void OfflinePlayersCanPlayAndChooseAGameOnceReconnectedAndTheOtherOneStays()
    {
        SitDownAt("home");
        var atHome = Play(1000);
        SitDownAt("office", static _ => throw new IOException("The line is cut"));
        var atOffice = Play(10);
        // An unseen prize in the office's game. The 0 checked below shows that nothing of it is
        // left in the game that replaces it.
        NotifyManager.Instance.Add(new FmMessage(0, 1, FmMessage.MSG_TYPE_RANK, $"{(int)RankType.MARKETSELL}|1"));
        Assert.Null(game.Find(Question));

        StandIns.Storage.Line = null;
        // The question now comes up in the middle of a running game, whose gems must stay as they
        // are until it is answered.
        game.WaitFor(Question, 60f);
        AssertIsOffered(atHome);
        Assert.Equal(atOffice, Gems);
        game.Tap("SavedGames(Clone)/Remote/Choose");
        game.WaitFor(static () => !WQStartupManager.Finished, "The chosen game does not begin");
        Enter();
        Assert.Equal((atHome, 0), (Gems, NotifyManager.Instance.UnseenPrizes));
        // The game that gave way is kept in a file of its own and not thrown away.
        Assert.Single(Directory.GetFiles(Paths.Data, "MarketRecord.replaced*"));
    }

    [Fact]
    public void AQuestionThatAVisitClosesComesAgainAtHome()
    {
        SitDownAt("home");
        var atHome = Play(1000);
        SitDownAt("office", static _ => throw new IOException("The line is cut"));
        Play(10);
        game.GoToTheFarm();
        StandIns.Storage.Line = null;
        game.WaitFor(Question, 60f);
        // The visit begins while the question is open and closes it. As nothing was chosen, it has
        // to return once the player is home.
        Haoyou.Visit(FriendInfo.GetNPCInfo());
        game.WaitFor("Visit_HUD(Clone)/Home", 60f);
        Assert.Null(game.Find(Question));
        game.Tap("Visit_HUD(Clone)/Home");
        game.WaitFor(Question, 120f);
        AssertIsOffered(atHome);
    }

    [Fact]
    public void ChoosingAnotherComputersCopyFolderOffersItsGame()
    {
        SitDownAt("home");
        var atHome = Play(1000);
        SitDownAt("office", copies: "elsewhere");
        Play(10);
        // Answers the choice of a folder at once with the folder that home uses, so no real dialog
        // is needed.
        FolderPicker.OpenWith = (_, chosen) => chosen(Path.Combine(folder.Outer, "copies"));
        WQUIManager.Instance!.OpenCustomDialog<SecondCopyDialog>();
        game.Tap("SecondCopy(Clone)/Move");
        game.WaitFor(Question, 60f);
        game.Tap("SavedGames(Clone)/Remote/Choose");
        game.Run(1f);
        Enter();
        Assert.Equal(atHome, Gems);
        // A restart shows that the chosen folder and game were kept: the question must not come a
        // second time.
        game.SaveAndRestart();
        Enter();
        Assert.Null(game.Find(Question));
        Assert.Equal(atHome, Gems);
    }

    [Fact]
    public void NobodyWaitsLongForAFolderThatDoesNotAnswer()
    {
        SitDownAt("home");
        Play(1);
        var elsewhere = Path.Combine(folder.Outer, "elsewhere");
        var isLate = false;
        using var back = new ManualResetEventSlim();
        // As soon as the new folder exists, writing blocks until back is set, which happens only
        // after MoveStorage has returned. If MoveStorage waited for the folder without giving up,
        // the 15 seconds would run out and isLate would become true.
        AtomicFile.Probe = () => isLate |= Directory.Exists(elsewhere) && !back.Wait(TimeSpan.FromSeconds(15));
        ServiceAddresses.Current.MoveStorage!(elsewhere);
        back.Set();
        AtomicFile.Probe = null;
        Assert.False(isLate);
    }

    [Fact]
    public void APowerFailureWhileSomebodySignsInDoesNotHideTheirGameFromElsewhere()
    {
        SitDownAt("home");
        Play(1000);
        SignIn("Bob");
        GoOnElsewhere("Bob");
        // This sign-in is cut off by the power failure before the question about Bob's other game
        // is answered. The next start has to ask it all the same.
        SignIn("Bob");
        game.KillAndRestart();
        game.WaitFor(Question, 60f);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void SomebodyElseWhoSignsInCanTakeTheirOwnGameAndSeesNothingPrivate(bool isOnlyTheirGameWritten)
    {
        const ulong Neighbour = 1002;
        SitDownAt("home");
        Play(1);
        SignIn("Bob");
        GoOnElsewhere("Bob");
        SignIn("Ann");
        ChatManager.Instance.AddChat(ChatMsg.FromPlayer(Neighbour, "Don't tell Bob"));
        GoOnElsewhere("Ann");

        // While the accounts don't answer, signing in can't succeed. The step is called directly
        // because SignIn would wait for a connection, and the later SignIn shows that a second try
        // works.
        using (new SilentAccounts())
        {
            JourneySteps.All["account"]("Bob");
            game.Run(5f);
            Assert.False(SocialManager.IsConnected);
        }
        SignIn("Bob");
        game.WaitFor(Question, 60f);
        // Closing the game is no answer: the question comes again.
        SitDownAt("home");
        TakeTheirGame(isOnlyTheirGameWritten);
        // Conversations go with the account: Bob doesn't see Ann's, and she finds hers again after
        // taking her own game below.
        Assert.DoesNotContain(Neighbour, ChatManager.Instance.ChatMsgDatas.Keys);

        GoOnElsewhere("Bob");
        SignIn("Ann");
        TakeTheirGame(isOnlyTheirGameWritten);
        Assert.Contains(Neighbour, ChatManager.Instance.ChatMsgDatas.Keys);
    }

    [Fact]
    public void WhoeverSignsInIsOfferedTheirOwnGameAndNotThatOfTheLastAccount()
    {
        SitDownAt("home");
        Play(1000);
        SignIn("Bob");
        GoOnElsewhere("Bob");
        SignIn("Ann");
        var gems = Play(500);
        GoOnElsewhere("Ann");

        var release = new TaskCompletionSource();
        // The answer is made when the request comes but held back until release is set, so what
        // the service says during Bob's session can arrive in Ann's.
        StandIns.Web.AddLater("storage/", async request =>
        {
            var answer = StandIns.Storage.Answer(request);
            await Background.Aside(release.Task);
            return answer;
        });
        SignIn("Bob");
        game.Run(1f);
        // Nothing is stored here, because Play would wait in vain for an answer while they are
        // held back.
        GoOnElsewhere("Bob", isStored: false);
        SignIn("Ann");
        release.SetResult();
        game.WaitFor(Question, 60f);
        AssertIsOffered(gems);
    }

    /// <summary>Earlier versions didn't note to whom conversations belong.</summary>
    [Fact]
    public void WhoeverIsSignedInDuringAnUpdateKeepsTheConversationsHere()
    {
        const ulong Neighbour = 1002;
        SitDownAt("home");
        Play(1);
        SignIn("Ann");
        ChatManager.Instance.AddChat(ChatMsg.FromPlayer(Neighbour, "See you tomorrow"));
        StandIns.Network.PlayElsewhere("Ann", StandIns.Storage);
        Play(1);
        // Without this key, the settings don't say whose conversations these are. The next start
        // has to give them to Ann, who is signed in, or taking her game would remove them.
        Prefs.DeleteKey("SecondCopyOwner");

        SitDownAt("home");
        TakeTheirGame();
        Assert.Contains(Neighbour, ChatManager.Instance.ChatMsgDatas.Keys);
    }

    /// <summary>Somebody has tried the game there before, and the files name a folder for copies that only another system can have.</summary>
    [Fact]
    public void AFolderBroughtToAnotherComputerKeepsItsPlayer()
    {
        SitDownAt("home");
        Play(1000);
        var (player, office) = (WQGameManager.PlayerID, Path.Combine(folder.Outer, "office"));
        var brought = Path.Combine(office, "brought");
        PlayerFolder.Copy(Paths.Data, brought);
        // Takes a path from the other kind of system, so that the folder named in services.json
        // can't be used here.
        var foreign = OperatingSystem.IsWindows() ? "/home/ann" : @"C:\Users\Ann";
        File.WriteAllText(Path.Combine(brought, "services.json"), Json.Write(new OrderedMap { ["storageFolder"] = foreign }));
        game.SaveAndRestart(playerFolder: Path.Combine(office, "tried"));
        Play(10);
        Assert.NotEqual(player, WQGameManager.PlayerID);

        game.SaveAndRestart(playerFolder: brought);
        Play(1);
        Assert.Equal(player, WQGameManager.PlayerID);
        // The foreign path is given up for a folder at this computer, while the player's id comes
        // along with the files.
        Assert.StartsWith(office, ServiceAddresses.Current.StorageFolder);

        // Whoever empties the folder is offered that game, and not the one that was tried.
        game.SaveAndRestart(playerFolder: Path.Combine(office, "emptied"));
        game.WaitFor(Question, 60f);
        Assert.Equal(player, WQGameManager.PlayerID);
    }

    [Fact]
    public void SomeFriendsGamesArePreloaded()
    {
        SitDownAt("home");
        Play(1);
        var copies = Path.Combine(folder.Outer, "copies");
        for (var friend = 1; friend < 8; friend++)
        {
            Directory.CreateDirectory(Path.Combine(copies, $"{friend}"));
            File.Copy(CopyOf("v2"), Path.Combine(copies, $"{friend}", "v2.blob"));
        }
        WQBlobLoadingManager.Instance!.BeginLoadingBlobs(["1", "../2", "3", "404", "5", "6", "7"]);
        var answers = new List<bool>();
        foreach (var friend in (string[])["1", "../2", "404"])
            WQBlobLoadingManager.Instance.LoadUser(friend, answers.Add);
        game.WaitFor(() => answers.Count == 3, "Some friends are still awaited");
        // Only friend 1 can be loaded: nothing is stored for 404, and "../2" is no friend's id.
        Assert.Single(answers, true);
        // Five of the seven listed ids have a copy: 1, 3, 5, 6 and 7. The wait ends with three
        // files, as only some are fetched ahead.
        game.WaitFor(() => Directory.GetFiles(Paths.Data, "FriendBlob*").Length == 3, "Not all games have come");
    }

    [Fact]
    public void ASupportMessageDeliversItsGiftOnce()
    {
        SitDownAt("home");
        var gems = Play(0);
        var message = CopyOf("oops");
        File.WriteAllText(message, "1\n" + """[{"android": true, "version": 4, "title": {"en_US": "Sorry!"}, "currency": "key", "amount": 15}]""");
        // The published list has long come, and had nothing for the player.
        LookForApologies();
        SitDownAt("home");
        Enter();
        Assert.Equal("Sorry!", game.Text("Oops(Clone)/Ribbon/Text"));
        game.Tap("Oops(Clone)/Take");
        game.WaitFor(() => Gems == gems + 15, "The gift does not arrive");
        // The message has to be gone before the next start, which would otherwise find it again.
        game.WaitFor(() => !File.Exists(message), "The message stays");
        SitDownAt("home");
        Enter();
        Assert.Null(game.Find("Oops(Clone)"));
    }

    /// <summary>Support may write to a player who is just reading an apology for everybody.</summary>
    [Fact]
    public void AnApologyForEverybodyLeavesThePlayersOwnMessage()
    {
        SitDownAt("home");
        Play(0);
        Publish(5);
        var message = CopyOf("oops");
        File.WriteAllText(message, "1\n" + Apology(6));
        game.Tap("Oops(Clone)/Take");
        // Leaves time for a wrong deletion. Taking the apology for everybody must not remove the
        // player's own message, which was written while that one was open.
        game.Run(3f);
        SitDownAt("home");
        Enter();
        Assert.Equal("Sorry 6", game.Text("Oops(Clone)/Ribbon/Text"));
        game.Tap("Oops(Clone)/Take");
        game.WaitFor(() => !File.Exists(message), "The message stays");

        // A message that couldn't be deleted doesn't hide later apologies.
        File.WriteAllText(message, "1\n" + Apology(6));
        SitDownAt("home");
        Enter();
        // Message 6 is in the folder again although it has been taken. It must neither be shown
        // once more nor keep the published 7 from coming up.
        Publish(7);
        Assert.Equal("Sorry 7", game.Text("Oops(Clone)/Ribbon/Text"));
    }

    /// <summary>
    /// The version is also in the title, so a test can tell from the ribbon which apology is open:
    /// 6 gives "Sorry 6".
    /// </summary>
    private static string Apology(int version) => $$$"""[{"android": true, "version": {{{version}}}, "title": {"en_US": "Sorry {{{version}}}"}}]""";

    /// <summary>
    /// Builds a copy in the form in which the service keeps it: a line with a version, then the
    /// compressed JSON as Base64. GoOnElsewhere takes the same form apart.
    /// </summary>
    private static string Pack(string copy) => "1\n" + Convert.ToBase64String(Zip.Compress(System.Text.Encoding.UTF8.GetBytes(copy)));

    /// <summary>The storage service's file of something that it keeps for the player.</summary>
    private string CopyOf(string name) => Path.Combine(folder.Outer, "copies", $"{WQGameManager.PlayerID}", name + ".blob");

    /// <summary>Changes the copy as another computer does that has gone on with it, and returns its gems.</summary>
    private int GoOnElsewhere()
    {
        var saved = Json.ReadMap(WQBlobIO.Decompress(Convert.FromBase64String(File.ReadAllLines(CopyOf("v2"))[1])))!;
        // The copy's id goes into Opened before it gets a new one. This marks the changed copy as
        // a continuation of the game here, which can then take it over without a question. The
        // other way round, the list would name the new id and the link would be lost.
        var info = (OrderedMap)((OrderedMap)saved["MetaData"]!)["CloudSyncInfo"]!;
        ((List<object?>)info["Opened"]!).Add(info["UniqueID"]);
        info["UniqueID"] = "elsewhere";
        // Works on the text, so the running game must have as many gems as the copy: with 1000,
        // "key":1000 becomes "key":1007. If the text doesn't match, nothing changes and the
        // caller's comparison fails.
        var text = Json.Write(saved).Replace($"\"key\":{Gems}", $"\"key\":{Gems + 7}", StringComparison.Ordinal);
        File.WriteAllText(CopyOf("v2"), "elsewhere\n" + Convert.ToBase64String(Zip.Compress(System.Text.Encoding.UTF8.GetBytes(text))));
        return Gems + 7;
    }

    private void FoundAlliance()
    {
        SitDownAt("home");
        Enter();
        HUD.SetCurrency("level", 14);
        var player = AllianceManager.LocalPlayerId;
        // Founds the alliance directly at the service, so the game only learns of it afterwards.
        // Play then stores a copy for the other computer.
        StandIns.Guilds.Ask(player, "POST", "guild", new OrderedMap { ["name"] = "Night Bakers", ["creatorPlayerId"] = player });
        Play(1);
    }

    private void WaitForAlliance() =>
        game.WaitFor(static () => AllianceManager.CurrentAlliance?.Name == "Night Bakers", "The alliance is gone", 60f);

    /// <summary>
    /// The dialog groups digits by the current culture, so 1500 is shown as 1,500 in English.
    /// </summary>
    private void AssertIsOffered(int gems) => Assert.Equal($"{gems:N0}", game.Text("SavedGames(Clone)/Remote/Gems"));

    /// <summary>The office offers the game with this many gems, and at home it goes on without a question.</summary>
    private void AssertIsOnBothComputers(int gems)
    {
        SitDownAt("office");
        AssertIsOffered(gems);
        SitDownAt("home");
        AssertGoesOnWith(gems);
    }

    private void AssertReconnectsWithoutAQuestion()
    {
        StandIns.Storage.Line = null;
        // Gives the game time to try again by itself. HasFailed turning false shows that it did,
        // and the missing question that it knew the stored copy.
        game.Run(50f);
        Assert.Null(game.Find(Question));
        Assert.False(SecondCopy.HasFailed);
    }

    private void AssertGoesOnWith(int gems)
    {
        // A question that holds up the start already makes this run out of time. The next check
        // also finds one that comes up in the running game.
        Enter();
        Assert.Null(game.Find(Question));
        Assert.Equal(gems, Gems);
    }

    /// <summary>Publishes an apology for everybody, and waits until the player sees it.</summary>
    private void Publish(int version)
    {
        var packed = Zip.Compress(System.Text.Encoding.UTF8.GetBytes(Apology(version)));
        // The published list has its own form: the result of Fold takes the place of the first two
        // compressed bytes, and the whole is sent as Base64 text.
        var list = System.Text.Encoding.ASCII.GetBytes(Convert.ToBase64String([BlobScramble.Fold(packed), .. packed.AsSpan(2)]));
        StandIns.Web.Add($"published/{QX.Vdk.QXConstants.AppVersionRequiredByOops}/oops", _ => list);
        LookForApologies();
    }

    /// <summary>Lets the game ask for apologies again, and waits until the player sees one.</summary>
    private void LookForApologies()
    {
        // The component has already asked by now, so a new one on the same object takes its place
        // and asks afresh.
        var messages = SceneObject.FindFirst<WQOopsManager>()!;
        Component.Destroy(messages);
        messages.Owner.Add<WQOopsManager>();
        game.WaitFor("Oops(Clone)");
    }

    /// <summary>Starts the game on one of the player's computers. Each has its own folder and settings.</summary>
    private void SitDownAt(string computer, Action<bool>? line = null, string copies = "copies")
    {
        // Has to come before Paths.Data changes: ending the game saves it, and that save belongs
        // in the folder of the computer that the player leaves.
        game?.Dispose();
        Paths.Data = Path.Combine(folder.Outer, computer, "player");
        File.WriteAllText(Path.Combine(Paths.Data, "services.json"), Json.Write(new OrderedMap { ["storageFolder"] = Path.Combine(folder.Outer, copies) }));
        lastStart = lastStart.AddMinutes(30);
        game = new GameDriver(
            () =>
            {
                // The line is set at each start, also to null, so a cut made for an earlier game
                // doesn't carry over.
                Launch.Begin();
                StandIns.Storage.Line = line;
            },
            begin: lastStart);
    }

    private void SignIn(string name)
    {
        JourneySteps.All["account"](name);
        game.WaitFor(static () => SocialManager.IsConnected, "The player is not signed in");
    }

    /// <summary>
    /// Expects the named player to be signed in and leaves nobody signed in, so tests call SignIn
    /// next.
    /// </summary>
    private void GoOnElsewhere(string name, bool isStored = true)
    {
        StandIns.Network.PlayElsewhere(name, StandIns.Storage);
        if (isStored)
            Play(1);
        QXMiSocial.Logout(VDKSNID.QXXorb);
        game.Run(1f);
    }

    /// <summary>Chooses the game from elsewhere. The power fails as soon as it begins.</summary>
    /// <param name="isOnlyGameWritten">Whether the disk has written nothing after the game by then.</param>
    private void TakeTheirGame(bool isOnlyGameWritten = false)
    {
        game.WaitFor(Question, 120f);
        var file = Path.Combine(Paths.Data, "MarketRecord");
        var before = File.ReadAllBytes(file);
        // Comparing with the earlier bytes shows when the chosen game has reached the disk. From
        // then on each write fails, so the restart finds the new game beside whatever else was
        // there before.
        if (isOnlyGameWritten)
            AtomicFile.Probe = () =>
            {
                if (!File.ReadAllBytes(file).SequenceEqual(before))
                    throw new IOException("The disk is full");
            };
        game.Tap("SavedGames(Clone)/Remote/Choose");
        game.WaitFor(static () => !WQStartupManager.Finished, "The chosen game does not begin");
        AtomicFile.Probe = null;
        game.KillAndRestart();
        Enter();
    }

    /// <summary>
    /// The three seconds after the start let dialogs come up that appear only then, such as a
    /// question or a message.
    /// </summary>
    private void Enter()
    {
        game.WaitFor(() => WQStartupManager.Finished, "The game has not started", 60f);
        game.Run(3f);
    }

    /// <summary>Earns some gems, and waits until the copy has been uploaded or has failed.</summary>
    private int Play(int gems)
    {
        // Returns the total and not what was earned: Play(30) with 1200 gems gives 1230. Play(0)
        // just stores a copy and tells the count.
        Enter();
        InventoryHelper.AddItem("currency", "key", gems, "Test");
        var isOver = false;
        // Subscribed before the sync begins, so that a quick end isn't missed. Without a
        // connection the event doesn't come, and HasFailed ends the wait instead.
        WQGameManager.Instance!.CloudSyncUploadedSuccessfully += () => isOver = true;
        WQGameManager.Instance.SaveUserBlob(saveImmediate: true);
        WQGameManager.CloudSyncNow();
        game.WaitFor(() => isOver || SecondCopy.HasFailed, "The copy is not stored", 60f);
        return Gems;
    }
}
