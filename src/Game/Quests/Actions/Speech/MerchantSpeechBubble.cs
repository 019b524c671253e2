namespace Shopvane;

/// <summary>A line at an open merchant's dialog; until one is open the lesson waits.</summary>
public class MerchantSpeechBubble(WQProtoAction data) : WQProtoActionController(data)
{
    public override void Update()
    {
        foreach (var open in WQUIManager.Instance?.GetOpenDialogs() ?? [])
            if (open.Get<MerchantDialog>() is { } dialog)
            {
                dialog.ShowCharacterWithSpeechBubble(Data.param1 ?? "");
                ForceComplete();
            }
    }
}
