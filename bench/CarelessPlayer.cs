using Shopvane.Engine;

namespace Shopvane.Bench;

/// <summary>A player who taps whatever is in view, buys what that leads to, and never looks after the shelves.</summary>
internal sealed class CarelessPlayer(GameDriver game, Random luck)
{
    private const float LongestPause = 1.2f;

    public void PlayFor(float seconds)
    {
        for (var end = Clock.UnscaledTime + seconds; Clock.UnscaledTime < end; game.Run(luck.NextSingle() * LongestPause))
            if (luck.Next(12) == 0)
                game.Strike(Key.Escape);
            else
                TapSomething();
    }

    private void TapSomething()
    {
        var buttons = SceneObject.FindAll<Button>();
        if (buttons.Count == 0)
            return;
        var one = buttons[luck.Next(buttons.Count)].Owner;
        // Stays away from the farm, where there is no money to lose.
        if (one.Name != "Farm" && Camera.Showing(one.Layer)?.WorldToViewport(one.Position) is { X: > 0f and < 1f, Y: > 0f and < 1f } place)
            game.TapAt((place.X - 0.5f) * Screen.Width / Screen.PixelsPerUnit, (place.Y - 0.5f) * Screen.Height / Screen.PixelsPerUnit);
    }
}
