namespace Shopvane;

/// <summary>On the way to the farm: a player who closed the game in the middle of a lesson there is led on after the next start.</summary>
public class LessonNews : ButtonNews
{
    /// <summary>How long the arrow stays. After that, the market's own hints need the room.</summary>
    private const double ArrowSeconds = 30.0;

    private static readonly PerGame<bool> isTold = new(static () => false);

    protected override bool IsToTell => !isTold.Value && FTUEManager.IsTaughtOnFarm;

    public override void OnDisable() => BouncyArrow.DetachArrow(Owner);

    protected override void Tell()
    {
        isTold.Value = true;
        BouncyArrow.AttachArrow(Owner, ArrowDirection.Down, 0f, 0f);
        var end = Clock.RealTime + ArrowSeconds;
        BouncyArrow.KeepWhile(() => Clock.RealTime < end);
    }
}
