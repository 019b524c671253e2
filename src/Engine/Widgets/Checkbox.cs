namespace Shopvane.Engine;

/// <summary>A switch that is on or off. Of the boxes in a group, only one can be on. Handlers are also called once at the start.</summary>
public class Checkbox : Component
{
    [Authored]
    private bool isOn;

    /// <summary>Shown while on.</summary>
    public SceneObject? mark;

    /// <summary>Shown while off.</summary>
    public SceneObject? empty;

    /// <summary>Boxes below this object exclude each other, as tabs do.</summary>
    public SceneObject? group;

    public Callback? change;

    public Action<bool>? OnChanged { get; set; }

    public bool IsOn
    {
        get => isOn;
        set
        {
            if (isOn == value)
                return;
            isOn = value;
            if (isOn && group != null)
                foreach (var other in group.GetAllInChildren<Checkbox>(includeInactive: true))
                    if (!ReferenceEquals(other, this) && other.group == group)
                        other.IsOn = false;
            Show();
            Tell();
        }
    }

    public override void Awake() => Show();

    public override void Start() => Tell();

    [Callable]
    public void OnClick()
    {
        if (Enabled && (group == null || !isOn))
            IsOn = !isOn;
    }

    private void Show()
    {
        if (mark != null)
            mark.Active = isOn;
        if (empty != null)
            empty.Active = !isOn;
    }

    private void Tell()
    {
        change?.Invoke(isOn);
        OnChanged?.Invoke(isOn);
    }
}
