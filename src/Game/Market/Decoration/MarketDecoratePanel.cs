namespace Shopvane;

/// <summary>The window with all decorations, by kind. Choosing one begins the editing mode.</summary>
public class MarketDecoratePanel : Component
{
    /// <summary>Holds the cards; its first child is their template.</summary>
    public Grid itemContainer;
    public SceneObject FloorTab;

    public override void Start() => FloorTab.SendMessage("OnClick");

    [Callable]
    public void Load(int kind) => itemContainer.Fill<MarketDecorateItem, MarketDecorateConf>(
        MarketConfManager.instance!.GetDecorations((DecorateType)kind).FindAll(static conf => !MarketDecorationSetting.Instance!.IsOwnFloor(conf)),
        static (card, conf) => card.Init(conf));

    [Callable]
    public void OnClose() => WQUIManager.CloseDialog(Owner);
}
