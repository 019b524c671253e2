namespace Shopvane;

/// <summary>The card of a companion in the build store. Companions need no place: they stroll about the farm as soon as they are paid.</summary>
public class MarketCardSpecial : Component
{
    public Label nameLabel, costLabel;

    /// <summary>Tells how the companion helps.</summary>
    public Label workLabel;

    public Figure figure;
    public Sprite costIcon;
    public SceneObject buyButton;

    /// <summary>Shown when the companion lives here already.</summary>
    public SceneObject areadyBuy;

    public Pet petObj { get; private set; }

    public void Setup(Pet pet)
    {
        petObj = pet;
        nameLabel.Text = VLoc.T("Dialogs", pet.name ?? "") ?? "";
        workLabel.Key = "Dialogs:" + JueseDataManager.instance!.GetJuese((JueseEnum)pet.id).desc1;
        PriceTag.Show(costIcon, costLabel, pet.costType ?? "", pet.costValue);
        // A figure dresses when it first appears, so this has to come before that.
        figure.outfit = Assets.Load<SceneObject>(pet.modelUI ?? "")?.Get<Figure>()?.outfit ?? figure.outfit;
        figure.Owner.Active = true;
        Update();
    }

    public override void Update()
    {
        buyButton.Active = workLabel.Owner.Active = petObj.IsLock;
        areadyBuy.Active = !petObj.IsLock;
    }

    [Callable]
    public void OnBuy() => WQGameNotifications.RaiseMarketBuySpecial(nameof(MarketCardSpecial), nameof(MarketCardSpecial), petObj);
}
