namespace Shopvane;

/// <summary>
/// On a button that comes in the course of the game: tells once what it is for. Buttons speak one after another, and only while nothing
/// else wants to be read.
/// </summary>
public class ButtonNews : Component
{
    private const float Seconds = 5f, Pause = 2f;

    private static readonly PerRun<double> quietUntil = new(static () => 0.0);

    /// <summary>A key of the language table.</summary>
    public string text = "";

    public WQTooltip tooltip;

    /// <summary>How much higher the words appear, where other buttons stand beside this one.</summary>
    public float lift;

    protected virtual bool IsToTell => InventoryHelper.GetFlag(text) == 0;

    private static bool IsPlayerBusy =>
        Lessons.IsOnRails()
        || BouncyArrow.IsAttached()
        || CloudTransition.flag
        || !Attention.HasScreenRested
        || Attention.IsOnShelfRound
        || Attention.AreHandsFull
        || Clock.RealTime < quietUntil.Value;

    public override void OnEnable()
    {
        if (IsToTell)
            StartRoutine(TellWhenQuiet());
    }

    protected virtual void Tell()
    {
        InventoryHelper.SetFlag(text, 1);
        Owner.LocalScale = new Vector3(1.25f, 1.25f, 1f);
        Tween.Scale(Owner, Vector3.One, 0.5f).With(Ease.OutBack).InRealTime();
    }

    private IEnumerator TellWhenQuiet()
    {
        do
            yield return Wait.Seconds(Pause);
        while (IsPlayerBusy);
        // The HUD of the other place has the same button, which may have told it already.
        if (!IsToTell)
            yield break;
        quietUntil.Value = Clock.RealTime + Seconds + Pause;
        if (WQTooltip.AddTooltip(Owner, tooltip, GameText.Of(text)) is { } said)
            (said.autoDismissInterval, said.offset) = (Seconds, said.offset with { Y = said.offset.Y + lift });
        Tell();
    }
}
