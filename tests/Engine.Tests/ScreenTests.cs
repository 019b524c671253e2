/*
 * Checks how many screen refreshes DesktopHost gives each frame: 144 Hz yields 2, and a rate of 0
 * yields 1.
 */
using Shopvane.Engine.Desktop;

namespace Shopvane.Tests;

public class ScreenTests
{
    [Theory]
    [InlineData(0f, 1)]
    [InlineData(59.94f, 1)]
    [InlineData(75f, 1)]
    [InlineData(119.88f, 2)]
    [InlineData(144f, 2)]
    [InlineData(239.76f, 4)]
    public void FastScreensShowEachFrameSeveralTimes(float rate, int pictures) => Assert.Equal(pictures, DesktopHost.PicturesPerFrame(rate));
}
