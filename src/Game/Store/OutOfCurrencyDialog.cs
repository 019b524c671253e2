namespace Shopvane;

/// <summary>
/// Opens when something costs more gems than the player has. Shows how many are missing, packages that have enough, and perhaps a film to watch.
/// </summary>
public class OutOfCurrencyDialog : Component
{
    private const int Place = 50;

    public InAppPurchaseCell[] Cells = [];
    public Label heldLabel, missingLabel;
    public Slider heldBar;

    /// <summary>Hidden while there is no film to watch.</summary>
    public SceneObject filmButton;

    /// <summary>Stands beside the packages, and celebrates when tapped.</summary>
    public Figure hero;

    private static string Gems => InventoryHelper.HardCurrency;

    /// <param name="hardCurrencyCost">The price that the player wanted to pay.</param>
    public static void Open(int hardCurrencyCost) => WQUIManager.Instance?.OpenCustomDialog<OutOfCurrencyDialog>()?.Setup(hardCurrencyCost);

    [Callable]
    public void OnHeroTapped()
    {
        hero.Animation["celebrate"]!.Wrap = ClipWrap.Once;
        hero.Animation.CrossFade("celebrate");
        hero.Animation.CrossFadeQueued("idle");
    }

    [Callable]
    public void OnFilm()
    {
        Close();
        Films.WatchFor(Gems, QRNSDKAssist.Shortage);
    }

    private void Setup(int cost)
    {
        var held = InventoryHelper.CountOf(Gems);
        heldLabel.Text = GameText.Of("gems_held", LocaleFormatter.formatNumber(held), LocaleFormatter.formatNumber(cost));
        missingLabel.Text = GameText.Of("gems_missing", LocaleFormatter.formatNumber(cost - held));
        heldBar.Value = held / (float)cost;
        filmButton.Active = QRNSDKAssist.HasPosVideo(QRNSDKAssist.Shortage);
        var packages = IAPManager.GetRecommendPackages(Gems, cost - held);
        for (var i = 0; i < Cells.Length; i++)
        {
            Cells[i].Owner.Active = i < packages.Count;
            if (packages.ElementAtOrDefault(i) is { } package)
                Cells[i].Setup(package, Gems, () => Buy(package));
        }
    }

    private void Buy(ProtoInAppPurchase package) => PackageSale.Buy(package, PackageSale.GoodsOf(package, Gems), Place, () =>
    {
        if (this != null)
            Close();
    });

    private void Close() => WQUIManager.CloseDialog(Owner);
}
