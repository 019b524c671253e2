/*
 * Floods the client with the same window and an overlong banner through ServerModuleTests.Hear,
 * without a socket, and checks what is on screen.
 */
using P = QXGame.NetProtocols;

namespace Shopvane.NetTests;

/// <summary>A server that sends the same messages over and over again.</summary>
public sealed class PushyServerTests(StartedGame started) : IClassFixture<StartedGame>
{
    private readonly GameDriver game = started.Play;

    [Fact]
    public void RepeatedMessagesOpenOnlyOneWindowAndLongBannersAreCutShort()
    {
        for (var i = 0; i < 20; i++)
            ServerModuleTests.Hear(
                0, 0,
                ServerModuleTests.Module(P.UI_TYPE_REDPACKSIZE, "i", 2),
                ServerModuleTests.Module(P.UI_TYPE_SEND_NOTICE, "iwi", 900, new string('a', 60_000), 9999));
        // The window has to appear before it is counted; the extra second lets any further ones
        // open as well.
        game.WaitFor("GenericDialog(Clone)");
        game.Run(1f);
        Assert.Single(WQUIManager.Instance!.GetOpenDialogs(), static dialog => dialog.Owner.Name == "GenericDialog(Clone)");
        Assert.InRange(GlobalNotification.instance!.InfoText!.Text.Length, 100, 400);
    }
}
