using Shopvane.LocalServices;

namespace Shopvane.Tests;

/// <summary>The real game with its real content but without a window, shared by all tests of a class.</summary>
public sealed class StartedGame : IDisposable
{
    private readonly PlayerFolder player = new();

    public StartedGame()
        : this(isFarmNew: false)
    {
    }

    /// <param name="isFarmNew">Whether the farm is that of a new player, with nothing built on it.</param>
    internal StartedGame(bool isFarmNew)
    {
        Play = new GameDriver(() => Launch.BeginKnown(isDebug: false, isFarmNew)) { DrawEvery = 10 };
        Play.WaitFor(() => WQStartupManager.Finished, "The game has not started", 60f);
        Play.Run(3f);
        // Enough for everything that tests buy.
        PocketMoney.Instance!.PayIn(10_000);
    }

    public GameDriver Play { get; }

    public void Dispose()
    {
        Play.Dispose();
        player.Dispose();
    }
}
