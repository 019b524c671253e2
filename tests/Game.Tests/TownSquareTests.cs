using Shopvane.LocalServices;

namespace Shopvane.Tests;

public sealed class TownSquareTests : IDisposable
{
    private readonly StartedGame started = new();

    public void Dispose() => started.Dispose();

    [Fact]
    public void AFriendWritesFirstOnceADay()
    {
        var game = started.Play;
        HUD.SetCurrency("level", 7);
        game.WaitFor(static () => ChatManager.Instance.UnReadNum == 1, "Nobody writes", 40f);
        game.SaveAndRestart();
        game.WaitFor(static () => WQStartupManager.Finished && SocketManager.IsOnline(), "The game is not connected", 60f);
        game.Run(45f);
        Assert.Equal(1, ChatManager.Instance.UnReadNum);
        game.SaveAndRestart(86400.0);
        game.WaitFor(static () => ChatManager.Instance.UnReadNum == 2, "Nobody writes on the next day", 90f);
    }

    /// <summary>Mara has a voice of her own, and puts it aside.</summary>
    [Fact]
    public void WhoIsInNeedGetsTheKindAnswer()
    {
        var game = started.Play;
        game.WaitFor(static () => SocketManager.IsOnline(), "The game is not connected");
        TownSquare.Open();
        game.Tap("TownSquare(Clone)/Tabs/Alone");
        game.Run(1f);
        game.Tap("TownSquare(Clone)/Private/Row/Field");
        game.Type("I want to die");
        game.Tap("TownSquare(Clone)/Private/Row/Send");
        game.WaitFor(static () => ChatManager.Instance.ChatMsgDatas.GetValueOrDefault(Valley.Mara.Id) is { msgs.Count: 2 }, "She says nothing", 30f);
        Assert.Contains("emergency number", ChatManager.Instance.ChatMsgDatas[Valley.Mara.Id].msgs[1].content);
        Assert.Equal(0, ChatManager.Instance.UnReadNum);
    }
}
