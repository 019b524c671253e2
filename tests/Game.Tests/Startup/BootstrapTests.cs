namespace Shopvane.StartupTests;

public sealed class BootstrapTests : GameTest
{
    private sealed class Intro : Component, IBootstrapPhaseFinished
    {
        public Action? Finished { get; set; }
    }

    [Fact]
    public void TheStartWaitsForAllFirstTimeScreensAndShowsThemOnce()
    {
        var screens = new SceneObject("Screens");
        screens.Add<Intro>();
        screens.Add<Intro>();
        var bootstrap = new SceneObject("WQBootstrap").Add<WQBootstrap>();
        bootstrap.Enabled = false;
        bootstrap.FirstTimeLoadingPrefab = screens;

        var first = bootstrap.StartRoutine("StartLoadingScreens")!;
        var parts = SceneObject.FindAll<Intro>().Where(part => part.Owner != screens).ToArray();
        parts[0].Finished!();
        Frames(2);
        Assert.False(first.IsDone);
        parts[1].Finished!();
        Frames(2);
        Assert.True(first.IsDone);

        Assert.True(bootstrap.StartRoutine("StartLoadingScreens")!.IsDone);
    }
}
