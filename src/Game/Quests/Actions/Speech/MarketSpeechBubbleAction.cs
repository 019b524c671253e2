namespace Shopvane;

/// <summary>Somebody in the shop says a line from the language table.</summary>
public class MarketSpeechBubbleAction(WQProtoAction data) : InstantAction(data)
{
    protected override void Perform()
    {
        var key = Data.param1 ?? "";
        BouncyArrow.RemoveArrow();
        GameProtoActions.ToggleHUD(false, null);
        FTUENotifDialog.ShowText(GameText.Of(key), key, Data.param2 ?? "");
    }
}
