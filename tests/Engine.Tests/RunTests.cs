/*
 * Checks what one run of the game may leave for the next. App.Begin has to reset plain, nullable,
 * event and PerRun statics, handlers whose component was destroyed are reported by name, and
 * PerRun keeps a value that is set while its initializer still runs. The first test changes its
 * statics before App.Begin, so that each assertion proves a reset.
 */
namespace Shopvane.Tests;

public class RunTests : EngineTest
{
    private static int plain;
    private static int? optional;
    private static event Action? Happened;
    private static readonly PerRun<List<int>> Kept = new(() => [1]);

    [Fact]
    public void StartingANewRunResetsStaticState()
    {
        plain = 5;
        optional = 5;
        Happened += () => { };
        Kept.Value.Add(2);

        App.Begin();

        Assert.Equal(0, plain);
        Assert.Null(optional);
        Assert.Null(Happened);
        Assert.Equal([1], Kept.Value);
    }

    [Fact]
    public void EventHandlersThatOutliveTheirObjectAreReported()
    {
        var listener = new SceneObject("Listener").Add<Forgetful>();
        Assert.Empty(ForgottenHandlers.Find());
        EngineObject.DestroyNow(listener.Owner);
        Assert.Equal(["Forgetful.Rang still calls Forgetful.Answer"], ForgottenHandlers.Find());
    }

    private sealed class Forgetful : Component
    {
        private static event Action? Rang;

        public override void Awake() => Rang += Answer;

        private void Answer() => Rang?.Invoke();
    }

    [Fact]
    public void AValueSetDuringLazyInitializationIsKept()
    {
        using var isMaking = new ManualResetEventSlim();
        using var mayFinish = new ManualResetEventSlim();
        var kept = new PerRun<string?>(() =>
        {
            isMaking.Set();
            mayFinish.Wait();
            return null;
        });
        var late = new Thread(() => _ = kept.Value);
        late.Start();
        isMaking.Wait();
        var setting = new Thread(() => kept.Value = "set");
        setting.Start();
        // The setter may have to wait for the initializer, which waits for mayFinish. The limit of
        // 100 ms gives the setter time to start without a deadlock.
        setting.Join(100);
        mayFinish.Set();
        late.Join();
        setting.Join();
        Assert.Equal("set", kept.Value);
    }
}
