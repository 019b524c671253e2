namespace Shopvane;

/// <summary>An entry of a menu, with a picture and a text.</summary>
public class WQContextMenuItem : Component
{
    public Sprite Sprite;
    public WQLocLabel Label;
    public WQButtonCallDelegate Button;

    /// <summary>Raised after the menu has closed.</summary>
    public event Action<WQContextMenuItem>? Clicked;

    [Runtime] public WQContextMenu? ContextMenu { get; set; }

    public override void Awake() => Button.Clicked += Button_Clicked;

    public void SetInfo(string icon, string locKey, float iconScale)
    {
        Sprite.SetSprite(icon);
        Sprite.Owner.LocalScale *= iconScale;
        Label.LocKey = locKey;
        Label.Localize();
    }

    private void Button_Clicked(WQButtonCallDelegate button)
    {
        if (ContextMenu != null)
            ContextMenu.Close();
        Clicked?.Invoke(this);
    }
}
