namespace Shopvane;

/// <summary>All decorations, by kind. The one that is chosen can be put up at once.</summary>
public class MarketDecoratePanel : Component
{
    /// <summary>Holds the cards; its first child is their template.</summary>
    public Grid itemContainer;
    public SceneObject FloorTab;

    public override void Start() => FloorTab.SendMessage("OnClick");

    [Callable]
    public void Load(int kind) => itemContainer.Fill<MarketDecorateItem, MarketDecorateConf>(
        MarketConfManager.instance!.GetDecorations((DecorateType)kind), static (card, conf) => card.Init(conf));

    [Callable]
    public void OnClose() => WQUIManager.CloseDialog(Owner);
}
