/*
 * Runs HUD animations on bare objects, without a started game, by advancing a number of frames of
 * fixed length. Values are checked midway and after the end.
 */
using System.Globalization;
using System.Numerics;

namespace Shopvane.HudTests;

public sealed class HudMotionTests : GameTest
{
    [Fact]
    public void ACounterCountsToItsNewNumber()
    {
        var label = new SceneObject("Counter").Add<Label>();
        label.Text = "10";
        TweenText.Begin(label, 1f, 20);
        // Half of the one second has passed, so the counter is near 15, halfway from 10 to 20.
        Frames(5, 0.1f);
        Assert.InRange(int.Parse(label.Text, CultureInfo.InvariantCulture), 14, 16);
        Frames(7, 0.1f);
        Assert.Equal("20", label.Text);

        // With no duration the number is set at once and no tween is left running.
        Assert.False(TweenText.Begin(label, 0f, 7).Enabled);
        Assert.Equal("7", label.Text);
    }

    [Fact]
    public void HudElementMovesAsideWhileTheBuildStoreIsOpen()
    {
        var moving = new SceneObject("Part").Add<TweenedHudElementOnMarketToggle>();
        moving.defaultPosition = new SceneObject("Rest");
        moving.deployPosition = new SceneObject("Aside") { Position = new Vector3(0f, 200f, 0f) };
        Frames(1, 0.1f);

        WQGameNotifications.RaiseMarketOpen("Crops", 3);
        Frames(2, 0.1f);
        // Another category opens while the element is still moving; it must go on to 200 and not
        // turn back.
        WQGameNotifications.RaiseMarketOpen("Trees", 5);
        Frames(8, 0.1f);
        Assert.Equal(200f, moving.Owner.Position.Y, 2);

        WQGameNotifications.RaiseMarketClose();
        Frames(8, 0.1f);
        Assert.Equal(0f, moving.Owner.Position.Y, 2);
    }
}
