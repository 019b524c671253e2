/*
 * Starts the complete game for each test and follows it from launch to the market, with failures
 * put in its way. Begin creates the GameDriver and installs a LocalPublisher, whose delay and
 * switches decide how the publisher's requests are answered; StandIns.Web does the same for other
 * services. Tests then alternate between waiting for a condition and acting on it, by tapping,
 * restarting or reloading. Faults the start has to meet, such as broken files or refused versions,
 * are set up before the game is created. xUnit makes a new instance of the class per test, so each
 * has its own player folder and publisher.
 */
using System.Numerics;
using System.Text;
using QX.Vdk.VLocalization;
using Shopvane.LocalServices;

namespace Shopvane.StartupTests;

/// <summary>The whole game with its real scenes and content, without a window.</summary>
[Trait("Process", "Saves")]
public sealed class RealStartTests : IDisposable
{
    private readonly PlayerFolder player = new();
    private readonly LocalPublisher publisher = new();
    private GameDriver? game;

    /// <summary>
    /// The game goes first, as it may still use the player's folder. It is null if a test fails
    /// before creating one.
    /// </summary>
    public void Dispose()
    {
        game?.Dispose();
        player.Dispose();
    }

    [Fact]
    public void TheManagersStartInOrderAndTheHudAppears()
    {
        Begin();
        game!.WaitFor(() => WQStartupManager.Finished, "the start never ended");
        // The order also holds nodes that aren't routines, namely the types others depend on.
        // OfType drops those, and the rest are named by the class that owns the routine.
        Assert.Equal(
            [
                "WQNetStatus", "WQDebugServer", "WQVDKInitializer", "WQVRuntime", "StatManager", "CrashReportStartupComponent",
                "WQQXAuthInitializer", "SocialManager", "MobileStorageManager", "WQVoomWrapper", "ExperimentManager", "AllianceManager",
                "WQGameManager", "WQConversationManager", "WQMECOInitializer", "AllianceChatManager",
            ],
            WQStartupManager.Order!.OfType<WQInitializerCoroutine>().Select(routine => WQInitializerGraph.OwnerOf(routine).Name));
        game.WaitFor(() => game.Find("Market_HUD(Clone)") != null && LoadingScreenController.instance == null, "the market's HUD never came");
        Assert.Equal(100, WQStartupManager.PercentProgress);
    }

    [Fact]
    public void TheShopCanBeTouchedAsSoonAsItIsVisible()
    {
        WQBootstrap.KnowsFirstScreens = true;
        Begin();
        game!.WaitFor("Market_HUD(Clone)");
        game.Run(1f);
        // Three moments are told apart: after one second the loading screen is there and the shop
        // out of reach, then the shop can be touched, and at that moment the clouds must still be
        // playing.
        Assert.NotNull(LoadingScreenController.instance);
        Assert.False(IsReached());
        game.WaitFor(IsReached, "nothing of the shop could be touched");
        Assert.True(CloudTransition.Instance!.IsPlaying);

        // Looks for whatever lies under the middle of the screen and climbs its parents to a
        // SuperMarket. If nothing is hit, the result is null and counts as not reached.
        bool IsReached() => Pointer.Find(new Vector2(Screen.Width, Screen.Height) / 2f, out _, out _)?.GetInParents<SuperMarket>() != null;
    }

    /// <summary>The loading screen looks for hints in the string package, but shows those of the language table.</summary>
    [Fact]
    public void TheHintsShownWhileLoadingAreThoseThatWereFound()
    {
        Begin();
        game!.WaitFor(static () => LoadingScreenController.instance != null, "the loading screen never came");
        // Numbers have two digits, so the first key is Hint_01. The loop ends at the first number
        // missing from the package.
        for (var i = 1; VLoc.Exists("BootstrapIntro", $"Hint_{i:00}"); i++)
            Assert.Equal(VLoc.T("BootstrapIntro", $"Hint_{i:00}"), GameText.Of($"Hint_{i:00}"));
    }

    [Fact]
    public void ABrokenSaveIsReportedBeforeTheNewPlayerIntroduction()
    {
        // The unreadable save must lie there before the driver is created, since the start reads
        // it. Begin isn't used here, because this start needs isDebug to be false.
        File.WriteAllText(Path.Combine(Paths.Data, "MarketRecord"), "no game at all");
        game = new GameDriver(static () => Launch.Begin(isDebug: false));
        game.WaitFor(static () => WQGameManager.CorruptBlobDetected, "nobody was told");
        Assert.False(WQBootstrap.KnowsFirstScreens);
    }

    [Fact]
    public void AnUnansweredPublisherRequestCanBeRetried()
    {
        // With a negative delay the publisher never answers, so the dialog can only come from the
        // game's own time limit.
        publisher.Delay = -1f;
        Begin();
        game!.WaitFor(() => game.Find("NetFailureDialog(Clone)") != null, "nobody said that no answer came");
        game.Tap("NetFailureDialog(Clone)/Retry");
        // The first dialog has to be gone before the next wait. Otherwise that wait would find the
        // old dialog and end at once, without a second silence.
        game.WaitFor(() => game.Find("NetFailureDialog(Clone)") == null, "the dialog stayed");
        game.WaitFor(() => game.Find("NetFailureDialog(Clone)") != null, "the second silence went unnoticed");
        // Changed before the tap, so the request sent by this retry is the one that gets its
        // answer after half a second.
        publisher.Delay = 0.5f;
        game.Tap("NetFailureDialog(Clone)/Retry");
        game.WaitFor(() => WQGameManager.Instance != null, "the retry did not help");
    }

    /// <summary>The player may also press the button before the first answer is there.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void ALateAnswerOfThePublisherStillLetsANewPlayerBegin(bool isImpatient)
    {
        // Long enough for the failure dialog to come up first. The answer arriving afterwards must
        // both start the game and take the dialog away, whether or not Retry was pressed
        // meanwhile.
        publisher.Delay = 7f;
        Begin();
        game!.WaitFor("NetFailureDialog(Clone)");
        if (isImpatient)
            game.Tap("NetFailureDialog(Clone)/Retry");
        game.WaitFor(static () => WQGameManager.Instance != null, "the late answer did not help", 20f);
        Assert.Null(game.Find("NetFailureDialog(Clone)"));
    }

    [Fact]
    public void WhoHasPlayedBeforeNeedsNoAnswerOfThePublisher()
    {
        Begin();
        game!.WaitFor(static () => WQStartupManager.Finished, "the start never ended");
        // Remembered from the start that had an answer. The second start has a silent publisher,
        // so the same number can only come from what was saved.
        var account = SocialNet.UserID;
        publisher.Delay = -1f;
        game.SaveAndRestart();
        game.WaitFor(static () => WQStartupManager.Finished, "the second start never ended", 30f);
        Assert.Equal((account, false), (SocialNet.UserID, GameCenter.isClear));
    }

    [Fact]
    public void ARefusedVersionDoesNotStartAndOffersToQuit()
    {
        publisher.Switches["HollarinLoad"] = "0";
        Begin();
        game!.WaitFor(() => game.Find("VersionFailureDialog(Clone)") != null, "the refusal was not told");
        // Eight seconds give a start that ignored the refusal time to create the game manager.
        game.Run(8f);
        Assert.True(WQGameManager.Instance == null);
        game.Tap("VersionFailureDialog(Clone)/Quit");
        game.WaitFor(() => App.QuitRequested, "the game stayed");
    }

    [Theory]
    [InlineData("calls", AnswerKind.Never)]
    [InlineData("calls", AnswerKind.Wrong)]
    [InlineData("runtime/liveRev.JSON", AnswerKind.Never)]
    [InlineData("runtime/1.runtimeConfig.JSON", AnswerKind.Never)]
    public void FailingServicesDoNotPreventTheGameFromStarting(string service, AnswerKind kind)
    {
        Begin();
        StandIns.Web.Answers[service] = kind;
        game!.WaitFor(() => WQStartupManager.Finished, "the start never ended");
        // The start finishes in all four cases, but the session tells them apart: it is missing
        // when "calls" fails, with no answer or a wrong one, and present when a runtime file can't
        // be fetched.
        Assert.Equal(service == "calls", QX.Vdk.DaduClientV2.Singleton.CurrentSessionObject is null);
    }

    [Fact]
    public void ContentThatFailsToLoadDoesNotPreventTheGameFromStarting()
    {
        // A plain file takes the name of the content folder, so nothing can be read from or
        // created beneath it. The start must go on with downloadable content switched off.
        File.WriteAllText(Path.Combine(Paths.Data, "Bundles"), "no folder at all");
        Begin();
        game!.WaitFor(() => WQStartupManager.Finished, "the start never ended");
        Assert.False(WQAssetManager.DlcEnabled);
    }

    [Fact]
    public void ANewPlayerSignsUpOnlyOnce()
    {
        Begin(needsLogin: true);
        // The start screen already suggests an Id of twelve characters, so the player can press
        // Play without typing.
        Assert.Equal(12, game!.WaitFor("LoadingScreen(Clone)/Screen/Start/Id").Get<TextField>()!.Text.Length);
        // Waiting for the player is neither a start nor a failure: during these eight seconds no
        // game manager and no failure dialog may appear.
        game.Run(8f);
        Assert.True(WQGameManager.Instance == null && game.Find("NetFailureDialog(Clone)") == null);
        game.Tap("LoadingScreen(Clone)/Screen/Start/Play");
        game.WaitFor(() => WQGameManager.Instance != null, "the game did not begin");

        game.SaveAndRestart();
        // Nobody taps Play after the restart, so the game manager can only appear if the sign-up
        // was remembered.
        game.WaitFor(() => WQGameManager.Instance != null, "the player was asked again");
    }

    /// <summary>
    /// The share of scenes loaded when the reload strikes. 0 means as soon as a game manager
    /// exists; 1 also waits until the whole start has finished.
    /// </summary>
    [Theory]
    [InlineData(0f)]
    [InlineData(0.1f)]
    [InlineData(0.5f)]
    [InlineData(1f)]
    public void ReloadingAtAnyPointRestartsTheGameExactlyOnce(float loaded)
    {
        Begin();
        game!.WaitFor(
            () => WQGameManager.Instance is { } manager && manager.getScenesLoadPorgress() >= loaded && (loaded < 1f || WQStartupManager.Finished),
            "the start never came so far");
        // Closes the clouds first, as happens when a friend's farm can't be read.
        if (CloudTransition.Instance != null)
            CloudTransition.yunShow(isShowLoadingText: false, null);
        // Kept for comparison: after Reload the old manager may still be in place, so a wait for
        // any manager could end too early.
        var first = WQGameManager.Instance;
        WQGameManager.Reload();
        game.WaitFor(() => WQGameManager.Instance != null && WQGameManager.Instance != first, "nothing began anew");
        var told = 0;
        // Added once the new manager exists, so it counts the loads that finish from here on. The
        // expected value is one, despite the extra StartLoadGlobal that follows.
        WQEngineNotifications.GameDidLoad += () => told++;
        // A late answer from a server must not start the loading again.
        WQBootstrap.StartLoadGlobal();
        game.WaitFor(() => WQStartupManager.Finished && game.Find("Market_HUD(Clone)") != null, "the second start never ended");
        game.Run(5f);
        // Duplicates would show here: a second loading raises the count of notifications, and a
        // manager left over from the first start raises the count of objects.
        Assert.Equal((1, 1, 1), (told, SceneObject.FindAll<WQGameManager>().Count, SceneObject.FindAll<WQUIManager>().Count));
        game.Tap("Market_HUD(Clone)/Farm");
        game.WaitFor("Farm_HUD(Clone)/Market");
        Assert.Empty(game.TakeErrors());
    }

    [Fact]
    public void TheGameGoesOnlineAndShowsWhatTheServerAnnounces()
    {
        Begin();
        // Worked example for the values awaited below: output 200 less left 150 gives a
        // stealProduct of 50, and a time of 1999000 milliseconds is 1999 seconds, above the bound
        // of 1900.
        StandIns.Web.Add("Vandrel/Tobo?logic=TreeStatus", static _ => Encoding.UTF8.GetBytes(Json.Write(new OrderedMap
        {
            ["status"] = 1L,
            ["tree"] = new OrderedMap
            {
                ["level"] = 7L, ["kelbId"] = (long)SocialNet.UserID, ["status"] = 1L, ["time"] = 1999000L, ["output"] = 200L, ["left"] = 150L,
            },
        })));
        Until(SocketManager.IsOnline);
        Until(() => MoneyTreeManager.Instance?.myState is { level: 7, growingSeconds: > 1900f, stealProduct: 50 });
        StandIns.Web.Add("Vandrel/Tobo?logic=TreeStatus", static _ => null);
        // The game can be online before there is anything to show a banner on.
        Until(static () => GlobalNotification.instance != null);
        StandIns.Game.Announce("Fresh bread!", 1);
        // The text alone isn't enough. The banner slides, so it must also have come within one
        // unit of the middle.
        Until(() => game!.Find("Announcement/Moving") is { } banner
            && banner.GetInChildren<Label>()?.Text == "Fresh bread!"
            && MathF.Abs(banner.LocalPosition.X) < 1f);

        // Waits in real time for each frame, as the server does: otherwise the session gives up.
        void Until(Func<bool> condition)
        {
            // Gives up after 1000 rounds, which is 20 seconds of game time and at least 10 real
            // seconds. The assertion then fails if the condition still doesn't hold.
            for (var i = 0; i < 1000 && !condition(); i++)
            {
                game!.Run(0.02f);
                Thread.Sleep(10);
            }
            Assert.True(condition());
        }
    }

    /// <summary>
    /// The driver runs this function to start the game. needLogin is set on the loaded asset, which
    /// must happen before the LoadingScreen(Clone) seen by the tests is made from it.
    /// </summary>
    private void Begin(bool needsLogin = false) => game = new GameDriver(() =>
    {
        Launch.Begin();
        Assets.Load<SceneObject>("ui/loading-screen")!.GetInChildren<LoadingScreenController>()!.needLogin = needsLogin;
        GameCenter.Sdk = publisher;
    });
}
