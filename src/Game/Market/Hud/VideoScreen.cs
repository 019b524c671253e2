namespace Shopvane;

/// <summary>Shows a short film. Players who close it before its end get nothing.</summary>
public class VideoScreen : Component
{
    public const float Seconds = 6f;

    public Slider progress;
    public Label promise;

    /// <summary>The film's own sound.</summary>
    public AudioSource tune;

    private Action? reward, skipped;
    private float seen;

    /// <param name="text">Why it is worth watching, as a key of the language table.</param>
    /// <param name="left">Runs when the film was closed before its end.</param>
    public void Play(string text, Action watched, Action? left = null)
    {
        promise.Text = GameText.Of(text);
        (reward, skipped) = (watched, left);
        tune.clip = WQAssetManager.Load<SoundClip>("Sounds/film");
        tune.mute = Prefs.GetInt(GameSounds.kMuteSFX) == 1;
        tune.volume *= (float)Prefs.GetFloat(GameSounds.kSFXVolume, 1.0);
        tune.Play();
        GameSounds.MuteForFilm();
    }

    public override void Update()
    {
        if (reward is not { } earned)
            return;
        seen += Clock.UnscaledDelta;
        progress.Value = Math.Min(1f, seen / Seconds);
        if (seen < Seconds)
            return;
        skipped = null;
        OnClose();
        earned();
    }

    [Callable]
    public void OnClose()
    {
        reward = null;
        WQUIManager.CloseDialog(Owner);
    }

    /// <summary>Called by the dialog, whatever closes it.</summary>
    [Callable]
    public void OnDialogClosing()
    {
        tune.Stop();
        GameSounds.ApplySavedLevels();
        skipped?.Invoke();
        skipped = null;
    }
}
