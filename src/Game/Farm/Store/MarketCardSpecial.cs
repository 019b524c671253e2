namespace Shopvane;

/// <summary>A companion in the build store. It needs no place: as soon as it is paid it strolls about the farm.</summary>
public class MarketCardSpecial : Component
{
    public Label nameLabel, costLabel;
    public Figure figure;
    public Sprite costIcon;
    public SceneObject buyButton;

    /// <summary>It lives here already.</summary>
    public SceneObject areadyBuy;

    public Pet petObj { get; private set; }

    public void Setup(Pet pet)
    {
        petObj = pet;
        nameLabel.Text = VLoc.T("Dialogs", pet.name ?? "") ?? "";
        PriceTag.Show(costIcon, costLabel, pet.costType ?? "", pet.costValue);
        // It dresses when it first appears.
        figure.outfit = Assets.Load<SceneObject>(pet.modelUI ?? "")?.Get<Figure>()?.outfit ?? figure.outfit;
        figure.Owner.Active = true;
        Update();
    }

    public override void Update()
    {
        buyButton.Active = petObj.IsLock;
        areadyBuy.Active = !petObj.IsLock;
    }

    [Callable]
    public void OnBuy() => WQGameNotifications.RaiseMarketBuySpecial(nameof(MarketCardSpecial), nameof(MarketCardSpecial), petObj);
}
