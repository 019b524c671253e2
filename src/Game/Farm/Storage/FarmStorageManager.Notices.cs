namespace Shopvane;

/// <summary>What the player sees of it: the building that swallows goods, the notices that count, and the way to more room.</summary>
public partial class FarmStorageManager
{
    /// <summary>Below this part of the can the player hears also of water that was used.</summary>
    private const float LowWater = 0.25f;

    private const float NoRoomSeconds = 5f;

    private WQToaster? notice;
    private SceneObject? refusal;

    /// <summary>Changes show how full a storage is.</summary>
    [Runtime]
    public bool ToasterEnabled;

    /// <summary>Goods were refused: a notice tells which, and leads to the larger storage that they need.</summary>
    public static void TellOfNoRoom(StorageCheckResult refused)
    {
        // A stroke over ten ripe fields is refused ten times.
        if (Instance is not { } manager || manager.refusal != null)
            return;
        var type = StorageFor(refused);
        WQEngineNotifications.RaiseSound(type == FarmStorageType.Silo ? "sndSiloFull" : "sndBarnFull");
        var text = VLoc.T2("Dialogs", $"Storage_NoRoom_{type}", "items", Currency.Words([.. refused.itemOverflow])) ?? "";
        manager.refusal = ToasterHelper.ShowGenericActionToaster(
            text, VLoc.T("Dialogs", "Storage_MakeRoom") ?? "", () => ShowUpgradeDialog(refused), NoRoomSeconds);
    }

    /// <summary>The larger storage that refused goods need, or what else helps.</summary>
    public static void ShowUpgradeDialog(StorageCheckResult refused)
    {
        var type = StorageFor(refused);
        WQUIManager.Instance?.CloseAllDialogs(false);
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
        // Below an open window it would cover what is done there.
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

    /// <summary>Goods often come one after another: they share a notice. Who has not heard of the silo sees the barn alone.</summary>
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

    /// <summary>Some of its goods take no room: then nobody can say from where the count should start.</summary>
    private static bool IsNeedDelta(FarmStorageType type) => !GetItems(type).Any(static item => IsFreeOfRoom(item.Key));

    private static bool KnowsSilo()
    {
        var level = WQLevelManager.CurLevel;
        return level >= SiloManager.SiloTeaseLevel()
            && (level >= SiloManager.SiloUnlockLevel() || ExperimentManager.GetExperimentVariant("shopm_CropSilo_Teaser") > 1);
    }

    /// <summary>The latest notice, if it is of this kind and has not left. It may still wait for its turn.</summary>
    private T? Shown<T>() where T : Component => notice.Alive() is { IsLeaving: false } last ? last.Get<T>() : null;
}
