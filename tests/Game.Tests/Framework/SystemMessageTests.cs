/*
 * Feeds system messages to a running game through its JSON settings, then checks the dialog and
 * the events they cause. An ordinary message is shown and dismissed first, then a forced upgrade
 * is tried just below and just at the version that triggers it. Hear loads the settings and Texts
 * reads the labels of the open dialog.
 */
namespace Shopvane.FrameworkTests;

public sealed class SystemMessageTests(StartedGame started) : IClassFixture<StartedGame>
{
    private readonly GameDriver game = started.Play;

    [Fact]
    public void ServerMessagesAndForcedUpgradesAppearInTheRunningGame()
    {
        var events = new List<(string, SystemMessageType)>();
        WQSystemMessageManager.OnSystemMessageEvent += (what, type, _) => events.Add((what, type));
        Hear("SYSTEM_MESSAGE", "Fresh bread for all!", 0);
        game.WaitFor("GenericDialog(Clone)");
        Assert.Contains("Fresh bread for all!", Texts());
        game.Strike(Key.Escape);
        game.Run(1f);
        Assert.Equal([("view", SystemMessageType.SystemMessage), ("accept", SystemMessageType.SystemMessage)], events);

        // Only a version that is too old is told to update.
        events.Clear();
        // The running game is new enough for a minimum of 14 but too old for 15, so only the
        // second call opens the dialog.
        Hear("FORCE_UPGRADE", "", 14);
        game.Run(1f);
        Assert.Null(game.Find("GenericDialog(Clone)"));
        Hear("FORCE_UPGRADE", "", 15);
        game.WaitFor("GenericDialog(Clone)");
        Assert.Contains("Update", Texts());
        // Escape accepts an ordinary message but leaves this dialog open, hence no "accept" event.
        game.Strike(Key.Escape);
        game.Run(1f);
        Assert.NotNull(game.Find("GenericDialog(Clone)"));
        Assert.Equal([("view", SystemMessageType.ForceUpgrade)], events);

        IEnumerable<string> Texts() => game.Find("GenericDialog(Clone)")!.GetAllInChildren<Label>().Select(static label => label.Text);

        static void Hear(string type, string text, int version) => Assert.True(WQVRuntime.LoadValuesFromJSON($$"""
            {
                "SystemMessageEnabled": true, "SystemMessageType": "{{type}}", "SystemMessageText": "{{text}}",
                "ForceUpgradeMinAppVersion": {{version}}
            }
            """));
    }
}
