namespace Shopvane;

/// <summary>The bar over a small animal that eats, is stroked or says goodbye.</summary>
[Order(-1)]
public sealed class ZaziZazuProgress : Component
{
    private const float Full = 100f;

    public Label titleLabel, progressLabel;
    public Slider progressBar;

    /// <summary>How many percent of the bar fill in a second.</summary>
    public int speed = 30;

    private float progress;
    private Action? callback;

    public void Setup(ZaziZazuProgressType type, Action callback)
    {
        this.callback = callback;
        titleLabel.Text = ZaziZazu.Text("Doing_" + type);
        if (type != ZaziZazuProgressType.SALE)
            ZaziZazu.PlaySound(type == ZaziZazuProgressType.MOOD ? "kiss" : "wsz");
    }

    public override void Update()
    {
        progress += speed * Clock.Delta;
        progressBar.Value = MathF.Floor(progress) / Full;
        progressLabel.Text = $"{MathF.Floor(MathF.Min(progress, Full))}%";
        if (progress >= Full)
            Finish();
    }

    /// <summary>Ends the wait at once when the player leaves the game, so that nothing is lost.</summary>
    public override void OnApplicationPause(bool pause)
    {
        if (!pause)
            return;
        Finish();
        // The game may end while it is minimised.
        WQGameManager.Instance?.SaveUserBlob(saveImmediate: true);
    }

    public void Finish()
    {
        var done = callback;
        callback = null;
        Destroy(Owner);
        done?.Invoke();
    }
}
