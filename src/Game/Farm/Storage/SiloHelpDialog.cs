namespace Shopvane;

/// <summary>All goods that go into the silo, as far as the player has come; a touch tells more of one. Those of an event are there while it lasts.</summary>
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
