namespace Shopvane;

/// <summary>An item's details, and how to get it: for gems at once, or from the workshops once they are built.</summary>
public class MoreItemInfoDialog : Component
{
    public Sprite? Icon;
    public Label? TitleLabel;
    public Label? NameLabel;
    public Label? DescriptionLabel;
    public SceneObject? LocationGrid;
    public RequirementsCell? PurchasePrefab;
    public LocationCell? LocationPrefab;
    public WQButtonCallDelegate? Button;

    /// <summary>Shown for items that the guide knows.</summary>
    public SceneObject? guideButton;

    private string itemId = "";

    /// <summary>Leads back to where the player came from.</summary>
    [Runtime]
    public Action? CloseAction;

    public void Setup(ProtoInventoryItem item, string titleString)
    {
        itemId = item.id;
        guideButton.Show(TuJianDialog.Knows(itemId));
        TitleLabel.Write(titleString);
        NameLabel.Write(item.GetItemTitle());
        DescriptionLabel.Write(item.GetItemDescription());
        Icon.SetSpriteToFit(item.icon);
        if (LocationGrid.Alive() is { } grid && PurchasePrefab.Alive() is { } template)
        {
            var purchase = UIHelper.AddChild(grid, template.Owner);
            purchase.Name = "_BuyForCash";
            purchase.Get<RequirementsCell>()!.Setup(item, 0);
            AddWorkshops(grid, item);
            grid.Get<Grid>()?.Reposition();
        }
        if (Button != null)
            Button.OnActivateMethod = OnAction;
    }

    [Callable]
    public void OnGuide() => TuJianDialog.Open(itemId);

    public void OnAction(WQButtonCallDelegate button) => CloseAction?.Invoke();

    private void AddWorkshops(SceneObject grid, ProtoInventoryItem item)
    {
        foreach (var location in item.locations())
        {
            if (LocationPrefab == null || WorkshopManager.Instance?.GetWorkshop(location) is not { } workshop)
                continue;
            var cell = UIHelper.AddChild(grid, LocationPrefab.Owner);
            cell.Name = workshop.id;
            cell.Get<LocationCell>()!.Setup(workshop, item.id);
        }
    }
}
