namespace Shopvane;

/// <summary>Shows an item's name, origin and description when its picture is pressed, or the mouse rests on it.</summary>
public class ItemTooltip : TellsAtRest
{
    public WQTooltip? TooltipTemplate;

    /// <summary>What the tooltip stands beside; this object if empty.</summary>
    public SceneObject? TooltipContainer;

    /// <summary>For a picture that always shows the same item.</summary>
    public string? itemId;

    [Runtime]
    public ProtoData? Item { get; set; }

    public override void Awake() => Item ??= WQProtoDatabase.GetDataByTypeAndId<ProtoInventoryItem>(itemId ?? "");

    [Callable]
    public void OnPress(bool pressed)
    {
        if (pressed)
            Tell();
    }

    protected override WQTooltip? Say() => Item is { } item
        ? WQTooltip.AddTooltip(TooltipContainer ??= Owner, TooltipTemplate, TitleOf(item) + "\n" + DescriptionOf(item))
        : null;

    protected virtual string? DescriptionOf(ProtoData item) => item.GetItemDescription();

    /// <summary>The item's name, and what produces it.</summary>
    private static string? TitleOf(ProtoData item) => TuJianItem.Find(item.id)?.Source is ProtoData source
        ? VLoc.T2("Dialogs", "Guide_From", "item", item.GetItemTitle(), "source", source.GetItemTitle()) : item.GetItemTitle();
}
