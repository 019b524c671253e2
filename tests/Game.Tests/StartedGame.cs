using Shopvane.LocalServices;

namespace Shopvane.Tests;

/// <summary>The real game with its real content, without a window, played by a whole class of tests.</summary>
public sealed class StartedGame : IDisposable
{
    private readonly PlayerFolder player = new();

    public StartedGame()
        : this(isFarmNew: false)
    {
    }

    /// <param name="isFarmNew">Nothing has been built there yet.</param>
    internal StartedGame(bool isFarmNew)
    {
        Play = new GameDriver(() => Launch.BeginKnown(false, isFarmNew)) { DrawEvery = 10 };
        Play.WaitFor(() => WQStartupManager.Finished, "The game has not started", 60f);
        Play.Run(3f);
        // Enough for whatever a test buys.
        PocketMoney.Instance!.PayIn(10_000);
    }

    public GameDriver Play { get; }

    public void Dispose()
    {
        Play.Dispose();
        player.Dispose();
    }
}
