namespace Shopvane;

/// <summary>Whether a marketing pop-up may show, and what it does.</summary>
public static class WQMarketingDialogExtensions
{
    public static bool eligible(this ProtoMarketingPopup popup) => popup.requirements.EvaluateOrDefault(true);

    public static void DoEvent(this ProtoMarketingPopup popup) => popup.action?.RPNEvaluate();
}
