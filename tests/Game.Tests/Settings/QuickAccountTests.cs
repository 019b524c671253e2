/*
 * Signs the player in through AccountDialog.Introduce, first with a lost answer and then after a
 * logout. Both tests share one running game, because xUnit creates a class fixture once per class.
 */
using QX.Vdk;
using Shopvane.LocalServices;

namespace Shopvane.SettingsTests;

public sealed class QuickAccountTests(StartedGame started) : IClassFixture<StartedGame>
{
    private readonly GameDriver game = started.Play;

    /// <summary>A player can't have a second account, so the next try must go on with the first.</summary>
    [Fact]
    public void ALostAnswerDoesNotCostThePlayerTheNewAccount()
    {
        // The service ties the account but reports a failure, so the game stays signed out until
        // the second try.
        using (new SilentAccounts())
        {
            AccountDialog.Introduce(static () => { });
            game.Run(5f);
            Assert.False(SocialManager.IsConnected);
        }
        AccountDialog.Introduce(static () => { });
        game.WaitFor(static () => SocialManager.IsConnected, "The account is refused");
    }

    [Fact]
    public void FriendsHearTheWishForASeedThatMadeThePlayerSignIn()
    {
        AccountDialog.Introduce(static () => { });
        game.WaitFor(static () => SocialManager.IsConnected, "The account is refused");
        // Without the logout, asking friends would not have to sign the player in first.
        QXMiSocial.Logout(VDKSNID.QXXorb, force: true);
        game.Run(0.5f);
        WQUIManager.Instance!.OpenCustomDialog<OutOfSpeedSeedDialog>()!.OnAskFriendsClicked();
        game.WaitFor(static () => StandIns.Network.Sent.Count > 0, "Nobody is asked");
        Assert.NotEmpty(StandIns.Network.Sent[^1].To);
    }
}
