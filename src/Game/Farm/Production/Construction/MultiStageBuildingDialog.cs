namespace Shopvane;

/// <summary>The window with the materials of a building, and the time that it takes.</summary>
public class MultiStageBuildingDialog : Component
{
    public Label? title, _timeLabel, builders, buyAllPrice;

    /// <summary>Gets a cell for each material.</summary>
    public Grid? cells;

    public SceneObject? _requirementCellPrefab;
    public WQButtonCallDelegate? _actionButton, buyAllButton;

    /// <summary>How far beside the site the camera looks, as the window stands at the left.</summary>
    private static readonly Vector3 LookAt = new(-170f, 0f, 0f);

    private KeyValuePair<string, int>[] needs = [];
    private int shownPrice = -1;

    public void Setup(string name, KeyValuePair<string, int>[] buildingRequirements, int seconds, Action build, Action buyAll)
    {
        needs = buildingRequirements;
        title.Write(name);
        _timeLabel.Write(WQTime.SecondsAsFormattedString(seconds));
        builders.Write(FreeBuilders.Count);
        if (_actionButton != null)
            _actionButton.OnActivateMethod = _ => build();
        if (buyAllButton != null)
            buyAllButton.OnActivateMethod = _ => buyAll();
        if (cells == null || _requirementCellPrefab == null)
            return;
        foreach (var (item, count) in needs)
            if (ItemManager.Instance?.GetItem(item) is { } record)
                UIHelper.AddChild(cells.Owner, _requirementCellPrefab).Get<RequirementsCell>()!.Setup(record, count);
        cells.Reposition();
    }

    public static void StandBeside(SceneObject site)
    {
        if (WQRtsCameraController.Instance is { } eye)
            eye.FocusAtLocation(site.Position + LookAt, eye.minPerspectiveDistance, 1f, interruptCurrentTween: true, null, clamped: false);
    }

    [Callable]
    public static void OnDialogClosing() => WQRtsCameraController.Instance.Alive()?.RestorePreFocus();

    /// <summary>Shows the button that builds when everything is there, else the one that buys the rest.</summary>
    public override void Update()
    {
        var price = InventoryHelper.Currency is { } purse ? InventoryHelper.GetRemainingItemsCost(needs, purse) : 0;
        if (price == shownPrice)
            return;
        shownPrice = price;
        _actionButton.Alive()?.Owner.Show(price == 0);
        buyAllButton.Alive()?.Owner.Show(price > 0);
        buyAllPrice.Write($"{price}");
    }
}
