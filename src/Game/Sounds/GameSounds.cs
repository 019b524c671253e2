namespace Shopvane;

/// <summary>The one place where what happens in the game becomes a sound cue.</summary>
public static class GameSounds
{
    public const float POI_STARTED_AUDIO_DELAY_SEC = 6f;
    public const string kMuteMusic = "mutemusic";
    public const string kMuteSFX = "mutesfx";
    public const string kMusicVolume = "volumemusic";
    public const string kSFXVolume = "volumesfx";

    private static readonly string[] Chops = ["sndTreeChop1", "sndTreeChop2", "sndTreeChop3", "sndTreeChopFinal"];

    /// <summary>Customers come all the time: a chime for each would tire.</summary>
    private const double SecondsBetweenChimes = 20.0;

    private static readonly PerRun<double> nextChime = new(static () => 0.0);

    private static bool isListening;

    private static bool IsInMarket => MarketHud.Instance?.InSupermarket == true;

    /// <summary>Listens to the game's events from now on; once is enough, also after the game was loaded anew.</summary>
    public static void AddGameSounds()
    {
        if (isListening)
            return;
        isListening = true;
        WQEntityChunkManager.LoadAddedEntitiesComplete += static () =>
        {
            ApplySavedLevels();
            PlayStinger("sndGameLoad");
        };
        WQEngineNotifications.EnterSuperMarket += ChangePlace;
        WQGameManager.VisitModeChanged += static _ => ChangePlace();
        DayNightCycle.NightChanged += static isNight =>
        {
            ChangePlace();
            if (!isNight)
                PlayOnFarm("sndRooster");
        };
        AddRewardSounds();
        Pointer.Tapped += OnTap;
        TapReactionSound.OnPlaySound += Play;
        PlaySoundOnEvent.OnPlaySound += Play;
        ResourceCollect.ResourceCollectTap += static tapped => PlayIfSet(tapped.onTapSoundId);
        InnController.InnControllerTap += static inn => PlayIfSet(inn.onTapSoundId);
        AddMarketSounds();
        AddFarmSounds();
        AddQuestSounds();
        WQDialog.DialogOpening += static (dialog, slides) =>
            PlayIf(dialog.Get<WQDialog>() != null && dialog.Get<QXFamily.FamilyNetTip>() == null, slides ? "sndUISidebarIn" : "sndUIAlert");
        WQDialog.DialogClosing += static (dialog, slides) => PlayIf(slides && dialog.Get<WQDialog>() != null, "sndUISidebarOut");
        WQToaster.GlobalDeployBegin += OnNotice;
        WQEngineNotifications.PlacementDone += static (_, result) => PlayIf(result, "sndPlaceBuilding");
        WQEngineNotifications.EntitySell += static _ => Play("sndAlertDelete");
        WQEngineNotifications.EntitySellPrompt += static _ => Play("sndUIBuildingDelete");
        // What has flown to its counter leaves "doobers" for the purse: nothing is spent.
        WQEngineNotifications.ResourceChanged += static (inventory, item, _, delta, _) =>
            PlayIf(delta < 0 && inventory != "doobers" && item == WQProtoDatabase.GetSetting("HardCostCurrency")?.stringValue, "sndCrownBuy");
        WQEngineNotifications.OnTruckEvent += OnTruck;
        WQGameNotifications.TruckHander += static (sound, start) =>
        {
            if (start)
                Play(sound);
            else
                WQEngineNotifications.StopSound(sound);
        };
        foreach (var feature in Feature.All)
            feature.AddSounds();
    }

    /// <summary>Plays a cue while everything else falls silent.</summary>
    public static void PlayStinger(string soundId)
    {
        if (WQSoundManager.Instance is { } sounds)
            sounds.PlayStingerSoundEvent(soundId, [ProtoSoundGroup.fx, ProtoSoundGroup.music], WQSoundManager.kStingerRampDownTime, WQSoundManager.kStingerRampUpTime);
    }

    public static void PlayIfSet(string? soundId) => PlayIf(!string.IsNullOrEmpty(soundId), soundId!);

    /// <summary>What goes on there by itself is heard by who is there, not in the market or on the farms of others.</summary>
    public static void PlayOnFarm(string cue) => PlayIf(!IsInMarket && !WQGameManager.VisitMode, cue);

    /// <summary>Takes the player's choice of silence from the preferences.</summary>
    public static void ApplySavedLevels()
    {
        if (WQSoundManager.Instance is not { } sounds)
            return;
        sounds.SetGroupMute(ProtoSoundGroup.music, Prefs.GetInt(kMuteMusic) == 1);
        sounds.SetGroupMute(ProtoSoundGroup.fx, Prefs.GetInt(kMuteSFX) == 1);
        sounds.SetGroupVolume(ProtoSoundGroup.music, (float)Prefs.GetFloat(kMusicVolume, 1.0));
        sounds.SetGroupVolume(ProtoSoundGroup.fx, (float)Prefs.GetFloat(kSFXVolume, 1.0));
    }

    /// <summary>The game is silent while a film plays, until the saved mutes are applied again.</summary>
    public static void MuteForFilm()
    {
        WQSoundManager.Instance?.SetGroupMute(ProtoSoundGroup.music, true);
        WQSoundManager.Instance?.SetGroupMute(ProtoSoundGroup.fx, true);
    }

    private static void AddRewardSounds()
    {
        WQDoober.DooberDropped += static item => Play(item == "treasureChest" ? "sndCollectTreasure" : "sndDooberXP");
        WQDoober.DooberCollected += static item =>
        {
            if (ItemManager.Instance?.GetItem(item) is { } record)
                PlayIfSet(string.IsNullOrEmpty(record.dooberCollectSound) ? "sndUIDooberCollect" : record.dooberCollectSound);
        };
        WQDoober.DooberToHUDTweenComplete += static item =>
            Play(item switch { "coin" => "sndDooberCoin", "Water_01" => "sndDooberWater", _ => "sndDooberXP" });
    }

    private static void AddMarketSounds()
    {
        WQGameNotifications.MarketSell += static (_, _, _) => Play("sndItemSell");
        DragonMerchantDialog.OnDragonMerchantOrderComplete += static _ => Play("sndWitchSellItem");
        DragonMerchantDialog.OnDragonMerchantAllOrdersComplete += static _ => Play("sndWitchOrdersComplete");
        MerchantOfferCell.OnMerchantItemSold += static (_, _, _, _) => Play("sndStamp");
        MerchantOfferCell.OnMerchantItemDismiss += static _ => Play("sndSelectInvalid");
        WQGameNotifications.MarketBuy += static (_, _, _) => Play("sndMarketBuy");
        MarketTruck.OnTruckAnim += static isLeaving => PlayOnFarm(isLeaving ? "sndTruckStart" : "sndTruckStop");
        MarketNotifications.NpcEnterMarket += OnCustomerEnters;
        MarketNotifications.EnterPlacement += static (isPickedUp, _) => Play(isPickedUp ? "sndSelectToMove" : "sndPlaceBuilding");
        MarketNotifications.NpcExistGoods += static () => PlayIf(MarketHud.showAllDoober, "sndCustomerHappy");
        MarketNotifications.NpcCannotBuyGood += static () => PlayIf(MarketHud.showAllDoober, "sndCustomerUpset");
        MarketNotifications.NpcPayMarket += static () => PlayIf(MarketHud.showAllDoober, "sndCustomerPays");
        StoreHouseManager.OnStoreHouseStockGoods += static _ => Play("sndTruckStart");
        MarketNotifications.MarketLevelUp += static _ => PlayIf(MarketHud.upgrade, "sndWorldExpand");
        MarketNotifications.MarketShelfHotSell += static hotSell => PlayIf(hotSell, "sndHotSale");
        MarketNotifications.MarketPriseLevel += static _ => Play("sndLevelUp");
        MarketNotifications.MarketShelveLevelUp += static (_, _) => Play("sndShelfUpgraded");
        WQGameNotifications.CraftingJobDone += static (_, _) => Play("sndCraftFinish");
        CraftingDialog.OnCraftingDialogResourceStartHold += static _ => Play("sndCraftResources");
        WQGameNotifications.CraftReadyToCollect += static () => PlayOnFarm("sndCraftReadyToCollect");
        WQGameNotifications.CraftingJobStarted += static (_, _) => Play("sndCraftStart");
        WQGameNotifications.StorageUpgrade += static _ => Play("sndCastleUpgrade");
        WQGameNotifications.ItemAddedToStorage += static () => Play("sndItemAddedToStorage");
        WQGameNotifications.OnStorageDeleteResource += static (_, _, _) => Play("sndAlertDelete");
        WQGameNotifications.OpenStorageUI += static _ => Play("sndBarnTap");
    }

    private static void AddFarmSounds()
    {
        HoldToEdit.OnStartHold += static _ => Play("sndSelectToMove");
        HoldToEdit.OnCancelHold += static _ => Play("sndSelectIncomplete");
        HoldToEdit.OnStartEdit += static _ => Play("sndSelectComplete");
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
            if (!FTUEManager.IsFTUEActive())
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
    }

    /// <summary>Stones and thorns have one of their own; all else is wood.</summary>
    private static string? SoundOfDebris(string id) =>
        id.Contains("Stones") ? "sndHitStone" : id.Contains("Thorn") ? "sndHitLeaves" : null;

    private static void PlayHarvest(string id) => PlayIfSet((WQProtoDatabase.GetDataByTypeAndId<ProtoData>(id) as IProtoHarvestable)?.collectSound);

    private static void AddQuestSounds()
    {
        LevelUpDialog.LevelUpDialogShown += static () => Play("sndLevelUp");
        WQEngineNotifications.QuestEvent += static (id, step) =>
        {
            if (step == WQQuestEventType.ACTIVE)
                Play("sndQuestInitiated");
            else if (step == WQQuestEventType.COMPLETE)
                PlayIfSet(WQProtoDatabase.GetDataByTypeAndId<ProtoQuest>(id)?.completeSoundId);
        };
        WQGameNotifications.AdventureEvent += static (_, step, _, _, sound) =>
        {
            if (!string.IsNullOrEmpty(sound) && WQSoundManager.Instance is { } sounds)
                sounds.QueueSoundEvent(sound, POI_STARTED_AUDIO_DELAY_SEC);
            if (step == "started")
                PlayStinger("sndPOIstart");
        };
        RuinBehavior.RuinBehaviorTap += static _ => Play("sndSelectPOI");
        FarmSceneFastFinish.FarmSceneReady += static () => PlayOnFarm("sndPOIReady");
        FarmSceneCollectDialog.OnAdventureCollectOpen += static () => PlayStinger("sndPOIfinish");
        WQGameNotifications.HeroIntroShown += static () => PlayStinger("sndNewHero");
    }

    private static void OnTap(SceneObject target)
    {
        if (target.Get<Checkbox>() is { } box)
            Play(box.group != null ? "sndTab" : "sndTap");
        else if (target.Get<Button>() is { } button)
            Play(button.IsUsable ? "sndTap" : "sndSelectIncomplete");
    }

    private static void OnNotice(WQToaster notice)
    {
        if (notice.Get<UnlockToaster>() != null)
            Play("sndSelectIncomplete");
        // What answers a tap has been heard already.
        else if (!Pointer.WentUp)
            Play("sndNotice");
    }

    private static void OnCustomerEnters()
    {
        if (!MarketHud.showAllDoober || Clock.Time < nextChime.Value)
            return;
        nextChime.Value = Clock.Time + SecondsBetweenChimes;
        Play("sndDoorChime");
    }

    /// <summary>The tune and the ambience of where the player is.</summary>
    public static void ChangePlace() => ChangePlace(IsInMarket);

    /// <summary>The market and the farm each have their own; visits and evenings on the farm sound calmer, and there is one for the holidays.</summary>
    private static void ChangePlace(bool isMarket)
    {
        var (music, ambience) = isMarket ? ("sndMusic", "sndAmbienceMarket") : ("sndMusicFarm", "sndAmbienceFarm");
        if (MarketHud.isVisitMode || WQGameManager.VisitMode || !isMarket && DayNightCycle.IsNight)
            music = "sndMusicNight";
        else if (!isMarket && MoneyTreeScript.IsFestive)
            music = "sndshengdan";
        Loop(ProtoSoundGroup.music, music);
        Loop(ProtoSoundGroup.fx, ambience);
        SuperMarket.SetBGMusicPitch(SuperMarket.Mode());
    }

    /// <summary>Goes on without end, in place of what did so far in its group.</summary>
    public static void Loop(ProtoSoundGroup group, string cue)
    {
        var playing = WQSoundManager.Instance?.GetLoopingSounds(group)?.OfType<ProtoSound>().Select(sound => sound.id).ToList() ?? [];
        // Nothing sounds yet while the game loads: it begins with the market's by itself.
        if (playing.Count == 0 || playing.Contains(cue))
            return;
        foreach (var other in playing)
            WQSoundManager.Instance!.StopLoopingSound(group, other);
        Play(cue);
    }

    private static void OnTruck(string state)
    {
        Play("snd" + state);
        if (state is "TruckStop" or "truckDestroyed" && WQSoundManager.Instance is { } sounds)
            sounds.StopLoopingSound(ProtoSoundGroup.fx, "sndTruckIdleLoop");
    }

    private static void Play(string cue) => WQEngineNotifications.RaiseSound(cue);

    private static void PlayIf(bool condition, string cue)
    {
        if (condition)
            Play(cue);
    }
}
