using System.Globalization;

namespace Shopvane;

/// <summary>Settings for sound, screen and language, the numbers that support asks for, and the way to start the whole game over.</summary>
public partial class GameSettingsDialog : Component
{
    /// <summary>Checked while music or sounds can be heard.</summary>
    public Checkbox musicToggle, sfxToggle;
    public Slider musicVolume, sfxVolume;
    public Checkbox fullScreenToggle;

    /// <summary>Checked while the game may show reminders on the desktop. Hidden in the edition that has none.</summary>
    public Checkbox reminderToggle;

    /// <summary>Checked while the HUD fades when nobody needs it.</summary>
    public Checkbox fadeToggle;

    /// <summary>How large the parts of the HUD are.</summary>
    public Slider signSize;
    public Label signSizeLabel;

    public Label playerIdLabel, versionLabel, buildIdLabel, languageLabel;
    public Button ResetProgressButton;

    /// <summary>Lead to web pages of the publisher. Each is hidden while there is no such page.</summary>
    public SceneObject? supportButton, blogButton, mailButton, rateButton, likeButton;

    /// <summary>Hidden while the publisher takes no gift codes.</summary>
    public SceneObject? giftCodeButton;
    public SceneObject? moreGamesButton;

    public static bool TakesGiftCodes => GoogleSymble.isGoogle || GameCenter.Instance is { isCode: 1 };

    public override void Start()
    {
        WQToaster.DismissAllToasters();
        Connect(musicToggle, musicVolume, ProtoSoundGroup.music, GameSounds.kMuteMusic, GameSounds.kMusicVolume);
        Connect(sfxToggle, sfxVolume, ProtoSoundGroup.fx, GameSounds.kMuteSFX, GameSounds.kSFXVolume);
        ShowFullScreen(Screen.IsFullScreen);
        fullScreenToggle.OnChanged = static isFull => Screen.IsFullScreen = isFull;
        Screen.FullScreenChanged += ShowFullScreen;
        reminderToggle.Owner.Active = !NotificationManager.IsOff;
        reminderToggle.IsOn = NotificationManager.AreRemindersOn;
        // The box also reports its first state, which must not answer the question that is still to come.
        reminderToggle.OnChanged = static isOn =>
        {
            if (isOn != NotificationManager.AreRemindersOn)
                NotificationManager.AreRemindersOn = isOn;
        };
        fadeToggle.IsOn = HudLook.Fades;
        fadeToggle.OnChanged = static isOn => HudLook.Fades = isOn;
        signSize.Value = (HudLook.Size - HudLook.Smallest) / (HudLook.Largest - HudLook.Smallest);
        signSize.OnChanged = share =>
        {
            HudLook.Size = float.Lerp(HudLook.Smallest, HudLook.Largest, share);
            ShowSignSize();
        };
        ShowSignSize();
        var account = PlayerId();
        playerIdLabel.Text = account == 0 ? GameText.Of("ui_NotRegistered") : account.ToString(CultureInfo.InvariantCulture);
        versionLabel.Text = DeviceInfo.Current.AppVersion;
        buildIdLabel.Text = WQAssetManager.LoadedManifest is { BuildTime: > 0 } manifest
            ? new DateTime(manifest.BuildTime).ToString("yyyy-MM-dd", CultureInfo.InvariantCulture)
            : "–";
        giftCodeButton.Show(TakesGiftCodes);
        moreGamesButton.Show(AdManager.IsOn);
        supportButton.Show(HasSupportPage);
        blogButton.Show(HasAddress(Blog));
        mailButton.Show(HasAddress(MailPage));
        rateButton.Show(HasAddress(RatingPage));
        likeButton.Show(HasAddress(LikePage));
        SetResetButtonVisibility(ExperimentManager.GetExperimentVariant("shopm_reset_onoff") != 2);
        ShowLanguage();
    }

    public override void Update()
    {
        if (ResetProgressButton.IsUsable != WQNetStatus.IsOnline())
            ResetProgressButton.IsUsable = WQNetStatus.IsOnline();
    }

    public override void OnDestroy() => Screen.FullScreenChanged -= ShowFullScreen;

    public void SetResetButtonVisibility(bool visible) => ResetProgressButton.Owner.Active = visible;

    /// <summary>Asks whether to start the whole game over, once the settings have closed.</summary>
    [Callable]
    public void OnResetGameClick()
    {
        if (!WQNetStatus.IsOnline())
        {
            ResetProgressButton.IsUsable = false;
            return;
        }
        WQUIManager.CloseDialog(Owner);
        DialogManager.Instance?.Add(static () => WQUIManager.Instance?.OpenCustomDialog<ResetProgressDialog>());
    }

    [Callable]
    public static void OnAccountClick() => AccountDialog.Open();

    [Callable]
    public static void OnSecondCopyClick() => WQUIManager.Instance?.OpenDialogByName("SecondCopy");

    [Callable]
    public void OnLanguageClick() => LanguageChoice.Open(ShowLanguage);

    private void ShowLanguage()
    {
        var chosen = VLocManager.NearestWithTexts(VLocManager.DefaultLocale);
        var name = VLocManager.SupportedLanguages.First(language => language.Code == chosen).NativeName;
        languageLabel.Text = PlayerLanguage.IsInUse ? name : GameText.Of("ui_NextStart", name);
    }

    private void ShowSignSize() => signSizeLabel.Text = HudLook.Size.ToString("0%", CultureInfo.InvariantCulture);

    /// <summary>Also called when the player changes to full screen by a key.</summary>
    private void ShowFullScreen(bool isFull)
    {
        if (fullScreenToggle.IsOn != isFull)
            fullScreenToggle.IsOn = isFull;
    }

    /// <summary>The account that the publisher knows the player by.</summary>
    private static ulong PlayerId() => GameCenter.Instance is not { } center ? 0 : GlobalConfigSingleton.UseNewRank ? center.realUid : center.kelbId;

    private static void Connect(Checkbox toggle, Slider level, ProtoSoundGroup group, string mute, string volume)
    {
        if (WQSoundManager.Instance is not { } sounds)
            return;
        toggle.IsOn = !sounds.GetGroupMute(group);
        level.Value = (float)Prefs.GetFloat(volume, 1.0);
        toggle.OnChanged = isHeard =>
        {
            sounds.SetGroupMute(group, !isHeard);
            Prefs.SetInt(mute, isHeard ? 0 : 1);
            WQGameManager.RequestSaveUserBlob();
        };
        level.OnChanged = loudness =>
        {
            sounds.SetGroupVolume(group, loudness);
            Prefs.SetFloat(volume, loudness);
            // A player who moves the volume wants to hear something.
            if (!toggle.IsOn)
                toggle.IsOn = true;
        };
    }
}
