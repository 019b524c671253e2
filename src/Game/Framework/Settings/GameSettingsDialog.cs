/*
 * Fills the settings dialog in Start and handles its controls. A sound checkbox acts at once on
 * the sound manager, the stored preference and the save. A language goes from OnLanguageClick
 * through the picker's onPick to OnLanguagePicked, which stores it and offers a restart when it
 * differs from the running locale.
 */
using System.Globalization;

namespace Shopvane;

/// <summary>Music and sounds on or off, and what a player tells us when something is wrong.</summary>
public partial class GameSettingsDialog : Component
{
    /// <summary>On while heard.</summary>
    public Checkbox musicToggle, sfxToggle;
    public Label playerIdLabel, versionLabel, buildIdLabel, languageLabel;

    public override void Start()
    {
        WQToaster.DismissAllToasters();
        Connect(musicToggle, ProtoSoundGroup.music, "mutemusic");
        Connect(sfxToggle, ProtoSoundGroup.fx, "mutesfx");
        // 0 stands for "no account" here, whether the game center is missing or its id is still 0.
        var account = PlayerId();
        playerIdLabel.Text = account == 0 ? GameText.Of("ui_NotRegistered") : account.ToString(CultureInfo.InvariantCulture);
        versionLabel.Text = DeviceInfo.Current.AppVersion;
        // BuildTime is read as DateTime ticks. Without a manifest, or with a time of 0, a dash is
        // shown instead of a date in the year 1.
        buildIdLabel.Text = WQAssetManager.LoadedManifest is { BuildTime: > 0 } manifest
            ? new DateTime(manifest.BuildTime).ToString("yyyy-MM-dd", CultureInfo.InvariantCulture)
            : "–";
        ShowLanguage();
    }

    [Callable]
    public void Close() => WQUIManager.Instance?.CloseDialog(Owner);

    [Callable]
    public void OnLanguageClick()
    {
        if (WQUIManager.Instance?.OpenDialogByName("LanguagePicker")?.Get<LanguagePicker>() is { } picker)
            picker.onPick += OnLanguagePicked;
    }

    private void OnLanguagePicked(string languageName, string languageCode)
    {
        // Stored before the question is asked, so the choice stands even if the player answers
        // "later".
        PlayerLanguage.Choose(languageCode);
        ShowLanguage();
        if (languageCode == VLocManager.Instance!.Locale)
            return;
        // Whoever picks another language may not read the present one well.
        var column = PlayerLanguage.ColumnOf(languageCode);
        if (WQGenericMultifunctionDialog.Open(Say("ui_Language"), Say("ui_StartAgain"), Say("ui_Now"), Say("ui_Later")) is { } question)
        {
            // Callbacks follow the order of the button texts: the first restarts, the second has
            // nothing to do. The back button counts as the second.
            question.SetButtonCallbacks([StartAgain, null]);
            question.HardwareBackButtonIndex = 1;
        }

        // Reads the column of the picked language, and turns a backslash followed by an n in the
        // table into a real line break.
        string Say(string key) => LanguageConfManager.Instance!.GetStrByLanguage(key, column).Replace(@"\n", "\n");
    }

    private static void StartAgain()
    {
        // The save must come before the reload, or progress since the last save could be lost.
        WQGameManager.Instance?.SaveUserBlob(true);
        WQGameManager.Reload();
    }

    private void ShowLanguage()
    {
        // Falls back to the nearest language that has texts. Its code must be in
        // SupportedLanguages, since First throws when nothing matches.
        var chosen = VLocManager.NearestWithTexts(VLocManager.DefaultLocale);
        var name = VLocManager.SupportedLanguages.First(language => language.Code == chosen).NativeName;
        languageLabel.Text = chosen == VLocManager.Instance!.Locale ? name : GameText.Of("ui_NextStart", name);
    }

    /// <summary>The account that the publisher knows the player by.</summary>
    private static ulong PlayerId() => GameCenter.Instance is not { } center ? 0 : GlobalConfigSingleton.UseNewRank ? center.realUid : center.kelbId;

    private static void Connect(Checkbox toggle, ProtoSoundGroup group, string preference)
    {
        var sounds = WQSoundManager.Instance;
        if (sounds == null)
            return;
        // The box shows the opposite of mute. It is set before the handler is attached, so that
        // showing the present state does not count as a change and ask for a save.
        toggle.IsOn = !sounds.GetGroupMute(group);
        toggle.OnChanged = isHeard =>
        {
            sounds.SetGroupMute(group, !isHeard);
            // The preference stores muting, not hearing: a ticked music box writes 0 to
            // "mutemusic", an unticked one writes 1.
            Prefs.SetInt(preference, isHeard ? 0 : 1);
            WQGameManager.RequestSaveUserBlob();
        };
    }
}
