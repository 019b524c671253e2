using Shopvane.LocalServices;

namespace Shopvane.Tests;

public sealed class TownSquareTests : IDisposable
{
    private readonly StartedGame started = new();

    public void Dispose() => started.Dispose();

    /// <summary>Mara has a voice of her own, and puts it aside.</summary>
    [Fact]
    public void WhoIsInNeedGetsTheKindAnswer()
    {
        var game = started.Play;
        game.WaitFor(static () => SocketManager.IsOnline(), "The game is not connected");
        TownSquare.Open();
        game.Tap("TownSquare(Clone)/Tabs/Alone");
        game.Run(1f);
        game.Tap("TownSquare(Clone)/Field");
        game.Type("I want to die");
        game.Tap("TownSquare(Clone)/Send");
        game.WaitFor(static () => ChatManager.Instance.ChatMsgDatas.GetValueOrDefault(Valley.Mara.Id) is { msgs.Count: 2 }, "She says nothing", 30f);
        Assert.Contains("emergency number", ChatManager.Instance.ChatMsgDatas[Valley.Mara.Id].msgs[1].content);
        Assert.Equal(0, ChatManager.Instance.UnReadNum);
    }
}
