using QX.Vdk.GuildsModelV2;

namespace Shopvane;

public partial class AllianceManager
{
    private const string ErrorPrefix = "AllianceError_";

    /// <param name="customErrorSuffix">The end of the text's key.</param>
    public static void ShowErrorDialog(string customErrorSuffix)
    {
        var text = VLoc.Exists("Dialogs", ErrorPrefix + customErrorSuffix) ? customErrorSuffix : nameof(ResultCode.UNKNOWN);
        WQGenericDialog.OpenLocalized("AllianceError_Title", ErrorPrefix + text, "AllianceCommon_OK", null);
    }

    /// <summary>Whether a call has failed. If so, the player is told.</summary>
    public static bool IsError(GuildsV2.CallbackArgs args)
    {
        if (args.Result != GuildsV2.Result.Success)
            ShowErrorDialog($"{args.ResponseCodeAsEnum}");
        return args.Result != GuildsV2.Result.Success;
    }
}
