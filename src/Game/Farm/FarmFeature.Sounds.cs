using static Shopvane.GameSounds;

namespace Shopvane;

/// <summary>What is heard on the farm.</summary>
public sealed partial class FarmFeature
{
    private const float SecondsBeforeStory = 6f;

    private static readonly string[] Chops = ["sndTreeChop1", "sndTreeChop2", "sndTreeChop3", "sndTreeChopFinal"];

    public override void AddSounds()
    {
        MarketTruck.OnTruckAnim += static isLeaving => PlayOnFarm(isLeaving ? "sndTruckStart" : "sndTruckStop");
        HoldToEdit.OnStartHold += static _ => Play("sndSelectToMove");
        HoldToEdit.OnCancelHold += static _ => Play("sndSelectIncomplete");
        HoldToEdit.OnStartEdit += static _ => Play("sndSelectComplete");
        LootTableManager.TreasureChestDropped += static _ => PlayOnFarm("sndCollectTreasure");
        TreasureChestController.OnRewardsApplied += static _ => Play("sndCollectTreasure");
        EntityPlacementController.SlamAnimationStarted += static () => Play("sndPlaceBuilding");
        MillStage.ObjectToolTap += static stage => PlayIfSet(stage.onTapToolInteractSound);
        MillStage.ObjectToolCompleteTap += static stage => PlayIfSet(stage.onTapToolCompleteSound);
        MillStage.ObjectWaitStarted += static (_, _) => Play("sndMillStarted");
        MillStage.ObjectWaitComplete += static _ => PlayOnFarm("sndMillReady");
        MillStage.Collect += static (id, _) => PlayHarvest(id);
        ObjectToolInteractStage.ObjectToolTap += static stage => PlayIfSet(stage.onTapToolInteractSound);
        ObjectToolInteractStage.ObjectToolCompleteTap += static stage => PlayIfSet(stage.onTapToolCompleteSound);
        ObjectWaitStage.ObjectWaitComplete += static _ => PlayOnFarm("sndMillReady");
        ObjectTapStage.Collect += static (id, _) => PlayHarvest(id);
        WQGameNotifications.LandExpansionHighlight += static ids => PlayIf(ids != null, "sndSelectGloom");
        WQGameNotifications.LandExpansionDegloom += static ids => PlayIf(ids != null, "sndWorldExpand");
        WQGameNotifications.LandExpansion += static (_, step) =>
        {
            if (!Lessons.IsFTUEActive())
                PlayIfSet(step switch { "started" => "sndExpansionBought", "completed" => "sndExpansionGoatsAppear", _ => null });
        };
        MultiStageConstructionSite.ConstructionStageComplete += static (building, stage, _) =>
            PlayIfSet((building.Data, stage) switch
            {
                (ProtoRuin { ruinType: RuinType.PrizedAnimal }, 0 or 1) => "sndPlacePrizedAnimal",
                (ProtoRuin { ruinType: RuinType.PrizedAnimal }, 2) => "sndPrizedAnimalFinish",
                (ProtoRuin, 0) => null,
                (ProtoRuin, 1) or (_, 2) => "sndBuildingComplete",
                (_, 0) => "sndConstructionStart",
                (_, 1) => building.ProtoInstanceName is "Vault" or "Keep" ? "sndCastleUpgrade" : "sndConstruction",
                _ => null,
            });
        WQGameNotifications.ClearDebris += static id => Play(SoundOfDebris(id) ?? "sndTreeFalling");
        WQGameNotifications.StartClearDebris += static id => Play(SoundOfDebris(id) ?? Chops[Rng.Range(0, Chops.Length)]);
        WQGameNotifications.CraftingJobDone += static (_, _) => Play("sndCraftFinish");
        CraftingDialog.OnCraftingDialogResourceStartHold += static _ => Play("sndCraftResources");
        WQGameNotifications.CraftReadyToCollect += static () => PlayOnFarm("sndCraftReadyToCollect");
        WQGameNotifications.CraftingJobStarted += static (_, _) => Play("sndCraftStart");
        WQGameNotifications.StorageUpgrade += static _ => Play("sndCastleUpgrade");
        WQGameNotifications.ItemAddedToStorage += static () => Play("sndItemAddedToStorage");
        WQGameNotifications.OnStorageDeleteResource += static (_, _, _) => Play("sndAlertDelete");
        WQGameNotifications.OpenStorageUI += static _ => Play("sndBarnTap");
        WQGameNotifications.AdventureEvent += static (_, step, _, _, sound) =>
        {
            if (!string.IsNullOrEmpty(sound) && WQSoundManager.Instance is { } sounds)
                sounds.QueueSoundEvent(sound, SecondsBeforeStory);
            if (step == "started")
                PlayStinger("sndPOIstart");
        };
        RuinBehavior.RuinBehaviorTap += static _ => Play("sndSelectPOI");
        FarmSceneFastFinish.FarmSceneReady += static () => PlayOnFarm("sndPOIReady");
        FarmSceneCollectDialog.OnAdventureCollectOpen += static () => PlayStinger("sndPOIfinish");
    }

    /// <summary>The sound of stones and of thorns; null for everything else, which is wood.</summary>
    private static string? SoundOfDebris(string id) =>
        id.Contains("Stones") ? "sndHitStone" : id.Contains("Thorn") ? "sndHitLeaves" : null;

    private static void PlayHarvest(string id) => PlayIfSet((WQProtoDatabase.GetDataByTypeAndId<ProtoData>(id) as IProtoHarvestable)?.collectSound);
}
