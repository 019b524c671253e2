namespace Shopvane;

/// <summary>Offers the player a child of two animals that have found each other, and tells what it costs.</summary>
public sealed class ZaziZazuAnimalsMoods : Component
{
    public Sprite animalSprite1, animalSprite2;
    public HeartRow hearts1, hearts2;
    public Label infoLabel, priceLabel;
    public Sprite priceIcon;

    private ZaziZazuAnimals animal1 = null!, animal2 = null!;

    /// <summary>Whether a child is about to be shown. The animals don't react to touches meanwhile.</summary>
    [Runtime] public bool Disabled;

    private int Price => ZaziZazuManager.GetMoodPriceByCategory(animal1.Kind, animal2.Kind);

    public void Setup(ZaziZazuAnimals animal1, ZaziZazuAnimals animal2)
    {
        (this.animal1, this.animal2) = (animal1, animal2);
        Owner.Active = true;
        WQDialog.TweenIn(Owner);
        animal1.Kind.ShowOn(animalSprite1);
        animal2.Kind.ShowOn(animalSprite2);
        hearts1.Show(animal1.Kind.moodNeed, animal1.Kind.moodNeed);
        hearts2.Show(animal2.Kind.moodNeed, animal2.Kind.moodNeed);
        infoLabel.Text = VLoc.T2("Dialogs", "LittleFarm_Pair", "one", animal1.Kind.Title, "other", animal2.Kind.Title) ?? "";
        PriceTag.Show(priceIcon, priceLabel, InventoryHelper.SoftCurrency, Price);
    }

    [Callable]
    public void OnCancelButtonClick() => Owner.Active = false;

    /// <summary>Pays for the child. Nobody pays for a pair that has no young.</summary>
    [Callable]
    public void OnOkButtonClick()
    {
        if (ZaziZazuManager.Instance!.GetZaziZazuAnimalsChildId(animal1.Kind.id, animal2.Kind.id) is not (>= 0 and var child))
        {
            OnCancelButtonClick();
            return;
        }
        var price = new Currency.Item { key = InventoryHelper.SoftCurrency, amount = Price };
        ZaziZazu.Pay(price, ZaziZazu.Text("TooFewCoinsForChild"), null, () =>
        {
            OnCancelButtonClick();
            ZaziZazu.Instance!.Breed(animal1, animal2, child);
        }, "ZaziZazuMood");
    }
}
