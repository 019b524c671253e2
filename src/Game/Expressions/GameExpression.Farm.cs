namespace Shopvane;

/// <summary>Functions about the farm: who lives there, what stands there, and which land belongs to it.</summary>
public static partial class GameExpression
{
    private static void RegisterFarm()
    {
        Register("getVaultLimit", [], _ => (float)FarmStorageManager.CurrentItemLimit(FarmStorageType.Barn));
        RegisterForText("upgradeStorage", "storageType", UpgradeStorage);
        RegisterForText("lacksMaterial", "item_id", LacksMaterial);
        Register("canPurchaseFGWP", ["flagId", "protoId"], args =>
            args[0] is string flag && InventoryHelper.GetFlag(flag) is > 0 and var allowed
            && WQEntitiesManager.GetWorldEntitiesByProtoId(args[1] as string ?? "").Count < allowed);
        RegisterForText("isConstructionComplete", "item_id", IsConstructionComplete);
        RegisterForText("isExpansionPurchased", "expansionId", static id =>
            LandExpansionManager.Instance?.IsPurchased(LandExpansionManager.getProtoLandId(id)) ?? false);

        Register("getExpansionCount", [], static _ => LandExpansionManager.Instance?.PurchasedExpansionCount() ?? 0);
        RegisterForText("isHeroSpawned", "hero_id", IsHeroHere);
        RegisterForText("isFarmhandSpawned", "heroId", IsHeroHere);
        RegisterForText("getNumHeroesByType", "hero_type", CountHeroes);
        Register("getMasteryLevel", ["level"], static args => HeroManager.Instance?.GetMasteryAbove((int)args[0]!) ?? 0);
        Register("isPOIExploredByHero", ["poiId", "heroId"], static args =>
            HeroManager.Instance?.GetHeroesAtLocation((string)args[0]!).Contains((string)args[1]!) ?? false);

        RegisterForText("IsMerchantOpen", "merchant_id", MerchantManager.IsMerchantOpen);
        Register("IsDragonMerchantOpen", [], static _ => DragonMerchantBehavior.IsDragonMerchantOpen());
        Register("IsTrollMerchantOpen", [], static _ => TrollMerchantBehavior.IsTrollMerchantOpen());
        Register("IsPikesBargeOpen", [], static _ => PikesMerchantComponent.IsPikesBargeOpen());
        RegisterForText("soldItems10m", "item_id", static item => MerchantManager.Instance?.SoldItems10m(item) ?? 0);
        RegisterForText("soldItems1d", "item_id", static item => MerchantManager.Instance?.SoldItems1d(item) ?? 0);
        Register("getSeafaringStartingSlotCount", [], _ => (int)WQProtoDatabase.GetSetting("SeafaringInitialOfferSlots"));

        RegisterAverage("averageMillActionsPerDay", static tracker => tracker.MillActionsPerDay);
        RegisterAverage("averageXpGainedPerDay", static tracker => tracker.XpGainedPerDay);
        RegisterAverage("averageItemsInStoragePerDay", static tracker => tracker.ItemsInStoragePerDay);
    }

    private static void RegisterAverage(string name, Func<EngagementTracker, EngagementTracker.ExponentialPeriodicAverage> average) =>
        ProtoExpression.RegisterFunction(name, "", _ => EngagementTracker.Instance is { } tracker ? (int)average(tracker).CurrentAverage : 0);

    /// <summary>Whether the player should find more of a material. Found materials must not fill the barn, but later more of them are used at once.</summary>
    private static object LacksMaterial(string id)
    {
        var enough = (float)WQProtoDatabase.GetSetting("MaterialsToFind")
            + (float)WQProtoDatabase.GetSetting("MaterialsToFindPerLevel") * WQLevelManager.CurLevel;
        return InventoryHelper.CountOf(id) < enough;
    }

    private static object UpgradeStorage(string storageType)
    {
        if (!storageType.Equals("barn", StringComparison.OrdinalIgnoreCase) && !storageType.Equals("silo", StringComparison.OrdinalIgnoreCase))
            return false;
        FarmStorageManager.Upgrade(Enum.Parse<FarmStorageType>(storageType, ignoreCase: true));
        return true;
    }

    private static object IsHeroHere(string id) => HeroManager.Instance?.GetHero(id) != null;

    /// <summary>Counts the player's own heroes of a type. An unknown type means farm hands.</summary>
    private static object CountHeroes(string type)
    {
        Enum.TryParse(type, out HeroType kind);
        return WQProtoDatabase.All<ProtoHero>().Count(hero => hero.heroType == kind && HeroManager.Instance?.GetHero(hero.id) is { IsPlayers: true });
    }

    /// <summary>Whether a building is complete. Only the first of its kind counts.</summary>
    private static object IsConstructionComplete(string id)
    {
        foreach (var first in WQEntitiesManager.GetWorldEntitiesByProtoId(id))
            return first.Get<MultiStageBuilding>() is not { Complete: false };
        return false;
    }
}
