namespace Shopvane;

/// <summary>Where what happens in the game becomes a sound cue. What belongs to one feature stands in its AddSounds.</summary>
public static class GameSounds
{
    public const string kMuteMusic = "mutemusic";
    public const string kMuteSFX = "mutesfx";
    public const string kMusicVolume = "volumemusic";
    public const string kSFXVolume = "volumesfx";

    private static bool isListening;

    /// <summary>The farm's tune by day: it has another for the holidays.</summary>
    public static string FarmMusic { get; set; } = "sndMusicFarm";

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
        WQGameNotifications.MarketSell += static (_, _, _) => Play("sndItemSell");
        WQGameNotifications.MarketBuy += static (_, _, _) => Play("sndMarketBuy");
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
                PlayOnFarm(sound);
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
            sounds.PlayStingerSoundEvent(
                soundId, [ProtoSoundGroup.fx, ProtoSoundGroup.music], WQSoundManager.kStingerRampDownTime, WQSoundManager.kStingerRampUpTime);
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

    /// <summary>The tune and the ambience of where the player is.</summary>
    public static void ChangePlace() => ChangePlace(IsInMarket);

    /// <summary>The market and the farm each have their own; visits and evenings on the farm sound calmer, and there is one for the holidays.</summary>
    private static void ChangePlace(bool isMarket)
    {
        var (music, ambience) = isMarket ? ("sndMusic", "sndAmbienceMarket") : (FarmMusic, "sndAmbienceFarm");
        if (MarketHud.isVisitMode || WQGameManager.VisitMode || !isMarket && DayNightCycle.IsNight)
            music = "sndMusicNight";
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

    public static void Play(string cue) => WQEngineNotifications.RaiseSound(cue);

    public static void PlayIf(bool condition, string cue)
    {
        if (condition)
            Play(cue);
    }
}
