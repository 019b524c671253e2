/*
 * Follows tracking events from QXTrack through the client's queue to a local service, and counts
 * what arrives there. The constructor connects the service to a local web server, sets the device
 * online and signs in as player 7. Tests then log events, change the connection, session or
 * answers, and flush the client by hand. Most wait on the counts in `statistics`, because answers
 * arrive only while frames run; others look at the queue's files or at the arguments of the calls.
 */
using QX.Vdk;
using Shopvane.LocalServices;

namespace Shopvane.FrameworkTests;

/// <summary>What players do is reported to the services once it is known who plays, whatever happens on the way.</summary>
public sealed class TrackingTests : GameTest
{
    private readonly PlayerFolder player = new();
    private readonly LocalStatistics statistics = new();
    private readonly LocalWebServer web = new();
    private readonly LocalServiceCalls service = new(static (_, _) => true);

    public TrackingTests()
    {
        web.AddLater("calls", service.Answer);
        HTTP.Request.Handler = web;
        SetOnline(true);
        statistics.AddTo(service);
        SignIn();
    }

    private static DaduClientV2 Client => DaduClientV2.Singleton;

    public override void Dispose()
    {
        player.Dispose();
        base.Dispose();
    }

    [Fact]
    public void ManyTrackingCountsAreSentAsOneCall()
    {
        // The equal counts have to arrive under track.logMultiCount, while the single level event
        // keeps its own method.
        for (var i = 0; i < 150; i++)
            QXTrack.LogCount("apples sold");
        QXTrack.LogLevel("7");
        Client.CheckInternetConnectionAndFlush();
        WaitFor(static heard => heard.GetValueOrDefault("track.logMultiCount") == 150 && heard.GetValueOrDefault("track.logLevel") == 1);
    }

    [Fact]
    public void OnlyTheFirstPlayersCountsAreCombined()
    {
        // The first call belongs to player 5, so both counts of 5 become one track.logMultiCount.
        // The count of player 7 stays as it was and comes before the combined one.
        Assert.Equal(
            ["track.logCount", "track.logMultiCount"],
            CountFolding.Fold([CountOf(5), CountOf(7), CountOf(5)]).Select(static call => call.MethodName));

        static DaduCallV2 CountOf(long player) => new("track.logCount", new OrderedMap { ["qid"] = player, ["clientId"] = 3 });
    }

    [Fact]
    public void EventsTrackedOfflineAreSentAfterARestart()
    {
        SetOnline(false);
        QXTrack.LogLevel("7");
        QXTrack.LogVisit();
        Client.SaveQueuedStatsToNonvolatileStorage();
        // A line that cannot be parsed must not stop the events saved before it from being loaded.
        File.AppendAllText(Path.Combine(Paths.Data, "save.txt"), "\n{damaged");

        // Begins the app again in the same process, so connection and session have to be set once
        // more before anything can be sent.
        App.Begin();
        SetOnline(true);
        SignIn();
        Client.CheckInternetConnectionAndFlush();
        WaitFor(static heard => heard.GetValueOrDefault("track.logLevel") == 1 && heard.GetValueOrDefault("track.logVisit") == 1);
        // The pattern matches save.txt as well as tempsave.txt: once the events are delivered
        // neither may remain, or they could be sent again at the next start.
        Assert.Empty(Directory.GetFiles(Paths.Data, "*save.txt"));
    }

    [Fact]
    public void ImportantTrackingEventsAreKeptBeyondTheBatchLimit()
    {
        SetOnline(false);
        // The limit of 2 cuts the three visits to two lines in tempsave.txt, while all three
        // levels stay in save.txt.
        WQVRuntime.Current["DaduBatchLimitStats"] = 2;
        for (var i = 0; i < 3; i++)
        {
            QXTrack.LogLevel($"{i}");
            QXTrack.LogVisit();
        }
        Client.SaveQueuedStatsToNonvolatileStorage();
        Assert.Equal([3, 2], new[] { "save.txt", "tempsave.txt" }.Select(static name => File.ReadAllLines(Path.Combine(Paths.Data, name)).Length));
    }

    [Fact]
    public void DeferredCountsAreCollectedUnderAKeyFromTheService()
    {
        var (given, collected) = ("", "");
        service.Add("track.initDeferredTrack", static (_, _) => "k1");
        service.Add("track.setDeferredTrack", (arguments, _) =>
        {
            collected = Json.Write(arguments["batchedTrackCalls"]);
            return true;
        });
        // The service has not handed out this key yet, so the count is dropped, and "too early"
        // must be missing from the collected calls below.
        QXTrack.AddDeferredTrackLogCount("k1", "too early", []);
        QXTrack.InitDeferredTrack(1f, 2f, (_, key, _) => given = key!);
        Client.CheckInternetConnectionAndFlush();
        WaitFor(_ => given.Length > 0);
        QXTrack.AddDeferredTrackLogCount(given, "apples", new OrderedMap { ["qid"] = 5L, ["clientId"] = 1 });
        QXTrack.SetDeferredTrack(given, null);
        // The reset comes before the flush, yet "apples" still arrives: SetDeferredTrack has
        // already taken over the collected calls by then.
        QXTrack.ResetDeferredTrack(given);
        Client.CheckInternetConnectionAndFlush();
        WaitFor(_ => collected.Length > 0);
        Assert.Equal("""[{"callback":"track.logCount","params":{"counter":"apples","qid":5,"clientId":1}}]""", collected);
    }

    [Fact]
    public void TrackingEventsDroppedOfflineAreReportedOnce()
    {
        SetOnline(false);
        WQVRuntime.Current["DaduBatchLimitStats"] = 2L;
        // Six visits are logged over three saves with a limit of 2, so four are lost. The two that
        // remain arrive with a single track.logMilestone for the loss, not one for each save.
        for (var i = 0; i < 3; i++)
        {
            QXTrack.LogVisit();
            QXTrack.LogVisit();
            Client.SaveQueuedStatsToNonvolatileStorage();
        }
        SetOnline(true);
        Client.CheckInternetConnectionAndFlush();
        WaitFor(static heard => heard.GetValueOrDefault("track.logVisit") == 2 && heard.GetValueOrDefault("track.logMilestone") == 1);
        Assert.Equal((2, 1), (statistics.Heard["track.logVisit"], statistics.Heard["track.logMilestone"]));
    }

    [Fact]
    public void TrackingWaitsForSignInAndRetriesLaterAfterABadAnswer()
    {
        // Without a session the first flush must send nothing, or the visit would be counted once
        // too often below.
        Client.CurrentSessionObject = null;
        web.Answers["calls"] = AnswerKind.Wrong;
        QXTrack.LogVisit();
        Client.CheckInternetConnectionAndFlush();
        Frames(5);
        SignIn();
        Client.CheckInternetConnectionAndFlush();
        WaitForAnswer();
        web.Answers["calls"] = AnswerKind.Right;
        Client.CheckInternetConnectionAndFlush();
        WaitForAnswer();
        // The visit was heard once, together with the bad answer. The flush after the answers
        // turned right sends nothing, because the retry is still held back.
        Assert.Equal(1, statistics.Heard["track.logVisit"]);
        // Moving the clock on releases the retry, so the same visit is heard a second time.
        Now.Advance(11);
        Client.CheckInternetConnectionAndFlush();
        WaitFor(static heard => heard.GetValueOrDefault("track.logVisit") == 2);
    }

    [Fact]
    public void TrackingUsesTheSocialNetworkAccountOnceSignedInThere()
    {
        var heard = new List<string>();
        service.AddGroup("track", (method, arguments) =>
        {
            heard.Add($"{method} {arguments["qid"]} {arguments.GetValueOrDefault("overrideSnid")}");
            return true;
        });
        QXTrack.LogVisit();
        Client.CheckInternetConnectionAndFlush();
        QXUsersessionManager.AddSession(new QXUsersession(VDKSNID.Facebook, "app") { Qid = 9, UserId = "mara", IsActive = true });
        QXTrack.LogVisit();
        QXTrack.LogVisit(new OrderedMap { ["qid"] = "5" });
        Client.CheckInternetConnectionAndFlush();
        WaitFor(() => heard.Count >= 3);
        // The first visit goes out for 7 before the Facebook session exists, the second uses that
        // session's user id, and the third keeps the qid it was given, without an override.
        // Sorting makes the order of arrival irrelevant.
        Assert.Equal(["track.logVisit 5 ", "track.logVisit 7 ", "track.logVisit mara 1"], heard.Order());
    }

    [Fact]
    public void ErrorsAreReportedOnlyToAConfiguredAddress()
    {
        var lines = new List<string>();
        web.Add("lines", request =>
        {
            lock (lines)
                lines.Add(request.Content!.ReadAsStringAsync().Result);
            return [];
        });
        QXDebug.SplunkLog("nobody listens");
        ServiceAddresses.Current = ServiceAddresses.Current with { LogLines = LocalWebServer.Address + "lines" };
        // The ampersand and the line break inside the message become spaces, so its text cannot
        // add fields of its own; "land=2" is passed separately and stays a field. The single line
        // also proves that the earlier call, made without an address, sent nothing.
        QXDebug.SplunkLog("a&playerId=1\nb", "Odd", "land=2");
        SpinWait.SpinUntil(() => lines.Count > 0, 5000);
        Assert.Equal(["errorType=Odd&playerId=0&qid=7&platform=Desktop&msg=a playerId=1 b&land=2"], lines);
    }

    private static void SignIn()
    {
        ServiceAddresses.Current = new ServiceAddresses { ServiceCalls = LocalWebServer.Address + "calls" };
        Client.CurrentSessionObject = new QXUsersession(VDKSNID.Anonymous, "app") { Qid = 7, SessionToken = "t", PlayerId = "7" };
    }

    private static void SetOnline(bool isOnline) => DeviceInfo.Current = DeviceInfo.Current with { IsOnline = isOnline };

    /// <summary>
    /// Runs frames for at least a tenth of a second of real time, giving the web server's answer
    /// time to arrive. It serves where a test expects that nothing more is counted, which no
    /// condition could signal.
    /// </summary>
    private void WaitForAnswer()
    {
        for (var i = 0; i < 100; i++)
        {
            Frames();
            Thread.Sleep(1);
        }
    }

    private void WaitFor(Func<Dictionary<string, int>, bool> condition) => WaitFor(() => condition(statistics.Heard));
}
