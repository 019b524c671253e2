namespace Shopvane;

/// <summary>A card with a tune to listen to. Everything else is silent meanwhile.</summary>
public sealed class MusicPromoMOTD : DialogMOTD
{
    private const float PreviewVolume = 0.8f;

    public SceneObject PlayButton, PauseButton;

    /// <summary>Hidden if the song can't be bought.</summary>
    public SceneObject MusicStoreButton;

    /// <summary>The beginning of the names of two runtime values: one names the tune, and the other the page that sells it.</summary>
    public string VRuntimeKey = "";

    private AudioSource song;
    private bool isSilent;

    private string StorePage => SavedValue.Read(WQVRuntime.Current, $"{VRuntimeKey}_Store_{GameHelper.PlatformId}", "");

    public override void Awake()
    {
        song = Owner.Add<AudioSource>();
        song.volume = PreviewVolume;
        var tune = "Sounds/" + SavedValue.Read(WQVRuntime.Current, VRuntimeKey + "_MP3", "");
        song.clip = Assets.Exists<SoundClip>(tune) ? Assets.Load<SoundClip>(tune) : null;
        MusicStoreButton.Active = StorePage.Length > 0;
    }

    public override void OnDestroy() => SetSilent(isWanted: false);

    public override void Update()
    {
        PauseButton.Active = song.IsPlaying && !song.IsPaused;
        PlayButton.Active = !PauseButton.Active;
        SetSilent(PauseButton.Active);
    }

    [Callable]
    public void OnPreviewSongClicked()
    {
        if (song.IsPaused)
            song.Resume();
        else
            song.Play();
    }

    [Callable]
    public void OnPauseSongClicked() => song.Pause();

    [Callable]
    public void OnGoToMusicStore() => GameSettingsDialog.VisitUrl(StorePage);

    private void SetSilent(bool isWanted)
    {
        if (isSilent == isWanted)
            return;
        isSilent = isWanted;
        if (isSilent)
            GameSounds.MuteForFilm();
        else
            GameSounds.ApplySavedLevels();
    }
}
