namespace Shopvane;

/// <summary>Harvesting: what is ready goes to the player, as long as barn and silo have room for it.</summary>
public partial class MillStage
{
    private const string Chest = "TreasureChest_01";

    /// <summary>Plays at a harvest.</summary>
    public ParticleSystem? particleSystem;

    private long _dooberTime;

    /// <summary>How many times the usual amount is ripe.</summary>
    private int Multiple => HasFriendsHelp && Mill?.lootItem != Chest ? 2 : 1;

    private Vector3 LootPlace => Owner.Position + new Vector3(0f, Get<BoxCollider>()?.WorldBounds.Size.Y ?? 0f, 0f);

    /// <summary>Whether there is room for the next harvest. If not, the player learns what would help.</summary>
    public bool CheckOverflow(int multiple) => Mill?.lootTableId is { } table && LootTableManager.HasRoomFor(table, multiple);

    public void Complete()
    {
        var multiple = Multiple;
        if (!Tap || !CheckOverflow(multiple))
            return;
        var doubled = IsCrop ? HelperBonus.DoubleCrops : IsAnimal ? HelperBonus.DoubleAnimals : 0;
        // A harvest that fits doesn't wait for more room because a companion happened to double it.
        if (HelperBonus.IsDoubled(doubled) && LootTableManager.Instance!.CheckRoomFor(Mill!.lootTableId!, multiple * 2).success)
            multiple *= 2;
        Harvest(multiple);
    }

    public void CloseDown()
    {
        if (Tap)
            Harvest(Multiple);
    }

    private void Harvest(int multiple)
    {
        if (Mill is not { lootTableId: { } table } mill)
            return;
        if (mill.marketCategory is 1 or 2)
            WQEngineNotifications.RaiseDeed(mill.marketCategory == 1 ? DeedKind.CropHarvested : DeedKind.AnimalHarvested);
        if (needFallCoins && !Lessons.IsFTUEActive() && Get<WQObstruction>() is { } ground)
            MillStageTreasureChest.Find(ground);
        _neighborId = "";
        ClearHelpCard();
        InventoryHelper.AddProgress(1);
        // This comes before the reward, so that no error on the way can give it twice.
        _startTime = Idle;
        // A lesson may have shortened the wait, but only for this one harvest.
        WaitTimeOverride = 0;
        _dooberTime = WQTime.CurrentUnix();
        var loot = mill.lootItem == Chest ? null : LootTableManager.Instance!.SpawnDoobersAt(
            table, LootPlace, 0f, multiple, harvest => HaoYouBangZhuDialog.LeaveOut(Key, mill.lootItem ?? "", harvest));
        if (particleSystem != null)
            particleSystem.Play();
        RaiseCollect(ProtoId, loot);
        RaiseObjectCollected(this, ProtoId);
        ArmTip();
        WQGameManager.RequestSaveUserBlob();
    }
}
