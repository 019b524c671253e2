namespace Shopvane;

/// <summary>Shows an item's name, origin and description while the player presses its picture.</summary>
public class ItemTooltip : Component
{
    public WQTooltip? TooltipTemplate;

    /// <summary>What the tooltip stands beside; this object if empty.</summary>
    public SceneObject? TooltipContainer;

    /// <summary>For what always tells of the same item.</summary>
    public string? itemId;

    private WQTooltip? _tooltip;

    [Runtime]
    public ProtoData? Item { get; set; }

    public override void Awake() => Item ??= WQProtoDatabase.GetDataByTypeAndId<ProtoInventoryItem>(itemId ?? "");

    public override void OnDestroy() => HideTooltip();

    [Callable]
    public void OnPress(bool pressed)
    {
        if (pressed)
            ShowTooltip();
    }

    public void ShowTooltip()
    {
        if (Item is { } item)
            _tooltip = WQTooltip.AddTooltip(TooltipContainer ??= Owner, TooltipTemplate, TitleOf(item) + "\n" + item.GetItemDescription());
    }

    /// <summary>Its name, and what brings it forth.</summary>
    private static string? TitleOf(ProtoData item) => TuJianItem.Find(item.id)?.Source is ProtoData source
        ? VLoc.T2("Dialogs", "Guide_From", "item", item.GetItemTitle(), "source", source.GetItemTitle()) : item.GetItemTitle();

    public void HideTooltip()
    {
        if (_tooltip != null)
            _tooltip.Hide();
        _tooltip = null;
    }
}
