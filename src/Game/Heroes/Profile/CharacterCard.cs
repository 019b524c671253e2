namespace Shopvane;

/// <summary>A head that the player can choose.</summary>
public class CharacterCard : Component
{
    public Sprite sprite_Icon;
    public SceneObject lockPanel, activityPanel, selectPanel, cloudPanel;

    [Runtime] public Icon icon = new();

    private GameRegister parent = null!;

    public void Setup(GameRegister parent, Icon icon)
    {
        (this.parent, this.icon) = (parent, icon);
        IconManager.ShowOwnHead(icon.id, sprite_Icon);
        UpdateLock();
    }

    public void UpdateLock()
    {
        lockPanel.Active = icon.IsLock;
        activityPanel.Active = icon.IsLock && icon.activity;
        sprite_Icon.gray = icon.IsLock;
        cloudPanel.Active = icon.Bundle is { } bundle && !AssetBundleManager.CheckIsCachInLocal(bundle.file);
    }

    public void Selected(bool select) => selectPanel.Active = select;

    [Callable]
    public void OnClick() => parent.OnIconSelected(this);
}
