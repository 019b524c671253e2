namespace Shopvane;

/// <summary>Somebody in an open dialog says a line or, without one, falls silent. Waits until that dialog, named by the class on its root, is open.</summary>
public class DialogSpeechBubbleAction(WQProtoAction data) : WQProtoActionController(data)
{
    public override void Update()
    {
        foreach (var dialog in WQUIManager.Instance.Alive()?.GetOpenDialogs() ?? [])
            if (dialog.Owner.Get(Data.param1 ?? "") is { } inhabited)
            {
                _isComplete = true;
                if (string.IsNullOrEmpty(Data.param2))
                    inhabited.Owner.SendMessage("HideSpeechBubble");
                else
                    inhabited.Owner.SendMessage("ShowSpeechBubble", VLoc.T("Quest", Data.param2));
            }
    }
}
