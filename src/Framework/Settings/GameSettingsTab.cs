namespace Shopvane;

/// <summary>One tab of a strip. Selecting it shows its content, and hides that of its neighbours.</summary>
public class GameSettingsTab : Component
{
    public SceneObject? target;

    /// <summary>Template of the content, used when there is no target.</summary>
    public SceneObject? contentTemplate;

    public SceneObject? contentParent;

    private GameSettingsTab[] allTabs = [];
    private WQTab tab = null!;

    public event Action<GameSettingsTab>? Selected;

    /// <summary>Whether the content was made from the template.</summary>
    public bool isSetup { get; private set; }

    public bool IsActive => tab.IsActive;

    public override void Awake()
    {
        allTabs = Owner.Parent == null
            ? [this]
            : [.. Owner.Parent.Children.ToList().Select(static sibling => sibling.Get<GameSettingsTab>()).OfType<GameSettingsTab>()];
        tab = Get<WQTab>()!;
        SetupContent();
    }

    public void SetupContent()
    {
        if (target != null || contentTemplate == null)
            return;
        target = Instantiate(contentTemplate, contentParent);
        isSetup = true;
    }

    [Callable]
    public void OnClick() => Select();

    public void Select()
    {
        foreach (var other in allTabs)
            if (other != this)
                other.SetStatus(false);
        SetStatus(true);
        Selected?.Invoke(this);
    }

    public virtual void SetStatus(bool status)
    {
        tab.IsActive = status;
        target.Show(status);
    }
}
