namespace Shopvane;

/// <summary>The content of the small window over something that takes time: what it will be, how long that takes, and what ends the wait at once.</summary>
public class FastFinishWindow : Component
{
    private const int MostCounted = 99;

    public Sprite? icon;
    public Label? title, timeLeft, price, seeds;
    public Slider? progress;

    /// <summary>Grey when the player has no seed.</summary>
    public SceneObject? seedButton;

    [Runtime] public Action? Finish, UseSeed;

    private int shownSeconds = -1, shownSeeds = -1;

    public void Show(string text, int secondsLeft, float part, int cost, int seedCount)
    {
        if (progress != null)
            progress.Value = part;
        if (secondsLeft == shownSeconds && seedCount == shownSeeds)
            return;
        (shownSeconds, shownSeeds) = (secondsLeft, seedCount);
        title.Write(text);
        timeLeft.Write(secondsLeft < 1 ? "" : LocaleFormatter.formatDuration(secondsLeft, reqHours: true));
        price.Write($"{cost}");
        seeds.Write(seedCount > MostCounted ? $"{MostCounted}+" : $"{seedCount}");
        seedButton.Alive()?.Paint(seedCount > 0 ? "green" : "grey");
    }

    public void ShowIcon(string name)
    {
        if (icon != null && icon.SpriteName != name)
            icon.SetSpriteToFit(name);
    }

    [Callable]
    public void OnFinish() => Finish?.Invoke();

    [Callable]
    public void OnSeed() => UseSeed?.Invoke();
}
