namespace Shopvane.SettingsTests;

public sealed class QuickAccountTests(StartedGame started) : IClassFixture<StartedGame>
{
    private readonly GameDriver game = started.Play;

    /// <summary>A player can't have a second account, so the next try must go on with the first.</summary>
    [Fact]
    public void ALostAnswerDoesNotCostThePlayerTheNewAccount()
    {
        using (new SilentAccounts())
        {
            AccountDialog.Introduce(static () => { });
            game.Run(5f);
            Assert.False(SocialManager.IsConnected);
        }
        AccountDialog.Introduce(static () => { });
        game.WaitFor(static () => SocialManager.IsConnected, "The account is refused");
    }
}
