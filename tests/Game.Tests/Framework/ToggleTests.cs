/*
 * Checks two components that switch their own object on and off, one by the amount of an item in
 * the player's inventory, the other by a named expression. In both tests a first frame hides the
 * button, and later changes take effect without another frame.
 */
namespace Shopvane.FrameworkTests;

public sealed class ToggleTests : GameTest
{
    [Fact]
    public void AButtonIsShownOnlyWhileThePlayerHasTheItemsItNeeds()
    {
        QuestWorld.Start();
        var player = new SceneObject("Player");
        var purse = player.Add<WQInventory>();
        player.Add<WQPlayer>();
        var button = new SceneObject("Button").Add<ToggleActivateByResource>();
        (button.resourceName, button.amount) = ("coin", 5);
        App.Frame(0.1f);
        Assert.False(button.Owner.Active);
        // The amount is inclusive: 5 coins are enough for 5, and 4 hide the button again.
        purse.Add("coin", 5, "test");
        Assert.True(button.Owner.Active);
        purse.Remove("coin", 1, "test");
        Assert.False(button.Owner.Active);
    }

    [Fact]
    public void ARuleHidesAButtonUntilAQuestMakesItTrue()
    {
        var rule = new ProtoSetting { id = "Rule", expressionValue = new ProtoExpression { rpnStream = ["false"] } };
        QuestWorld.Start(rule);
        var button = new SceneObject("Button").Add<ToggleActiveByExpression>();
        button.GameSettingsExpressionName = "Rule";
        App.Frame(0.1f);
        Assert.False(button.Owner.Active);
        rule.expressionValue.rpnStream = ["true"];
        // The event makes the component evaluate the rule again.
        WQEngineNotifications.RaiseQuestEvent("q", WQQuestEventType.COMPLETE);
        Assert.True(button.Owner.Active);
    }
}
