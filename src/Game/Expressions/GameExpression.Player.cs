namespace Shopvane;

public static partial class GameExpression
{
    /// <summary>
    /// The square of the levels since level 15, up to level 32: in between, prices and earnings rise much faster than before.
    /// Coins that are found or given keep up if a multiple of this is added to them.
    /// </summary>
    private static float SteepCoinGrowth
    {
        get
        {
            var levels = Math.Clamp(WQLevelManager.CurLevel, 15, 32) - 15;
            return levels * levels;
        }
    }

    private static void RegisterPlayer()
    {
        Register("playerLevelFloat", [], _ => (float)WQLevelManager.CurLevel);
        Register("steepCoinGrowth", [], _ => SteepCoinGrowth);
        RegisterForText("getFlag", "flagName", flag => InventoryHelper.GetFlag(flag));
        RegisterForText("isFlagSet", "flagName", flag => InventoryHelper.GetFlag(flag) > 0);
        RegisterForText("getInventoryItemCount", "item_id", item => InventoryHelper.CountOf(item));
        RegisterForText("getBoughtCount", "item_id", item => WQPlayer.Instance?.GetInventory("items")?.GetCount(item) ?? 0);
        ProtoExpression.RegisterFunction("getGameSettingFloat", "'setting'", args => (float)WQProtoDatabase.GetSetting((string)args[0]!));
        RegisterForText("TuningValue", "valueId", id => TuningManager.Instance == null ? 0f : TuningManager.Instance.GetTuningValue(id));
        RegisterForText("getExperimentVariant", "experimentName", name => ExperimentManager.GetExperimentVariant(name));
        ProtoExpression.RegisterFunction("isFTUEActive", "", args =>
        {
            if (WQGameManager.VisitMode)
                return false;
            ProtoExpression.CheckArgCount("isFTUEActive", args);
            return Lessons.IsFTUEActive();
        });
        ProtoExpression.RegisterFunction("isLookForSale", "", static _ => IconManager.getLockRoleList().Count > 0);
        ProtoExpression.RegisterFunction("isFTUEComplete", "", _ => true);
        RegisterForText("isGranted", "itemId", id => WQProtoDatabase.GetDataByTypeAndId<IProtoMarketItem>(id)?.isGranted == true);
        RegisterForText("isGrantedItemUsed", "itemId", id => InventoryHelper.GrantedMarketItems?.IsItemUsed(id) == true);
    }
}
