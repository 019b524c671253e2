using System.Globalization;

namespace Shopvane;

/// <summary>Music and sounds on or off, and what a player tells us when something is wrong.</summary>
public class GameSettingsDialog : Component
{
    /// <summary>On while heard.</summary>
    public Checkbox musicToggle, sfxToggle;
    public Label playerIdLabel, versionLabel, buildIdLabel, languageLabel;

    public override void Start()
    {
        WQToaster.DismissAllToasters();
        MarketHudTween.RaiseTween(HUDTweenType.disperse);
        Connect(musicToggle, ProtoSoundGroup.music, "mutemusic");
        Connect(sfxToggle, ProtoSoundGroup.fx, "mutesfx");
        var account = PlayerId();
        playerIdLabel.Text = account == 0 ? LanguageConfManager.GetLanguageStrByKeyT("ui_NotRegistered") : account.ToString(CultureInfo.InvariantCulture);
        versionLabel.Text = DeviceInfo.Current.AppVersion;
        buildIdLabel.Text = WQAssetManager.LoadedManifest is { BuildTime: > 0 } manifest
            ? new DateTime(manifest.BuildTime).ToString("yyyy-MM-dd", CultureInfo.InvariantCulture)
            : "–";
        languageLabel.Text = LanguageMgr.Instance!.CurLanguageType switch
        {
            SystemLanguage.Chinese => "中文",
            SystemLanguage.Japanese => "日本語",
            SystemLanguage.Korean => "한국어",
            _ => "English",
        };
    }

    public override void OnDestroy() => MarketHudTween.RaiseReset(HUDTweenType.disperse);

    [Callable]
    public void Close() => WQUIManager.Instance?.CloseDialog(Owner);

    /// <summary>The account that the publisher knows the player by.</summary>
    private static ulong PlayerId() => GameCenter.Instance is not { } center ? 0 : GlobalConfigSingleton.UseNewRank ? center.realUid : center.kelbId;

    private static void Connect(Checkbox toggle, ProtoSoundGroup group, string preference)
    {
        var sounds = WQSoundManager.Instance;
        if (sounds == null)
            return;
        toggle.IsOn = !sounds.GetGroupMute(group);
        toggle.OnChanged = isHeard =>
        {
            sounds.SetGroupMute(group, !isHeard);
            Prefs.SetInt(preference, isHeard ? 0 : 1);
            WQGameManager.RequestSaveUserBlob();
        };
    }
}
