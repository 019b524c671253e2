namespace Shopvane;

/// <summary>Adds what shelves show on the screen. Each part is a template of its own, so that a market also works without its HUD.</summary>
public partial class MarketHud
{
    public static SceneObject? AddShanxing2Shelf(SceneObject parent) => AddPart("supermarket/shelf/menu", parent);

    public static SceneObject? AddHotsell2Shelf(SceneObject parent) => AddPart("supermarket/shelf/goods-menu", parent);

    public static SceneObject? AddHotsellQipao2Shelf(SceneObject parent) => AddPart("supermarket/shelf/hot-sale", parent);

    public static SceneObject? AddHotSellEffect(SceneObject parent) => AddPart("supermarket/shelf/hot-sale-effect", parent);

    public static SceneObject? AddPickWindow2Shelf(SceneObject parent) => AddPart("supermarket/shelf/progress", parent);

    /// <summary>Shows a burst of the shelf's goods.</summary>
    public static SceneObject? AddUpgradeEffect2Shelf(SceneObject parent, MarketShelf shelf)
    {
        var effect = AddPart("ui/prefabs/" + (MarketShelfType)shelf.Kind switch
        {
            MarketShelfType.Freezer => "gift_binggui_up",
            MarketShelfType.Drink => "gift_bingxiang_up",
            MarketShelfType.Fruits => "gift_shuiguo_up",
            MarketShelfType.DailyUse => "gift_riyongpin_up",
            _ => "gift_lingshi_up",
        }, parent);
        if (effect is not null)
            Destroy(effect, 3f);
        return effect;
    }

    public static MarketRestockPanel? OpenGoodPanel() => WQUIManager.Instance?.OpenCustomDialog<MarketRestockPanel>();

    public static MarketUpgradepanel? OpenUpradePanel() => WQUIManager.Instance?.OpenCustomDialog<MarketUpgradepanel>();

    private static SceneObject? AddPart(string path, SceneObject parent) =>
        WQUIManager.Instance != null && Assets.Load<SceneObject>(path) is { } template ? UIHelper.AddChild(parent, template) : null;
}
