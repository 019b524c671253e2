namespace Shopvane;

/// <summary>The speaker leaves.</summary>
public class HideSpeechBubbleAction(WQProtoAction data) : InstantAction(data)
{
    protected override void Perform() => FTUENotifDialog.HideDialog();
}
