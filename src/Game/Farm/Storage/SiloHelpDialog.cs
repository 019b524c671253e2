namespace Shopvane;

/// <summary>Lists the goods of the silo that the player's level reaches, and those of an event while it lasts. A touch tells more.</summary>
public class SiloHelpDialog : Component
{
    /// <summary>Its first child is the template of all goods.</summary>
    public Grid? ItemGrid;

    public override void Start()
    {
        var level = WQLevelManager.CurLevel;
        var goods = WQProtoDatabase.All<ProtoInventoryItem>()
            .Where(item => item.showInSilo && item.levelUnlock <= level)
            .Where(static item => item.forEventId is not { Length: > 0 } occasion || WQEventManager.Instance?.IsEventActive(occasion) == true);
        ItemGrid!.Fill<ItemTooltip, ProtoInventoryItem>(goods.Reverse(), static (card, item) =>
        {
            card.Item = item;
            card.GetInChildren<Sprite>().SetSpriteToFit(item.icon);
        });
    }
}
