namespace Shopvane;

public static partial class GameExpression
{
    private static void RegisterMessages()
    {
        ProtoExpression.RegisterFunction("canShowRateGameMotd", "", RateThisGamePanel.canShowRateGameMotd);
        ProtoExpression.RegisterFunction("canShowValleyCowEventEndedMotd", "", _ => InventoryHelper.GetFlag(ValleyCowBehavior.ToldGoodbye) == 0);
        ProtoExpression.RegisterFunction("isNotGiverName", "", _ => Prefs.GetInt(GameRegister.PLAYERKEY_HADNAMEED) == 0);
        ProtoExpression.RegisterFunction("AllDialogClosed", "", DialogManager.AllDialogClosed);
    }
}
