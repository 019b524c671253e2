/*
 * Creates an account through the dialogs of the running game and checks that the player's own name
 * is used when none is typed.
 */
using QX.Vdk;

namespace Shopvane.SettingsTests;

public sealed class OwnAccountTests(StartedGame started) : IClassFixture<StartedGame>
{
    private readonly GameDriver game = started.Play;

    [Fact]
    public void WhoLeavesTheNameOfANewAccountEmptyKeepsTheirOwn()
    {
        AccountDialog.Open();
        game.Tap("Account(Clone)/Quick/Other");
        game.Tap("Account(Clone)/Login/New");
        // Fills in the address and both passwords, which must match, and leaves the name
        // untouched.
        foreach (var (field, text) in new[] { ("Email", "own@shop.example"), ("Password", "sunny"), ("Again", "sunny") })
            game.Find("Account(Clone)/Create/" + field)!.Get<TextField>()!.Text = text;
        game.Tap("Account(Clone)/Create/Connect");
        game.WaitFor(static () => SocialManager.IsConnected, "The account is refused");
        Assert.Equal(GameRegister.getPlayerName(), QXMiSocial.PlayerName(VDKSNID.QXXorb));
    }
}
