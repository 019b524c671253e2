namespace Shopvane;

/// <summary>What is free today, and the way to where it stands.</summary>
public class OnceADayList : Component
{
    private const float Seconds = 0.5f;

    /// <summary>Its first child is the template of all rows.</summary>
    public Grid rows;

    public override void Start() => StartRoutine(Watch());

    private IEnumerator Watch()
    {
        var place = MarketHud.Instance is { Owner.ActiveInHierarchy: true } ? HudPlace.Market : HudPlace.Farm;
        while (true)
        {
            var number = 0;
            rows.Fill<HudRow, HudEntry>(HudEntry.In(HudGroup.Today, place).Where(static entry => entry is { IsOpen: true, IsKnown: true, HasOwnPlace: false }), (row, entry) =>
            {
                row.Setup(entry);
                row.Show(++number);
            });
            yield return Wait.RealSeconds(Seconds);
        }
    }
}
