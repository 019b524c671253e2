namespace Shopvane;

public static partial class GameExpression
{
    private static void RegisterMessages()
    {
        ProtoExpression.RegisterFunction("canShowRateGameMotd", "", RateThisGamePanel.canShowRateGameMotd);
        ProtoExpression.RegisterFunction("canShowValleyCowEventEndedMotd", "", _ => InventoryHelper.GetFlag("MotdValleyCowEndedDontShow") == 0);
        ProtoExpression.RegisterFunction("isNotGiverName", "", _ => Prefs.GetInt("QxHadNamed") == 0);
        ProtoExpression.RegisterFunction("AllDialogClosed", "", DialogManager.AllDialogClosed);
    }
}
