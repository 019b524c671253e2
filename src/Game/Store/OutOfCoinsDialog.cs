namespace Shopvane;

/// <summary>Opens when something costs more coins than the player has. Shows how many are missing, and leads to the shop or to a film.</summary>
public sealed class OutOfCoinsDialog : Component
{
    public Label heldLabel, missingLabel;
    public Slider heldBar;

    /// <summary>Hidden while there is no film to watch.</summary>
    public SceneObject filmButton;

    public static void Open(int cost) => WQUIManager.Instance?.OpenCustomDialog<OutOfCoinsDialog>()?.Setup(cost);

    [Callable]
    public void OnShop()
    {
        Close();
        StorePanel.Open(InventoryHelper.SoftCurrency);
    }

    [Callable]
    public void OnFilm()
    {
        Close();
        Films.WatchFor(InventoryHelper.SoftCurrency, QRNSDKAssist.Shortage);
    }

    private void Setup(int cost)
    {
        var held = InventoryHelper.CountOf(InventoryHelper.SoftCurrency);
        heldLabel.Text = GameText.Of("gems_held", LocaleFormatter.formatNumber(held), LocaleFormatter.formatNumber(cost));
        missingLabel.Text = GameText.Of("gems_missing", LocaleFormatter.formatNumber(cost - held));
        heldBar.Value = held / (float)cost;
        filmButton.Active = QRNSDKAssist.HasPosVideo(QRNSDKAssist.Shortage);
    }

    private void Close() => WQUIManager.CloseDialog(Owner);
}
