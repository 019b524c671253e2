namespace Shopvane;

/// <summary>Shows message cards side by side and closes with the last of them.</summary>
public class MotdMainDialog : Component
{
    private readonly List<Component> cards = [];

    public SceneObject? cardGrid;

    public void AddCard(SceneObject template)
    {
        var made = UIHelper.AddChild(cardGrid != null ? cardGrid : Owner, template);
        if (made.Get<IMotdData>() is not Component card)
            return;
        ((IMotdData)card).MotdMainDialog = this;
        cards.Add(card);
    }

    public void DismissCardNow(Component card)
    {
        if (cards.Remove(card))
            Destroy(card.Owner);
        if (cards.Count == 0)
            WQUIManager.Instance?.CloseDialog(Owner);
    }
}
