/*
 * Checks the cloud transition and the camera fade by stepping the app in frames of 0.05 seconds.
 * Each test starts a transition, runs on to just before and just after a deadline, and looks at
 * `done`, where the callbacks leave their names. The constructor builds the clouds with their
 * three clips and hands them to CloudTransition, whose static methods the tests call.
 */
namespace Shopvane.FrameworkTests;

public sealed class TransitionTests : IDisposable
{
    private readonly Animation clouds;
    private readonly List<string> done = [];

    public TransitionTests()
    {
        TypeRegistry.Add(typeof(GameExpression).Assembly);
        App.Begin();
        var sky = new SceneObject("Clouds");
        clouds = sky.Add<Animation>();
        foreach (var name in (string[])["yun-animation0", "yun-animation1", "yun-animation2"])
            clouds.AddClip(new Clip { Name = name, Length = 0.9f });
        new SceneObject("UIRoot").Add<CloudTransition>().yun = clouds;
    }

    public void Dispose() => App.Shutdown();

    [Fact]
    public void CallbacksRunOnceTheCloudsHaveClosedAndOpened()
    {
        CloudTransition.yunShow(isShowLoadingText: false, () => done.Add("closed"), 1f);
        Run(0.9f);
        Assert.Empty(done);
        Run(0.2f);
        Assert.True(CloudTransition.flag);
        CloudTransition.yunDispear(1.5f, () => done.Add("open"));
        Run(1.4f);
        Assert.True(clouds.Owner.Active);
        Run(0.2f);
        Assert.Equal(["closed", "open"], done);
        Assert.False(clouds.Owner.Active);
    }

    [Fact]
    public void CloudsOpenAgainEvenWhileTheGameIsPaused()
    {
        // Closing and opening must not depend on scaled time, which stands still here.
        Clock.TimeScale = 0f;
        CloudTransition.Cover(() => done.Add("changed"));
        Run(3f);
        Assert.Equal(["changed"], done);
        Assert.False(clouds.Owner.Active);
    }

    [Fact]
    public void ClosingTheCloudsAgainKeepsThemClosedAndDropsEarlierCallbacks()
    {
        CloudTransition.yunDispear(2f, () => done.Add("open"));
        Run(0.5f);
        CloudTransition.yunShow(isShowLoadingText: false, () => done.Add("first"), 1f);
        Run(0.5f);
        // Replaces the first closing after half of its second, so neither "first" nor the earlier
        // "open" may still run.
        CloudTransition.yunShow(isShowLoadingText: false, () => done.Add("second"), 1f);
        Run(3f);
        Assert.Equal(["second"], done);
        Assert.True(clouds.Owner.Active);
    }

    [Fact]
    public void AColourFadeStartsAfterItsDelayAndReportsItsEndOnce()
    {
        CameraFade.StartAlphaFade(Color.White, isFadeIn: true, 1f, 0.5f, () => done.Add("faded"));
        var overlay = CameraFade.instance.GetInChildren<ColorBox>()!;
        Run(0.4f);
        Assert.Equal(1f, overlay.color.A);
        // One second in, the delay of 0.5 is over and half of the one-second fade is done, so
        // alpha is near 0.5.
        Run(0.6f);
        Assert.InRange(overlay.color.A, 0.4f, 0.6f);
        Run(2f);
        Assert.Equal((0f, 1), (overlay.color.A, done.Count));

        // With a duration of zero the colour is set at once and the callback is not called, even
        // after the delay.
        CameraFade.StartAlphaFade(Color.Red, isFadeIn: false, 0f, 5f, () => done.Add("never"));
        Assert.Equal(Color.Red, overlay.color);
        Run(6f);
        Assert.Single(done);
    }

    private static void Run(float seconds)
    {
        // The small margin keeps rounding errors in the sum from adding a frame.
        for (var t = 0f; t < seconds - 0.001f; t += 0.05f)
            App.Frame(0.05f);
    }
}
