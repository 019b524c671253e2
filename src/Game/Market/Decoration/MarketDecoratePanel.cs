namespace Shopvane;

/// <summary>All decorations, by kind. The one that is chosen can be put up at once.</summary>
public class MarketDecoratePanel : Component
{
    /// <summary>Holds the cards; its first child is their template.</summary>
    public Grid itemContainer;
    public SceneObject FloorTab;

    public override void Start() => FloorTab.SendMessage("OnClick");

    [Callable]
    public void Load(int kind)
    {
        var template = itemContainer.Owner.Children[0];
        template.Active = false;
        for (var i = itemContainer.Owner.Children.Count - 1; i > 0; i--)
            DestroyNow(itemContainer.Owner.Children[i]);
        foreach (var conf in MarketConfManager.instance!.GetDecorations((DecorateType)kind))
        {
            var card = Instantiate(template, itemContainer.Owner);
            card.Active = true;
            card.Get<MarketDecorateItem>()!.Init(conf);
        }
        itemContainer.Reposition();
    }

    [Callable]
    public void OnClose() => WQUIManager.Instance?.CloseDialog(Owner);
}
