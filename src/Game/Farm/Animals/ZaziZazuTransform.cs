namespace Shopvane;

/// <summary>Offers to turn a small animal into the next of its family, for pocket money. The last of each family becomes something rare.</summary>
public sealed class ZaziZazuTransform : Component
{
    private const int Rarest = 44, FirstRare = 42;
    private const int Position = 21;

    /// <summary>The pay points, by how far the animal has come in its family.</summary>
    private static readonly int[] PayIds = [21, 22, 23];

    public Sprite fromAnimalSprite, toAnimalSprite;
    public Label fromAnimalLabel, toAnimalLabel;

    public Label newCostLabel;

    private ZaziZazuAnimalObject zaziZazuAnimalObject = null!;
    private ZaziZazuAnimalsCategory toZaziZazuAnimalCategory = null!;

    /// <summary>What an animal of this kind can become; null for the rarest of all.</summary>
    public static ZaziZazuAnimalsCategory? getTransformAnimal(ZaziZazuAnimalsCategory kind) =>
        kind.id == Rarest ? null : ZaziZazuManager.Instance!.GetZaziZazuAnimalsCategoryByID(kind.Step == PayIds.Length - 1 ? FirstRare : kind.id + 1);

    public static void Open(ZaziZazuAnimalObject animal)
    {
        if (getTransformAnimal(animal.category) is { } next)
            WQUIManager.Instance?.OpenCustomDialog<ZaziZazuTransform>()?.Setup(animal, next);
    }

    [Callable]
    public void OnConfirm()
    {
        var (animal, next) = (zaziZazuAnimalObject, toZaziZazuAnimalCategory);
        OnCancel();
        PaymentSDK.doCharge(PayIds[animal.category.Step], Position, next.Title, () => Become(animal, next), picture: next.forward[0]);
    }

    [Callable]
    public void OnCancel() => WQUIManager.CloseDialog(Owner);

    private void Setup(ZaziZazuAnimalObject animal, ZaziZazuAnimalsCategory next)
    {
        (zaziZazuAnimalObject, toZaziZazuAnimalCategory) = (animal, next);
        animal.category.ShowOn(fromAnimalSprite);
        next.ShowOn(toAnimalSprite);
        (fromAnimalLabel.Text, toAnimalLabel.Text) = (animal.category.Title, next.Title);
        PocketMoneyPill.ShowPrice(newCostLabel, PayIds[animal.category.Step]);
    }

    /// <summary>Changes the animal once it is paid for, whether the little farm is still open or not.</summary>
    private static void Become(ZaziZazuAnimalObject animal, ZaziZazuAnimalsCategory next)
    {
        animal.category = next;
        if (ZaziZazu.Instance is not { isVisitMode: false } farm || farm.GetZaziZazuAnimalsByObj(animal) is not { } shown)
            return;
        shown.Setup(farm, animal);
        WQUIManager.Instance?.OpenCustomDialog<ZaziZazuMoodSuccess>()?.Setup(shown, cancelBuy: false);
    }
}
