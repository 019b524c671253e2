namespace Shopvane;

/// <summary>Nobody lives on the farm yet, no land is sold, and no merchant is away. What stands there is complete.</summary>
public sealed partial class GameExpression
{
    private static void RegisterFarm()
    {
        Register("getVaultLimit", [], _ => (float)FarmStorageManager.CurrentItemLimit(FarmStorageType.Barn));
        RegisterForText("upgradeStorage", "storageType", UpgradeStorage);
        Register("canPurchaseFGWP", ["flagId", "protoId"], args =>
            args[0] is string flag && InventoryHelper.GetFlag(flag) is > 0 and var allowed
            && WQEntitiesManager.GetWorldEntitiesByProtoId(args[1] as string ?? "").Count < allowed);
        RegisterForText("isConstructionComplete", "item_id", IsConstructionComplete);
        RegisterForText("isExpansionPurchased", "expansionId", static id => LandExpansionManager.Instance?.IsPurchased(LandExpansionManager.getProtoLandId(id)) ?? false);

        RegisterForText("isHeroSpawned", "hero_id", _ => false);
        RegisterForText("isFarmhandSpawned", "heroId", _ => false);
        RegisterForText("getNumHeroesByType", "hero_type", _ => 0);
        Register("getMasteryLevel", ["level"], _ => 0);
        Register("isPOIExploredByHero", ["poiId", "heroId"], _ => false);

        RegisterForText("IsMerchantOpen", "merchant_id", MerchantManager.IsMerchantOpen);
        Register("IsDragonMerchantOpen", [], static _ => DragonMerchantBehavior.IsDragonMerchantOpen());
        Register("IsTrollMerchantOpen", [], static _ => TrollMerchantBehavior.IsTrollMerchantOpen());
        Register("IsPikesBargeOpen", [], static _ => PikesMerchantComponent.IsPikesBargeOpen());
        RegisterForText("soldItems10m", "item_id", static item => MerchantManager.Instance?.SoldItems10m(item) ?? 0);
        RegisterForText("soldItems1d", "item_id", static item => MerchantManager.Instance?.SoldItems1d(item) ?? 0);
        Register("getSeafaringStartingSlotCount", [], _ => (int)WQProtoDatabase.GetSetting("SeafaringInitialOfferSlots"));

        foreach (var name in (string[])["averageMillActionsPerDay", "averageXpGainedPerDay", "averageItemsInStoragePerDay"])
            ProtoExpression.RegisterFunction(name, "", _ => 0);
    }

    private static object UpgradeStorage(string storageType)
    {
        if (!storageType.Equals("barn", StringComparison.OrdinalIgnoreCase) && !storageType.Equals("silo", StringComparison.OrdinalIgnoreCase))
            return false;
        FarmStorageManager.Upgrade(Enum.Parse<FarmStorageType>(storageType, true));
        return true;
    }

    /// <summary>The first of its kind counts.</summary>
    private static object IsConstructionComplete(string id)
    {
        foreach (var first in WQEntitiesManager.GetWorldEntitiesByProtoId(id))
            return first.Get<MultiStageBuilding>() is not { Complete: false };
        return false;
    }
}
