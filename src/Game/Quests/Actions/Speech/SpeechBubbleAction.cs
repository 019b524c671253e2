namespace Shopvane;

/// <summary>Somebody says a line, while the HUD makes room.</summary>
public class SpeechBubbleAction(WQProtoAction data) : InstantAction(data)
{
    protected override void Perform()
    {
        BouncyArrow.RemoveArrow();
        GameProtoActions.ToggleHUD(false, null);
        FTUENotifDialog.ShowDialog("Quest", Data.param1 ?? "", Data.param2 switch
        {
            null or "" => "magnus",
            // The player's own words.
            "net" => "cashier",
            var hero => hero,
        }, place: Data.param3 == "coords" ? new Vector3(GetInt(Data.param4), GetInt(Data.param5), GetInt(Data.param6)) : null);
    }
}
