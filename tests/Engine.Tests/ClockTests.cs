namespace Shopvane.Tests;

public sealed class ClockTests : EngineTest
{
    [Fact]
    public void LongFramesAreCappedAndFrameTimeIsFixedWhileCapturing()
    {
        Frames(1, 5f);
        Assert.Equal(0.1f, Clock.Delta);
        Clock.LongestFrame = 0.5f;
        Frames(1, 5f);
        Assert.Equal(0.5f, Clock.Delta);
        Assert.InRange(Clock.FixedTime, 0.55, 0.601);

        Clock.CaptureRate = 25;
        Frames(1, 0.3f);
        Assert.Equal(0.04f, Clock.Delta);
        Clock.TimeScale = 0.5f;
        Frames(1, 0.3f);
        Assert.Equal((0.02f, 4), (Clock.Delta, Clock.CompletedFrames));
    }
}
