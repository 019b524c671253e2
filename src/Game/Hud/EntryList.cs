namespace Shopvane;

/// <summary>Lists a group of the HUD in a window, with the way to each entry.</summary>
public class EntryList : Component
{
    private const float Seconds = 0.5f;

    public HudGroup group;

    /// <summary>Whether to list entries that open later, too.</summary>
    public bool showsClosed;

    /// <summary>The list. Its first child is the template of all rows.</summary>
    public Grid rows;

    /// <summary>The place where the player is now.</summary>
    public static HudPlace Here => MarketHud.Instance is { Owner.ActiveInHierarchy: true } ? HudPlace.Market : HudPlace.Farm;

    public override void Start() => StartRoutine(Watch());

    private IEnumerator Watch()
    {
        while (true)
        {
            var number = 0;
            var entries = HudEntry.In(group, Here).Where(entry => entry is { IsKnown: true, HasOwnPlace: false } && (entry.IsOpen || showsClosed));
            rows.Fill<HudRow, HudEntry>(entries, (row, entry) =>
            {
                row.Setup(entry);
                row.Show(++number);
            });
            yield return Wait.RealSeconds(Seconds);
        }
    }
}
