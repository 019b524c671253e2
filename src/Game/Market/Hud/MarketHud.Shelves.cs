namespace Shopvane;

/// <summary>What shelves put on the screen. Each part is a template of its own, so a market works without its HUD too.</summary>
public partial class MarketHud
{
    public static SceneObject? AddShanxing2Shelf(SceneObject parent) => AddPart("supermarket/shelf/menu", parent);

    public static SceneObject? AddHotsell2Shelf(SceneObject parent) => AddPart("supermarket/shelf/goods-menu", parent);

    public static SceneObject? AddHotsellQipao2Shelf(SceneObject parent) => AddPart("supermarket/shelf/hot-sale", parent);

    public static SceneObject? AddHotSellEffect(SceneObject parent) => AddPart("supermarket/shelf/hot-sale-effect", parent);

    public static SceneObject? AddPickWindow2Shelf(SceneObject parent) => AddPart("supermarket/shelf/progress", parent);

    public static MarketGuitarPick? AddGuitarPick2Shelf(SceneObject parent) => AddPart("supermarket/shelf/empty", parent)?.Get<MarketGuitarPick>();

    public static void PlayUpgradeDoneEffect(SceneObject place)
    {
        if (AddPart("supermarket/shelf/done-effect", place) is { } effect)
            Destroy(effect, 3f);
    }

    public static MarketRestockPanel? OpenGoodPanel() => WQUIManager.Instance?.OpenCustomDialog<MarketRestockPanel>();

    public static MarketUpgradepanel? OpenUpradePanel() => WQUIManager.Instance?.OpenCustomDialog<MarketUpgradepanel>();

    private static SceneObject? AddPart(string path, SceneObject parent) =>
        WQUIManager.Instance != null && Assets.Load<SceneObject>(path) is { } template ? UIHelper.AddChild(parent, template) : null;
}
