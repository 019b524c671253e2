namespace Shopvane;

/// <summary>A sign of the HUD that stands for a group. A touch unfolds its entries; a single one opens at once.</summary>
public class UnfoldsGroup : Component
{
    private const float Seconds = 0.5f;

    /// <summary>Of the window over the sign.</summary>
    private const float RowHeight = 52f, Width = 262f, Border = 28f, Lowest = 40f, Margin = 8f;

    public HudGroup group;

    /// <summary>Which HUD this is.</summary>
    public HudPlace place = HudPlace.Farm;

    public Fold fold;

    /// <summary>Holds the rows, from the upper one on.</summary>
    public SceneObject rows;

    /// <summary>The template of a row.</summary>
    public SceneObject row;

    /// <summary>The paper behind the rows; without one they stand in a window.</summary>
    public SceneObject? frame;

    /// <summary>Lies behind the sign while its group is open.</summary>
    public SceneObject? inset;

    /// <summary>Shows what waits in all of them, if that is worth a badge.</summary>
    public WQAlertBadge? badge;
    public bool counts;

    private readonly List<HudRow> all = [];

    /// <summary>Nobody needs a sign without entries.</summary>
    public virtual bool IsNeeded => HudEntry.In(group, place).Any(static entry => entry.IsOpen && entry.IsKnown);

    protected virtual int Waiting => all.Sum(static row => row.Entry is { IsOpen: true, IsKnown: true, Waiting: { } waiting } ? waiting() : 0);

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

    /// <summary>So much can open an entry, or wait there, that nobody tells of it all.</summary>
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
        // While the player chooses, none slides away below his hand.
        var known = all.FindAll(row => row.Entry!.IsKnown || fold.IsOpen && row.Owner.Active);
        // Only the next one to come is told of.
        var next = known.Where(static shown => !shown.Entry!.IsOpen).MinBy(static shown => shown.Entry!.OpensAt - shown.Entry.Reached);
        var shown = known.FindAll(static shown => shown.Entry!.IsOpen);
        if (next != null)
            shown.Add(next);
        foreach (var one in all)
            one.Owner.ShowInGrid(shown.Contains(one));
        for (var i = 0; i < shown.Count; i++)
        {
            // Whatever opens or goes, each keeps its key.
            shown[i].Show(all.IndexOf(shown[i]) + 1);
            if (frame != null)
                shown[i].Owner.LocalPosition = new Vector3(0f, Lowest + RowHeight * (shown.Count - 1 - i), 0f);
        }
        if (frame != null)
        {
            frame.LocalScale = frame.LocalScale with { Y = RowHeight * shown.Count + Border };
            frame.LocalPosition = frame.LocalPosition with { Y = frame.LocalScale.Y / 2f };
        }
        badge.Alive()?.UpdateNumAlerts(counts ? Waiting : 0);
    }

    private void OnFold(bool isOpen)
    {
        inset.Show(isOpen);
        if (!isOpen)
            return;
        WQEngineNotifications.RaiseSound("sndTab");
        if (frame == null)
            return;
        // However large the signs are, the whole list is seen. Near an edge its window moves inwards, and the tail stays over the sign.
        var window = frame.Parent!;
        var size = Owner.WorldScale.X / Owner.Root.WorldScale.X;
        var at = Owner.Root.ToLocal(fold.Owner.Position);
        var fit = MathF.Min(1f, (Screen.UnitHeight / 2f - Margin - at.Y) / size / (frame.LocalScale.Y + window.LocalPosition.Y));
        var reach = (Screen.UnitWidth - Width * fit * size) / 2f - Margin;
        window.LocalScale = new Vector3(fit, fit, 1f);
        window.LocalPosition = window.LocalPosition with { X = (Math.Clamp(at.X, -reach, reach) - at.X) / size };
    }
}
