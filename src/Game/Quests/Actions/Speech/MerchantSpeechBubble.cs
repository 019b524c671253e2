namespace Shopvane;

/// <summary>A merchant says a line in their dialog. Waits until one is open.</summary>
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
