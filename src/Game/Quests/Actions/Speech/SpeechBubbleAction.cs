namespace Shopvane;

/// <summary>Somebody says a line, while the HUD makes room; unless the player has done what it is about.</summary>
public class SpeechBubbleAction(WQProtoAction data) : InstantAction(data)
{
    protected override void Perform()
    {
        if (!Data.expression.EvaluateOrDefault(true))
            return;
        BouncyArrow.RemoveArrow();
        GameProtoActions.ToggleHUD(false, null);
        FTUENotifDialog.ShowDialog("Quest", Data.param1 ?? "", Data.param2 switch
        {
            null or "" => "magnus",
            // The player speaks.
            "net" => "cashier",
            var hero => hero,
        }, place: Data.param3 == "coords" ? new Vector3(GetInt(Data.param4), GetInt(Data.param5), GetInt(Data.param6)) : null);
    }
}
