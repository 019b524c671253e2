namespace Shopvane;

/// <summary>Sends the speaker away, with the bubble.</summary>
public class HideSpeechBubbleAction(WQProtoAction data) : InstantAction(data)
{
    protected override void Perform() => FTUENotifDialog.HideDialog();
}
