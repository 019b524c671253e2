namespace Shopvane;

/// <summary>A sign of the HUD that stands for a group. A tap unfolds its entries; if there is only one, it opens at once.</summary>
public class UnfoldsGroup : Component
{
    private const float Seconds = 0.5f;

    /// <summary>Measures of the window over the sign.</summary>
    private const float RowHeight = 52f, Width = 262f, Border = 28f, Lowest = 40f, Margin = 8f;

    public HudGroup group;

    /// <summary>The HUD that the sign is on.</summary>
    public HudPlace place = HudPlace.Farm;

    public Fold fold;

    /// <summary>Holds the rows, from top to bottom.</summary>
    public SceneObject rows;

    /// <summary>The template of a row.</summary>
    public SceneObject row;

    /// <summary>The paper behind the rows; null if they are in a window.</summary>
    public SceneObject? frame;

    /// <summary>Shown behind the sign while its group is open.</summary>
    public SceneObject? inset;

    /// <summary>Shows how much can be collected, if <see cref="counts"/> is set.</summary>
    public WQAlertBadge? badge;
    public bool counts;

    /// <summary>Shown in place of the number while a message waits for the player.</summary>
    public SceneObject? mark;

    private readonly List<HudRow> all = [];

    /// <summary>Whether there is any entry to show; if not, the sign isn't needed.</summary>
    public virtual bool IsNeeded => HudEntry.In(group, place).Any(static entry => entry.IsOpen && entry.IsKnown);

    protected virtual IEnumerable<HudEntry> Entries => HudEntry.In(group, place);

    public override void Awake()
    {
        foreach (var entry in Entries)
        {
            var made = UIHelper.AddChild(rows, entry.Row is { } own ? WQAssetManager.Load<SceneObject>(own)! : row).Get<HudRow>()!;
            made.Setup(entry);
            all.Add(made);
        }
        fold.Changed += OnFold;
        Refresh();
    }

    public override void OnEnable() => StartRoutine(Watch());

    [Callable]
    public virtual void OnClick()
    {
        Refresh();
        if (!fold.IsOpen && all.FindAll(static shown => shown.Owner.Active) is [{ Entry.IsOpen: true } only])
            only.OnClick();
        else
            fold.Toggle();
    }

    public override void Update()
    {
        if (fold.IsOpen && Keys.NumberWentDown is > 0 and var number && all.ElementAtOrDefault(number - 1) is { Owner.Active: true, Entry.IsOpen: true } chosen)
            Pointer.Tap(chosen.Owner);
    }

    /// <summary>Returns how much can be collected in all rows together. What the book collects as well is only counted there.</summary>
    /// <param name="shown">The rows, which know already how much waits in each.</param>
    protected virtual int CountWaiting(List<HudRow> shown) => shown.Sum(static row => row.Entry!.Deeds is null ? row.Waiting : 0);

    /// <summary>Refreshes the rows regularly. So much can change them that there is no event for all of it.</summary>
    private IEnumerator Watch()
    {
        while (true)
        {
            Refresh();
            yield return Wait.RealSeconds(Seconds);
        }
    }

    private void Refresh()
    {
        // While the group is open, no row comes or goes under the player's hand.
        var known = all.FindAll(row => fold.IsOpen ? row.Owner.Active : row.Entry!.IsKnown);
        // Of the entries that are still closed, only the next one is shown.
        var next = known.Where(static shown => !shown.Entry!.IsOpen).MinBy(static shown => shown.Entry!.OpensAt - shown.Entry.Reached);
        var shown = known.FindAll(static shown => shown.Entry!.IsOpen);
        if (next != null)
            shown.Add(next);
        foreach (var one in all)
            one.Owner.ShowInGrid(shown.Contains(one));
        for (var i = 0; i < shown.Count; i++)
        {
            // Each row keeps its key, whatever else opens or disappears.
            shown[i].Show(all.IndexOf(shown[i]) + 1);
            if (frame != null)
                shown[i].Owner.LocalPosition = new Vector3(0f, Lowest + RowHeight * (shown.Count - 1 - i), 0f);
        }
        if (frame != null)
        {
            frame.LocalScale = frame.LocalScale with { Y = RowHeight * shown.Count + Border };
            frame.LocalPosition = frame.LocalPosition with { Y = frame.LocalScale.Y / 2f };
        }
        var waiting = counts ? CountWaiting(shown) : 0;
        badge.Alive()?.UpdateNumAlerts(waiting);
        mark.Show(waiting == 0 && shown.Exists(static row => row.Entry is { IsOpen: true, HasMessage: { } hasMessage } && hasMessage()));
    }

    private void OnFold(bool isOpen)
    {
        inset.Show(isOpen);
        if (!isOpen)
            return;
        WQEngineNotifications.RaiseSound("sndTab");
        if (frame == null)
            return;
        // Makes the whole list fit the screen, however large the signs are. Near an edge its window moves inwards, and the tail stays over the sign.
        var window = frame.Parent!;
        var size = Owner.WorldScale.X / Owner.Root.WorldScale.X;
        var at = Owner.Root.ToLocal(fold.Owner.Position);
        var fit = MathF.Min(1f, (Screen.UnitHeight / 2f - Margin - at.Y) / size / (frame.LocalScale.Y + window.LocalPosition.Y));
        var reach = (Screen.UnitWidth - Width * fit * size) / 2f - Margin;
        window.LocalScale = new Vector3(fit, fit, 1f);
        window.LocalPosition = window.LocalPosition with { X = (Math.Clamp(at.X, -reach, reach) - at.X) / size };
    }
}
