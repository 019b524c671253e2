/*
 * Checks signing in and out of the network QXXorb and what depends on it: friends, gifts, wishes,
 * saved games, achievements and notifications. The tests act through the game's own classes, such
 * as QXMiSocial, SocialManager and FacebookGiftingManager, while StandIns plays the services and
 * can be told to fail, answer late or forget. Most begin with SignIn, which creates the account or
 * reuses it. Answers come over time, so a test runs the game or waits before it checks. The
 * StartedGame is shared, and Dispose signs out after each test, but accounts and their ties to
 * players remain.
 */
using System.Globalization;
using QX.Vdk;
using Shopvane.LocalServices;

namespace Shopvane.SocialTests;

/// <summary>Signing in to our own network ties the account to the player on this computer, and brings the neighbours as friends.</summary>
[Trait("Process", "Neighbours")]
public sealed class SocialNetworkTests(StartedGame started) : IClassFixture<StartedGame>, IDisposable
{
    /// <summary>
    /// The third value is the name for a new account. With NewName set to null, the same record
    /// signs in to an account that exists.
    /// </summary>
    private static readonly SocialAccount Account = new("bo@shop.example", "a secret", "Bo");

    private readonly GameDriver game = started.Play;
    /// <summary>
    /// Collects what FriendsDataUpdated reports, where true means that loading failed.
    /// </summary>
    private readonly List<bool> failures = [];

    /// <summary>
    /// Errors and delays are lifted before signing out, so that they don't affect it. Removing the
    /// handler does nothing in tests that never added it.
    /// </summary>
    public void Dispose()
    {
        StandIns.Web.Answers.Clear();
        StandIns.Calls.Delay = 0f;
        WQEngineNotifications.FriendsDataUpdated -= failures.Add;
        QXMiSocial.Logout(VDKSNID.QXXorb, force: true);
        game.Run(0.5f);
    }

    [Fact]
    public void SigningInBringsFriendsAndSigningOutRemovesThem()
    {
        SignIn();
        var own = DaduClientV2.Singleton.CurrentSessionObject!.PlayerId;
        // The network's session must carry the number of the player on this computer, not one of
        // its own.
        Assert.Equal(("Bo", own), (QXMiSocial.PlayerName(VDKSNID.QXXorb), QXUsersessionManager.GetSession(VDKSNID.QXXorb)!.PlayerId));
        game.WaitFor(static () => QXMiSocial.AppFriends.Count > 0, "no friends came");
        Assert.Equal(Valley.Friends.Select(static one => $"{one.Id}").Order(), QXMiSocial.AppFriends.Keys.Order());

        // The network remembers the account, so that the player is signed in again after a reload.
        QXUsersessionManager.ClearSession(VDKSNID.QXXorb);
        Assert.False(QXMiSocial.IsConnected(VDKSNID.QXXorb));
        // No account is passed, so this depends on what was remembered. Clearing the session,
        // unlike signing out, leaves that in place.
        QXMiSocial.Login();
        game.WaitFor(static () => QXMiSocial.IsConnected(VDKSNID.QXXorb), "the account was forgotten");

        QXMiSocial.Logout(VDKSNID.QXXorb);
        game.WaitFor(static () => QXMiSocial.AppFriends.Count == 0, "the friends stayed");
        Assert.Null(QXMiSocial.PlayerName(VDKSNID.QXXorb));
    }

    [Fact]
    public void WhoLooksForAFriendsNameIsNotToldThatEverybodyWasAsked()
    {
        SignIn();
        game.WaitFor(static () => QXMiSocial.AppFriends.Count > 0, "no friends came");
        var invitations = WQUIManager.Instance!.OpenCustomDialog<MFSMainDialog>()!;
        game.Run(1f);
        invitations.SearchBar.Text = "Suki";
        game.Run(1f);
        Assert.Equal("Nobody with this name is left to invite.", game.Text("InviteFriends(Clone)/Nobody"));
        WQUIManager.CloseDialog(invitations.Owner);
    }

    /// <summary>The game accepts one seed a day from each friend.</summary>
    [Fact]
    public void EverySeedThatFriendsSendArrives()
    {
        JourneySteps.For(game)["level"]("6");
        SignIn();
        var gifts = FacebookGiftingManager.Instance!;
        for (var round = 0; round < 6; round++)
        {
            game.Run(65f);
            // Empties the list so that each round starts from zero. The gifts are passed as a
            // copy, so that accepting them can't disturb the collection being read.
            gifts.AcceptGifts([.. gifts.GiftsToAccept], System.Numerics.Vector3.Zero);
            game.Skip(4 * WQTime.DAY);
            game.Run(1f);
            FacebookGiftingManager.SendRequests([.. QXMiSocial.AppFriends.Values.Select(static friend => friend.UserId)]);
            game.Run(65f);
            // One seed for each of three days, and one that the player asked for.
            Assert.Equal(4, gifts.GiftsToAccept.Count);
        }
    }

    /// <summary>Gifts are only sent back where that experiment is switched on, and nobody gets two in a row.</summary>
    [Fact]
    public void AcceptingAGiftSendsOneBackUnlessOneWasJustSent()
    {
        var sent = new List<int>();
        // A named function, so that the same handler can be removed at the end.
        void Note(string type, int count) => sent.Add(count);
        FacebookGiftingManager.OnGiftSent += Note;
        SignIn();
        // Three friends are needed: one before the experiment, one who was just sent a gift, and
        // one who gets a gift back.
        game.WaitFor(static () => QXMiSocial.AppFriends.Count > 2, "no friends came");
        // Gifts that came earlier count for that day.
        FacebookGiftingManager.Instance!.AcceptGifts([.. FacebookGiftingManager.Instance.GiftsToAccept], System.Numerics.Vector3.Zero);
        game.Skip(WQTime.DAY);
        var friends = QXMiSocial.AppFriends.Values.Select(static friend => friend.UserId).ToList();
        Take(friends[0]);
        Assert.Empty(sent);
        ExperimentManager.Debug_SetExperimentOverride("shopm_gift_back", 2);
        FacebookGiftingManager.Instance!.SendGifts([friends[1]]);
        game.Run(0.5f);
        Take(friends[1], friends[2]);
        ExperimentManager.Debug_ClearExperimentOverride("shopm_gift_back");
        FacebookGiftingManager.OnGiftSent -= Note;
        // The first 1 is the gift to friends[1], the second the one returned to friends[2]. If
        // friends[1] had been sent another, the second number would be 2.
        Assert.Equal([1, 1], sent);

        // Lets a gift arrive from each of the given friends and accepts those, leaving gifts from
        // others alone.
        void Take(params string[] from)
        {
            var gifts = FacebookGiftingManager.Instance!;
            gifts.Receive([.. from.Select(GiftFrom)], static _ => { });
            gifts.AcceptGifts([.. gifts.GiftsToAccept.Where(gift => from.Contains(gift.fromId))], System.Numerics.Vector3.Zero);
            game.Run(0.5f);
        }
    }

    [Fact]
    public void FriendsAreOnlyAskedForASeedWhenNoneWaitsAndSomebodyMayGiveOne()
    {
        SignIn();
        game.WaitFor(static () => QXMiSocial.AppFriends.Count > 0, "no friends came");
        game.Skip(WQTime.DAY);
        var gifts = FacebookGiftingManager.Instance!;
        var sent = StandIns.Network.Sent.Count;
        // A gift from every friend serves both halves of the test. While the gifts wait, asking
        // opens them instead. Once they are accepted, nobody may give another that day, so again
        // no request goes out.
        gifts.Receive([.. QXMiSocial.AppFriends.Values.Select(static friend => GiftFrom(friend.UserId))], static _ => { });
        Ask();
        Assert.Single(SceneObject.FindAll<GiftsDialog>());
        gifts.AcceptGifts([.. gifts.GiftsToAccept], System.Numerics.Vector3.Zero);
        Ask();
        Assert.Equal(sent, StandIns.Network.Sent.Count);

        void Ask()
        {
            WQUIManager.Instance!.OpenCustomDialog<OutOfSpeedSeedDialog>()!.OnAskFriendsClicked();
            game.Run(0.5f);
        }
    }

    [Fact]
    public void WishesFromPlayersWhoAreNotFriendsAreRemoved()
    {
        SignIn();
        game.WaitFor(static () => QXMiSocial.AppFriends.Count > 0, "no friends came");
        var (gifts, friend) = (FacebookGiftingManager.Instance!, QXMiSocial.AppFriends.Values.First().UserId);
        gifts.Receive([Wish(friend), Wish("nobody")], static _ => { });
        // Makes sure that the wish was there at first; otherwise its absence later would prove
        // nothing.
        Assert.Contains(gifts.GiftRequests, static wish => wish.fromId == "nobody");
        // Loading the friends again is what removes wishes from strangers. The friend's wish must
        // survive it.
        QXMiSocial.LoadFriends(VDKSNID.QXXorb);
        game.WaitFor(() => gifts.GiftRequests.All(static wish => wish.fromId != "nobody"), "the wish stays");
        Assert.Contains(gifts.GiftRequests, wish => wish.fromId == friend);

        // The sender is part of the id, so the two wishes are different requests.
        static SocialRequest Wish(string from) => new("wish" + from, from, "", new OrderedMap { ["type"] = "gift_request" }, 1);
    }

    /// <summary>The account has been played before, under another player number.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void AnAccountsSavedGameIsOfferedAtSignInOnlyIfItExists(bool hasCopy)
    {
        SignIn();
        var account = QXUsersessionManager.GetSession(VDKSNID.QXXorb)!.Qid;
        QXMiSocial.Logout(VDKSNID.QXXorb);
        game.Run(0.5f);
        var other = hasCopy ? "4242" : "4343";
        // Done while signed out, so that the next sign-in finds the account under a different
        // player number. A saved game is stored for that number in just one of the two cases.
        StandIns.Accounts.Tie(account, VDKSNID.QXXorb, other);
        WQGameManager.Instance!.SaveUserBlob(saveImmediate: true);
        if (hasCopy)
            StandIns.Storage.Keep(other, "v2", Convert.ToBase64String(Zip.Compress("""{"MetaData":{"Details":{"xp":0}}}"""u8.ToArray())));
        SignIn();
        var isOffered = false;
        // Waits up to 300 times 0.6 seconds, three minutes of game time. The case without a copy
        // uses up the whole time, to show that no offer comes late.
        for (var i = 0; i < 300 && !isOffered; i++)
        {
            game.Run(0.6f);
            isOffered = game.Find("SavedGames(Clone)") is not null;
        }
        Assert.Equal(hasCopy, isOffered);
        if (isOffered)
            game.Tap("SavedGames(Clone)/Local/Choose");
        // The game goes on uploading its own copies.
        game.Run(1f);
        Assert.Equal(0, WQGameManager.WaitingCloudSyncs);
    }

    [Fact]
    public void TheSignInRewardIsGivenOnlyOnce()
    {
        SignIn();
        var gems = InventoryHelper.CountOf("key");
        // Called twice on purpose: the gems may grow by one reward, not two.
        SocialManager.GrantFBIncentiveRewards();
        SocialManager.GrantFBIncentiveRewards();
        Assert.Equal(gems + SocialManager.GetFBIncentiveCrownAmount, InventoryHelper.CountOf("key"));
        WQUIManager.Instance!.CloseAllDialogs(immediately: false);
    }

    [Fact]
    public void ANewLevelIsReportedUntilTheServiceHasReceivedIt()
    {
        var hooks = Assert.Single(SceneObject.FindActive("Managers")!.GetAllInChildren<XPromoHooks>());
        var told = StandIns.Network.LevelsTold;
        SignIn();
        // First, the game reports the current level by itself.
        game.Run(12f);
        told.Clear();
        StandIns.Web.Answers["calls"] = AnswerKind.Wrong;
        hooks.SetLevel("7");
        game.Run(2f);
        StandIns.Web.Answers.Clear();
        // Cleared again after the failure, so that the wait below can only be ended by a report
        // made once the service works.
        told.Clear();
        hooks.SetLevel("7");
        game.WaitFor(() => told.Contains("7"), "The service hears of no level");
        // The condition reports the level itself and then looks whether the service heard it
        // again. It ends when a call adds nothing, which means that the game has noted the
        // success.
        game.WaitFor(
            () =>
            {
                var times = told.Count;
                hooks.SetLevel("7");
                game.Run(0.5f);
                return told.Count == times;
            },
            "The service is told again and again");
    }

    [Fact]
    public void LoadingFriendsReportsAFailureIfTheServiceFails()
    {
        WQEngineNotifications.FriendsDataUpdated += failures.Add;
        SignIn();
        game.WaitFor(() => failures.Count > 0, "the first friends never came");
        game.Run(1f);
        // The first load has already reported. Clearing that leaves the failed load as the one
        // source of the expected true.
        failures.Clear();
        Prefs.DeleteKey("qidsMap");
        StandIns.Web.Answers["calls"] = AnswerKind.Wrong;
        QXMiSocial.LoadFriends(VDKSNID.QXXorb);
        game.WaitFor(() => failures.Count > 0, "nobody said that it failed");
        Assert.Equal([true], failures);
        // A failure must also end the state of loading, not just report itself.
        Assert.False(QXMiSocial.IsLoadingFriends(VDKSNID.QXXorb));
    }

    [Fact]
    public void GiftRequestsAndStoriesGetAnAnswerWhetherSignedInOrNot()
    {
        // Starts as a list, so that the null given to someone who isn't signed in can be told from
        // no answer at all.
        IReadOnlyCollection<string>? sentTo = ["nobody yet"];
        bool? posted = null;
        QXMiSocial.SendRequestToFriendsWithSnuids(null, VDKSNID.QXXorb, "A gift", "For you", [], to => sentTo = to);
        QXMiSocial.PostStory("grow", "crop", "wheat", isPosted => posted = isPosted);
        // Checked without running the game in between: signed out, both answers must come at once.
        Assert.Null(sentTo);
        Assert.Equal(false, posted);

        SignIn();
        StandIns.Network.Requests.Add(new SocialRequest("r1", "neighbour2001", "Some seeds", new OrderedMap { ["type"] = "gift" }, 0));
        // Calling take with the id removes the request from the service, which is why none is left
        // below.
        QXMiSocial.GetRequests((requests, take) => take(requests.Single(static one => one.Id == "r1").Id));
        QXMiSocial.SendRequestToFriendsWithSnuids(["neighbour2001"], VDKSNID.QXXorb, "A gift", "For you", [], to => sentTo = to);
        QXMiSocial.PostStory("grow", "crop", "wheat", isPosted => posted = isPosted);
        QXMiSocial.ReportProgress("Baker", 40f);
        game.Run(0.5f);
        Assert.Empty(StandIns.Network.Requests);
        Assert.Equal(["neighbour2001"], sentTo);
        Assert.Equal((true, 40f), (posted, QXMiSocial.GetProgress("Baker")));

        // The three names cover the three outcomes: "hide" marks an achievement as hidden, another
        // id makes it one of the system's, and an empty one does neither. The function is static
        // and must be reset afterwards.
        QXMiSocial.CommonIdToAchievementId = static (_, id) => id == "Baker" ? "hide" : id == "Miller" ? "m1" : "";
        Assert.Equal((true, false), (QXMiSocial.IsAchievementHidden("Baker"), QXMiSocial.IsAchievementSystem("Baker")));
        Assert.Equal((true, false), (QXMiSocial.IsAchievementSystem("Miller"), QXMiSocial.IsAchievementSystem("Fisher")));
        QXMiSocial.CommonIdToAchievementId = null;
    }

    [Fact]
    public void AllAccountsOfAPlayerAreFoundFromOneOfThem()
    {
        SignIn();
        var (own, network) = (DaduClientV2.Singleton.CurrentSessionObject!, QXUsersessionManager.GetSession(VDKSNID.QXXorb)!);
        // The log is given a list here because the test reads the links found from it.
        var tool = new WQIdentityTool { graphVizLog = [] };
        bool? isWhole = null;
        tool.GetAssociations($"{network.Qid}", whole => isWhole = whole);
        game.WaitFor(() => isWhole == true, "the search never ended");
        // The search starts from the network's number alone. It must reach the player's own
        // session and also the player number, which counts as an anonymous account. Superset lets
        // it find more than these.
        var accounts = new HashSet<QidSnid>
        {
            new(network.Qid, VDKSNID.QXXorb),
            new(own.Qid, VDKSNID.Anonymous),
            new(long.Parse(own.PlayerId, CultureInfo.InvariantCulture), VDKSNID.Anonymous),
        };
        Assert.Superset(accounts, tool.Identities);
        Assert.Contains($"\t\"PlayerId {own.PlayerId}\" -- \"QXXorb {network.Qid}\";", tool.graphVizLog);
    }

    [Theory]
    [InlineData(AnswerKind.Wrong, "The game's own door is stuck. Try again in a moment.")]
    [InlineData(AnswerKind.Right, "Check the address and the password, then try again.")]
    public void AFailedSignInSaysWhetherTheServiceOrThePasswordWasWrong(AnswerKind kind, string words)
    {
        SignIn();
        QXMiSocial.Logout(VDKSNID.QXXorb);
        game.Run(0.5f);
        // With Wrong the service itself fails. With Right it answers, and the guessed password is
        // what gets refused.
        StandIns.Web.Answers["calls"] = kind;
        bool? isSignedIn = null;
        // Without a new name this is a sign-in to the account made above, so a wrong password
        // can't create another.
        SocialManager.Instance!.Connect(VDKSNID.QXXorb, answer => isSignedIn = answer, Account with { NewName = null, Password = "a guess" });
        game.WaitFor(() => isSignedIn is not null, "nobody was told how it ended");
        var isToldSo = WQUIManager.Instance!.GetOpenDialogs().Any(dialog => dialog.Owner.GetAllInChildren<Label>().Exists(label => label.Text == words));
        Assert.Equal((false, true), (isSignedIn, isToldSo));
        WQUIManager.Instance.CloseAllDialogs(immediately: true);
        game.Run(1f);
    }

    [Fact]
    public void CreatingAnAccountAgainAfterALostAnswerSignsInWithItsPassword()
    {
        SignIn();
        QXMiSocial.Logout(VDKSNID.QXXorb);
        game.Run(0.5f);
        // The account still has its new name, as if the game had never heard that it was created.
        // A wrong password must not open it; the right one signs in instead of complaining that it
        // exists.
        QXMiSocial.Login(VDKSNID.QXXorb, Account with { Password = "a guess" }, static _ => { });
        game.Run(2f);
        Assert.False(QXMiSocial.IsConnected(VDKSNID.QXXorb));
        QXMiSocial.Login(VDKSNID.QXXorb, Account, static _ => { });
        game.WaitFor(static () => QXMiSocial.IsConnected(VDKSNID.QXXorb), "the account was refused");
    }

    [Fact]
    public void ASlowServiceStillSignsThePlayerIn()
    {
        SignIn();
        QXMiSocial.Logout(VDKSNID.QXXorb);
        game.Run(0.5f);
        StandIns.Calls.Delay = 4f;
        bool? isSignedIn = null;
        SocialManager.Instance!.Connect(VDKSNID.QXXorb, answer => isSignedIn = answer, Account with { NewName = null });
        game.WaitFor(() => isSignedIn is not null, "Nobody was told how it ended", 60f);
        // The caller is told no after a while, but the attempt goes on. The late answer still
        // signs the player in.
        Assert.False(isSignedIn);
        game.Run(60f);
        Assert.True(SocialManager.IsConnected);
        WQUIManager.Instance!.CloseAllDialogs(immediately: true);
    }

    [Fact]
    public void AnAccountThatSignsInWhileAnotherIsAwaitedStays()
    {
        SignIn();
        var account = QXUsersessionManager.GetSession(VDKSNID.QXXorb)!.Qid;
        QXMiSocial.Logout(VDKSNID.QXXorb);
        // A player who is tied to one account is refused another. Tying this account to a
        // different number frees the player for Eve's.
        StandIns.Accounts.Tie(account, VDKSNID.QXXorb, "4343");
        bool? isFirstSignedIn = null;
        // The first sign-in is sent with a delay of three seconds and the second with none, so
        // Eve's answer overtakes it. When the first comes at last, it must be reported as failed
        // and leave Eve signed in.
        StandIns.Calls.Delay = 3f;
        QXMiSocial.Login(VDKSNID.QXXorb, Account with { NewName = null }, answer => isFirstSignedIn = answer);
        game.Run(0.5f);
        StandIns.Calls.Delay = 0f;
        QXMiSocial.Login(VDKSNID.QXXorb, new SocialAccount("eve@shop.example", "a third secret", "Eve"), static _ => { });
        game.WaitFor(() => isFirstSignedIn is not null, "Nobody was told how it ended");
        game.Run(2f);
        Assert.Equal((false, "Eve", "eve@shop.example"), (isFirstSignedIn, QXMiSocial.PlayerName(VDKSNID.QXXorb), QXMiSocialXorb.RememberedEmail));
        // Unties the player from Eve's account, as later tests in the same game sign in with the
        // usual one.
        StandIns.Accounts.Tie(QXUsersessionManager.GetSession(VDKSNID.QXXorb)!.Qid, VDKSNID.QXXorb, "4444");
    }

    /// <summary>Without that, the game would make the player a second account, which is refused.</summary>
    [Fact]
    public void AnAccountIsStillKnownAfterALostAnswerAtTheStart()
    {
        SignIn();
        QXUsersessionManager.ClearSession(VDKSNID.QXXorb);
        // Takes the place of the service's normal answer until AddTo registers that again. The
        // sign-in fails, but the remembered account must not be dropped because of it.
        StandIns.Calls.Add("PlayerId.getNetworkIds", static (_, _) => throw new ServiceRefusal("The answer is lost"));
        QXMiSocial.Login();
        game.Run(2f);
        StandIns.Accounts.AddTo(StandIns.Calls);
        Assert.False(SocialManager.IsConnected);
        AccountDialog.Introduce(static () => { });
        game.WaitFor(static () => QXMiSocial.PlayerName(VDKSNID.QXXorb) == "Bo", "The account was forgotten");
    }

    [Fact]
    public void APlayerSignedInBeforeTokensExistedStaysSignedIn()
    {
        SignIn();
        QXMiSocial.Logout(VDKSNID.QXXorb);
        // Stores the bare address, the form that Login must still accept. It is written after
        // signing out, which would otherwise come later and could remove it.
        Secrets.Set("NetworkAccount", Account.Email);
        QXMiSocial.Login();
        game.WaitFor(static () => QXMiSocial.PlayerName(VDKSNID.QXXorb) == "Bo", "the account was forgotten");
    }

    [Fact]
    public void AGameTiedToOneAccountRejectsAnother()
    {
        SignIn();
        QXMiSocial.Logout(VDKSNID.QXXorb);
        game.Run(0.5f);
        bool? isSignedIn = null;
        SocialManager.Instance!.Connect(VDKSNID.QXXorb, answer => isSignedIn = answer, new SocialAccount("ann@shop.example", "another secret", "Ann"));
        game.WaitFor(() => isSignedIn is not null, "nobody was told how it ended");
        Assert.False(isSignedIn);
        Assert.False(QXMiSocial.IsConnected(VDKSNID.QXXorb));
        Assert.Contains(WQUIManager.Instance!.GetOpenDialogs(), static dialog => dialog.Get<OopsLoginFailedDialog>() != null);
        WQUIManager.Instance.CloseAllDialogs(immediately: true);

        // The refusal must not have loosened the tie: the game's own account still gets in.
        SignIn();
    }

    [Fact]
    public void FriendsAreNotifiedOfABoughtWorkshopButNotOfAPresent()
    {
        // They already know that the player is here.
        InventoryHelper.SetFlag("hasSentFBLoginPN", 1);
        SignIn();
        game.WaitFor(static () => QXMiSocial.AppFriends.Count > 0, "the friends never came");
        var before = Heard();
        // Three purchases, of which one counts: a workshop that was a present, a fence that is no
        // workshop, and a workshop that was bought.
        WQGameNotifications.RaiseMarketBuyComplete("Loom_01", new ProtoDecoration(), "", isGranted: true);
        WQGameNotifications.RaiseMarketBuyComplete("Picket_Fence_01", new ProtoDecoration(), "", isGranted: false);
        WQGameNotifications.RaiseMarketBuyComplete("Loom_01", new ProtoDecoration(), "", isGranted: false);
        game.WaitFor(() => Heard() > before, "nobody was told", 60f);
        // One notification for each friend. Had the present or the fence been reported too, the
        // difference would be a multiple of that.
        Assert.Equal(QXMiSocial.AppFriends.Count, Heard() - before);

        static int Heard() => StandIns.Statistics.Heard.GetValueOrDefault("pushnotification.send");
    }

    /// <summary>
    /// A new Guid for each gift, so that two from the same friend remain separate requests.
    /// </summary>
    private static SocialRequest GiftFrom(string id) => new($"{Guid.NewGuid()}", id, "", new OrderedMap { ["type"] = "gift" }, 1);

    /// <summary>
    /// Signs in with the usual account and waits for the session. The account is created if no
    /// secret is stored for it yet; otherwise the name is left out, as an earlier test in the same
    /// game has already made it.
    /// </summary>
    private void SignIn()
    {
        var isNew = Secrets.Get("account:" + Account.Email) is null;
        QXMiSocial.Login(VDKSNID.QXXorb, isNew ? Account : Account with { NewName = null }, static _ => { });
        game.WaitFor(static () => QXMiSocial.IsConnected(VDKSNID.QXXorb), "the account was refused");
    }
}
