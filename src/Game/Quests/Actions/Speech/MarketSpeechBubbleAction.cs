namespace Shopvane;

/// <summary>Somebody in the shop says a line from the language table. The expression leaves it out for a player who has done what it is about.</summary>
public class MarketSpeechBubbleAction(WQProtoAction data) : InstantAction(data)
{
    protected override void Perform()
    {
        if (!Data.expression.EvaluateOrDefault(true))
            return;
        var key = Data.param1 ?? "";
        BouncyArrow.RemoveArrow();
        GameProtoActions.ToggleHUD(false, null);
        FTUENotifDialog.ShowText(GameText.Of(key), key, Data.param2 ?? "");
    }
}
