namespace Shopvane;

public delegate void LandCrownBuyoutHandler(string currency, int amount, ProtoLandExpansion expansion, string resource);

/// <summary>Shows what a plot beside the farm needs, and its price in gems for players who can't wait.</summary>
public class LandExpansionToaster : Component
{
    public Label Title, LevelLabel, CoinLabel, HardBuythroughButtonAmount;
    public SceneObject LevelCheckmark, CoinCheckmark;

    /// <summary>Tells how to take the land, once the player has all that it needs.</summary>
    public SceneObject hint;

    /// <summary>Tells what waits under the mist, if that is known.</summary>
    public SceneObject CustomTextGroup;

    public Label CustomTextLabel;
    public Sprite CustomIcon;

    private ProtoLandExpansion _expansion;

    public static event LandCrownBuyoutHandler? OnLandCrownBuyout;

    public static event LandExpansionHandler? OnView;

    public string ExpansionId => _expansion.id;

    public void Setup(ProtoLandExpansion expansion)
    {
        _expansion = expansion;
        var land = LandExpansionManager.Instance!;
        Title.Text = VLoc.T("Dialogs", land.CanExpand(expansion) ? "Land_Expansion_Toaster_Expand" : "Land_Expansion_Toaster_Need_Resource") ?? "";
        Show(LevelLabel, LevelCheckmark, VLoc.T2("Dialogs", "Land_Expansion_Toaster_Level", "level", expansion.unlockLevel), land.IsLevelUnlocked(expansion));
        Show(CoinLabel, CoinCheckmark, LocaleFormatter.formatNumber(expansion.unlockCoins, "number"), LandExpansionManager.IsCoinUnlocked(expansion));
        HardBuythroughButtonAmount.Text = $"{expansion.keyCost:N0}";
        hint.Active = land.CanExpand(expansion);
        CustomTextGroup.Active = expansion.customPurchaseText is { Length: > 0 };
        if (CustomTextGroup.Active)
        {
            CustomTextLabel.Text = VLoc.T("Dialogs", expansion.customPurchaseText!) ?? "";
            CustomIcon.SetSpriteToFit(expansion.customIcon);
        }
        OnView?.Invoke(expansion);
    }

    [Callable]
    public void OnClose() => WQUIManager.CloseDialog(Owner);

    [Callable]
    public static void OnDialogClosing()
    {
        GloomVacuumController.Instance?.EndInteractionMode();
        WQGameNotifications.RaiseLandExpansionHighlight(null);
    }

    [Callable]
    public void OnHardBuythrough()
    {
        var (plot, price, land) = (_expansion, _expansion.keyCost, LandExpansionManager.Instance!);
        GemPurchase.Offer(price, "land_expansion_level", plot.id, "LandExpansionLevelBuyThrough", () => !land.IsPurchased(plot.id), () =>
        {
            OnLandCrownBuyout?.Invoke(InventoryHelper.HardCurrency, price, plot, "level");
            land.LevelUnlocked.Add(plot.id);
            WQGameNotifications.RaiseLandExpansion(plot.id, "buythrough");
            land.CompleteExpansionwithoutcheckCanExpand(plot.id);
        });
    }

    private static void Show(Label label, SceneObject tick, string? text, bool isMet)
    {
        label.Text = text ?? "";
        label.color = Color.Parse(isMet ? "#4A3320" : "#C0392F");
        tick.Active = isMet;
    }
}
