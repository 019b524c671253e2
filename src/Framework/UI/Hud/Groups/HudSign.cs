namespace Shopvane;

/// <summary>A sign of the HUD. Its name stands below it until the player has used it a few times; those of a dock lose theirs together.</summary>
public class HudSign : Component
{
    private const int TimesNamed = 3;

    public SceneObject? icon;
    public Label title;

    /// <summary>How the picture stands over its name.</summary>
    public float namedScale = 36f, namedLift = 9f;

    /// <summary>Where players come rarely.</summary>
    public bool isAlwaysNamed;

    private Vector3 scale;

    private string Flag => "sign_" + Owner.Name;

    private bool IsNew => isAlwaysNamed || InventoryHelper.GetFlag(Flag) < TimesNamed;

    private bool IsNamed => IsNew || GetInParents<HudDock>() is { } dock && Array.Exists(dock.signs, static sign => sign.Owner.Active && sign.IsNew);

    public override void Awake()
    {
        scale = icon.Alive()?.LocalScale ?? Vector3.One;
        Show();
    }

    public override void OnEnable() => Show();

    [Callable]
    public void OnClick()
    {
        if (IsNew && !isAlwaysNamed)
            InventoryHelper.SetFlag(Flag, InventoryHelper.GetFlag(Flag) + 1);
        Show();
    }

    public void Show()
    {
        title.Owner.Active = IsNamed;
        if (icon == null)
            return;
        icon.LocalScale = IsNamed ? new Vector3(namedScale) : scale;
        icon.LocalPosition = icon.LocalPosition with { Y = IsNamed ? namedLift : 0f };
    }
}
