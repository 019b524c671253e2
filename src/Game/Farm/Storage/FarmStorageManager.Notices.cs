namespace Shopvane;

/// <summary>What the player sees of the storages: the building that swallows goods, the notices that count, and the way to more room.</summary>
public partial class FarmStorageManager
{
    /// <summary>The part of the can below which the player also hears of water that was used.</summary>
    private const float LowWater = 0.25f;

    private const float NoRoomSeconds = 5f;

    private WQToaster? notice;
    private SceneObject? refusal;

    /// <summary>Whether changes show how full a storage is.</summary>
    [Runtime]
    public bool ToasterEnabled;

    /// <summary>Tells which goods were refused, and leads to the larger storage that they need.</summary>
    public static void TellOfNoRoom(StorageCheckResult refused)
    {
        // One notice is enough: a stroke over ten ripe fields is refused ten times.
        if (Instance is not { } manager || manager.refusal != null)
            return;
        var type = StorageFor(refused);
        WQEngineNotifications.RaiseSound(type == FarmStorageType.Silo ? "sndSiloFull" : "sndBarnFull");
        var text = VLoc.T2("Dialogs", $"Storage_NoRoom_{type}", "items", Currency.Words([.. refused.itemOverflow])) ?? "";
        manager.refusal = ToasterHelper.ShowGenericActionToaster(
            text, VLoc.T("Dialogs", "Storage_MakeRoom") ?? "", () => ShowUpgradeDialog(refused), NoRoomSeconds);
    }

    /// <summary>Opens the larger storage that refused goods need, or tells what else helps.</summary>
    public static void ShowUpgradeDialog(StorageCheckResult refused)
    {
        var type = StorageFor(refused);
        WQUIManager.Instance?.CloseAllDialogs(immediately: false);
        if (MaxLevelReached(type))
            ToasterHelper.ShowInfoToaster(VLoc.T("Dialogs", type == FarmStorageType.Silo ? "NeedMoreSiloSpace" : "NeedMoreVaultSpace") ?? "", NoRoomSeconds);
        else
            StorageUpgradeDialog.Open(type);
        IAPManager_New.QueueOpenGiftDialog(GiftType.Storage);
    }

    private static FarmStorageType StorageFor(StorageCheckResult refused) =>
        SiloManager.Instance?.isSiloBuilt() == true && refused.itemOverflow.Keys.Any(IsSiloItem) ? FarmStorageType.Silo : FarmStorageType.Barn;

    private void OnStorageChange(FarmStorageType type, string itemName, int delta)
    {
        if (delta < 1)
            return;
        if (type == FarmStorageType.Barn)
            PlayOnBarnEvent.RaiseBarnEvent(PlayOnBarnEvent.EventID.DooberCollect);
        if (WQDooberTarget.GetDooberTarget(type == FarmStorageType.Silo ? "silo" : "barn") is { } building && Camera.Showing(building.Layer) != null)
            HarvestDooberHelper.React(building);
        WQGameNotifications.RaiseItemAddedToStorage();
        // Below an open window the notice would cover what the player does there.
        if (ToasterEnabled && (IsNearlyFull(type) || WQUIManager.Instance?.HasOpenWindow != true))
            TellOfGoods(type, delta);
    }

    private void TellOfWater(int before, int now)
    {
        if (now <= before && now > (int)(GetWaterLimit() * LowWater))
            return;
        if (Shown<WaterToaster>() is { } water)
            water.UpdateTargetValue(now);
        else
            notice = ToasterHelper.ShowWaterToaster(before, now);
    }

    /// <summary>Shows the new amount. Goods that come one after another share a notice. Players who have not heard of the silo only see the barn.</summary>
    private void TellOfGoods(FarmStorageType type, int delta)
    {
        var now = GetTotalItemsCount(type);
        var before = IsNeedDelta(type) ? now - delta : now;
        if (type == FarmStorageType.Barn && !KnowsSilo())
        {
            if (Shown<BarnToaster>() is { } barn)
                barn.UpdateTweenValue(now - delta, now);
            else
                notice = ToasterHelper.ShowBarnToaster(now - delta, now);
        }
        else if (Shown<CombinedStorageToaster>() is { } storage)
            storage.UpdateTweenValue(type, before, now);
        else
            notice = ToasterHelper.ShowStorageToaster(type, before, now);
    }

    /// <summary>Whether the count can start from the old amount. That isn't known when some of the goods take no room.</summary>
    private static bool IsNeedDelta(FarmStorageType type) => !GetItems(type).Any(static item => IsFreeOfRoom(item.Key));

    private static bool KnowsSilo()
    {
        var level = WQLevelManager.CurLevel;
        return level >= SiloManager.SiloTeaseLevel()
            && (level >= SiloManager.SiloUnlockLevel() || ExperimentManager.GetExperimentVariant("shopm_CropSilo_Teaser") > 1);
    }

    /// <summary>The latest notice, if it is of this kind and is not leaving. It may still wait for its turn.</summary>
    private T? Shown<T>() where T : Component => notice.Alive() is { IsLeaving: false } last ? last.Get<T>() : null;
}
