namespace Shopvane;

/// <summary>Somebody says a line, while the HUD makes room.</summary>
public class SpeechBubbleAction(WQProtoAction data) : InstantAction(data)
{
    protected override void Perform()
    {
        BouncyArrow.RemoveArrow();
        GameProtoActions.ToggleHUD(false, null);
        FTUENotifDialog.ShowDialog("Quest", Data.param1 ?? "", string.IsNullOrEmpty(Data.param2) ? "magnus" : Data.param2);
    }
}
