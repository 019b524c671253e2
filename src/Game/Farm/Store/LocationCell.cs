namespace Shopvane;

/// <summary>A workshop that makes an item, and the way into it once it stands on the farm.</summary>
public class LocationCell : Component
{
    public Sprite Icon;
    public Label LocationLabel;
    public WQButtonCallDelegate Button;

    private string _locationId = "", _itemId = "";

    public void Setup(ProtoWorkshop workshop, string item)
    {
        (_locationId, _itemId) = (workshop.id, item);
        LocationLabel.Text = workshop.GetItemTitle();
        Icon.SetSpriteToFit(workshop.icon);
        Button.OnActivateMethod = OnAction;
        Button.Owner.Active = WorkshopCollect.GetInstanceById(_locationId) != null;
    }

    public void OnAction(WQButtonCallDelegate button)
    {
        if (WorkshopCollect.GetInstanceById(_locationId) is not { } workshop)
            return;
        WQUIManager.Instance?.CloseAllDialogs(immediately: false);
        workshop.ShowItem(_itemId);
    }
}
