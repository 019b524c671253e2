/*
 * Follows experiment variants from startup through the service's answer to what
 * GetExperimentVariant returns, including late, malformed and failed answers. The constructor
 * starts the app with a web server of its own as request handler; a test then signs in if it wants
 * answers, prepares the service and calls Start. Run moves game time on while answers arrive from
 * other threads. A second App.Begin followed by Start imitates restarting the game and shows what
 * was remembered.
 */
using QX.Vdk;
using Shopvane.LocalServices;

namespace Shopvane.FrameworkTests;

public sealed class ExperimentTests : IDisposable
{
    private readonly LocalWebServer web = new();
    private readonly LocalServiceCalls service = new(static (_, _) => true);
    /// <summary>
    /// A count rather than a flag, so that tests can show that startup is reported once and not
    /// again when a late answer comes in.
    /// </summary>
    private int settled;

    public ExperimentTests()
    {
        TypeRegistry.Add(typeof(GameExpression).Assembly);
        App.Begin();
        Prefs.Open(null);
        web.AddLater("calls", service.Answer);
        HTTP.Request.Handler = web;
        DeviceInfo.Current = DeviceInfo.Current with { IsOnline = true };
        ExperimentManager.ExperimentsInitialized += () => settled++;
    }

    public void Dispose()
    {
        App.Shutdown();
        Prefs.DeleteAll();
    }

    [Fact]
    public void StartupDoesNotWaitForExperimentsWhenOffline()
    {
        // Nobody has signed in, so startup settles within 0.2 seconds, and an experiment without a
        // value reads as 0.
        Start();
        Run(0.2f);
        Assert.Equal(1, settled);
        Assert.Equal(0, ExperimentManager.GetExperimentVariant("colour"));
    }

    [Theory]
    [InlineData(2.5f, 1)]
    [InlineData(3.5f, 1)]
    public void ExperimentVariantsApplyEvenIfLateAndAreRemembered(float after, int expected)
    {
        SignIn();
        service.Delay = after;
        // The two malformed entries, a variant that is no number and an entry that is no map, must
        // not keep "colour" from being applied.
        service.AddPublic("experiment.logAndGetMultiWithVariantName", static _ =>
            new OrderedMap { ["colour"] = new OrderedMap { ["variant"] = 1L }, ["bad"] = new OrderedMap { ["variant"] = "x" }, ["worse"] = 3L });
        Start();
        Run(after - 0.2f);
        // Startup waits about three seconds at most. With an answer due after 2.5 seconds nothing
        // has settled at 2.3; with one due after 3.5 it has settled at 3.3 without the answer.
        Assert.Equal(after > 3f ? 1 : 0, settled);
        // On a busy computer, answers take a while longer.
        for (var i = 0; i < 500 && (settled == 0 || ExperimentManager.GetExperimentVariant("colour") != expected); i++)
            Run(0.1f);

        Assert.Equal(1, settled);
        Assert.Equal(expected, ExperimentManager.GetExperimentVariant("colour"));

        App.Begin();
        // With no session the restarted game cannot get the variant from the service, so the value
        // has to come from what was stored.
        DaduClientV2.Singleton.CurrentSessionObject = null;
        Start();
        Run(0.2f);
        Assert.Equal(expected, ExperimentManager.GetExperimentVariant("colour"));
    }

    [Theory]
    [InlineData(false, 2)]
    [InlineData(true, 1)]
    public void LocalServiceSetsTheVariantUnlessItFails(bool fails, int expected)
    {
        SignIn();
        (service.Delay, web.Answers["calls"]) = (1f, fails ? AnswerKind.Wrong : AnswerKind.Right);
        new LocalExperiments { Variants = new OrderedMap { ["colour"] = 2L } }.AddTo(service);
        Start();
        ExperimentManager.Debug_SetExperiment("colour", 1);
        // Half a second is before the answer, due after one second, so the variant set by hand
        // still holds.
        Run(0.5f);
        Assert.Equal(1, ExperimentManager.GetExperimentVariant("colour"));
        Run(1f);
        // By 1.5 seconds a right answer has replaced 1 with 2 and settled startup. A failed one
        // leaves the 1 alone, and startup is still waiting.
        Assert.Equal((expected, fails ? 0 : 1), (ExperimentManager.GetExperimentVariant("colour"), settled));
    }

    [Fact]
    public void TesterOverrideWinsUnlessItIsNotANumber()
    {
        Start();
        Run(0.2f);
        ExperimentManager.Debug_SetExperiment("colour", 1);
        // Overrides arrive as text. "2" hides the variant 1 set before it, which shows again once
        // the override is cleared, while "big" counts as no variant.
        ExperimentManager.Instance!.RestoreFromBlobData(new OrderedMap { ["colour"] = "2", ["size"] = "big" });
        Assert.Equal(2, ExperimentManager.GetExperimentVariant("colour"));
        Assert.Equal(0, ExperimentManager.GetExperimentVariant("size"));
        ExperimentManager.Debug_ClearExperimentOverride("colour");
        Assert.Equal(1, ExperimentManager.GetExperimentVariant("colour"));

        // A variant set by hand is not remembered: after the restart it is 0 again, unlike one
        // that came from the service.
        App.Begin();
        Start();
        Run(0.2f);
        Assert.Equal(0, ExperimentManager.GetExperimentVariant("colour"));
    }

    private static void Start()
    {
        var managers = new SceneObject("Managers");
        managers.Add<WQNetStatus>();
        managers.Add<WQVDKInitializer>();
        managers.Add<WQVRuntime>();
        managers.Add<WQQXAuthInitializer>();
        managers.Add<ExperimentManager>();
    }

    /// <summary>
    /// Has to come before Start. The address leads to the "calls" path, where the constructor has
    /// registered the service.
    /// </summary>
    private static void SignIn()
    {
        DaduClientV2.Singleton.CurrentSessionObject = new QXUsersession(VDKSNID.Anonymous, "app") { PlayerId = "p" };
        ServiceAddresses.Current = new ServiceAddresses { ServiceCalls = LocalWebServer.Address + "calls" };
    }

    /// <summary>
    /// Advances in steps of 0.1 seconds, and a remainder gets a whole step, so 0.25 would take
    /// three frames.
    /// </summary>
    private static void Run(float seconds)
    {
        for (; seconds > 0f; seconds -= 0.1f)
        {
            App.Frame(0.1f);
            // Answers come from other threads.
            Thread.Sleep(5);
        }
    }
}
