namespace Shopvane;

/// <summary>Turns what happens in the game into sound cues. Those of a single feature are in its AddSounds.</summary>
public static class GameSounds
{
    public const string kMuteMusic = "mutemusic";
    public const string kMuteSFX = "mutesfx";
    public const string kMusicVolume = "volumemusic";
    public const string kSFXVolume = "volumesfx";

    private static readonly PerRun<string> farmMusic = new(static () => "sndMusicFarm");
    private static bool isListening;

    /// <summary>The farm's tune by day. There is another one for the holidays.</summary>
    public static string FarmMusic
    {
        get => farmMusic.Value;
        set => farmMusic.Value = value;
    }

    /// <summary>Starts to listen to the game's events. Once is enough, even if the game is loaded anew.</summary>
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
        // What has flown to its counter moves from "doobers" to the purse, so nothing is spent.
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

    /// <summary>Plays a cue for something that happens on the farm by itself. It can't be heard in the market or on the farms of others.</summary>
    public static void PlayOnFarm(string cue) => PlayIf(!OnTheFarm.IsFar && !WQGameManager.VisitMode, cue);

    /// <summary>Applies the volumes and mutes that the player has chosen.</summary>
    public static void ApplySavedLevels()
    {
        if (WQSoundManager.Instance is not { } sounds)
            return;
        sounds.SetGroupMute(ProtoSoundGroup.music, Prefs.GetInt(kMuteMusic) == 1);
        sounds.SetGroupMute(ProtoSoundGroup.fx, Prefs.GetInt(kMuteSFX) == 1);
        sounds.SetGroupVolume(ProtoSoundGroup.music, (float)Prefs.GetFloat(kMusicVolume, 1.0));
        sounds.SetGroupVolume(ProtoSoundGroup.fx, (float)Prefs.GetFloat(kSFXVolume, 1.0));
    }

    /// <summary>How loud the player wants the music, or all other sounds. For what is heard before the game is loaded.</summary>
    public static float ChosenVolume(ProtoSoundGroup group)
    {
        var (mute, volume) = group == ProtoSoundGroup.music ? (kMuteMusic, kMusicVolume) : (kMuteSFX, kSFXVolume);
        return Prefs.GetInt(mute) == 1 ? 0f : (float)Prefs.GetFloat(volume, 1.0);
    }

    /// <summary>Silences the game while a film plays, until <see cref="ApplySavedLevels"/> is called.</summary>
    public static void MuteForFilm()
    {
        WQSoundManager.Instance?.SetGroupMute(ProtoSoundGroup.music, true);
        WQSoundManager.Instance?.SetGroupMute(ProtoSoundGroup.fx, true);
    }

    /// <summary>Plays the tune and the ambience of the place where the player is.</summary>
    public static void ChangePlace() => ChangePlace(OnTheFarm.IsFar);

    /// <summary>Repeats a cue without end, in place of the one that was repeated in its group so far.</summary>
    public static void Loop(ProtoSoundGroup group, string cue)
    {
        var playing = WQSoundManager.Instance?.GetLoopingSounds(group)?.OfType<ProtoSound>().Select(sound => sound.id).ToList() ?? [];
        // Nothing plays yet while the game loads: it begins with the market's sounds by itself.
        if (playing.Count == 0 || playing.Contains(cue))
            return;
        foreach (var other in playing)
            WQSoundManager.Instance!.StopLoopingSound(group, other);
        Play(cue);
    }

    public static void Play(string cue) => WQEngineNotifications.RaiseSound(cue);

    public static void PlayIf(bool condition, string cue)
    {
        if (condition)
            Play(cue);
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
        // If the notice answers a tap, that was heard already.
        else if (!Pointer.WentUp)
            Play("sndNotice");
    }

    /// <summary>Market and farm each have a tune and an ambience. On visits, and in the evening on the farm, the tune is calmer.</summary>
    private static void ChangePlace(bool isMarket)
    {
        var (music, ambience) = isMarket ? ("sndMusic", "sndAmbienceMarket") : (FarmMusic, "sndAmbienceFarm");
        if (MarketHud.isVisitMode || WQGameManager.VisitMode || !isMarket && DayNightCycle.IsNight)
            music = "sndMusicNight";
        Loop(ProtoSoundGroup.music, music);
        Loop(ProtoSoundGroup.fx, ambience);
        SuperMarket.SetBGMusicPitch(SuperMarket.Mode());
    }

    private static void OnTruck(string state)
    {
        Play("snd" + state);
        if (state is "TruckStop" or "truckDestroyed" && WQSoundManager.Instance is { } sounds)
            sounds.StopLoopingSound(ProtoSoundGroup.fx, "sndTruckIdleLoop");
    }
}
