/*
 * Fills a window with a new animal's picture, text and stars. Setup has to run first, because both
 * buttons act on the animal it stores. Either button closes the window, then leads on to the
 * animal's details, a transformation offer or an arrow.
 */
namespace Shopvane;

/// <summary>The window that welcomes a new animal on the little farm.</summary>
public sealed class ZaziZazuMoodSuccess : Component
{
    public SceneObject[] starObject = [];
    public Label messageLabel;
    public Sprite animalSprite;

    public TellOfAnimal tell;

    private ZaziZazuAnimals animal = null!;
    private bool cancelBuy;

    /// <param name="cancelBuy">Offers, once this is closed, to turn the animal into another kind.</param>
    public void Setup(ZaziZazuAnimals animal, bool cancelBuy)
    {
        (this.animal, this.cancelBuy) = (animal, cancelBuy);
        messageLabel.Text = ZaziZazu.Text("Welcome", animal.Kind.Title);
        animal.Kind.ShowOn(animalSprite);
        tell.Setup(animal.Kind);
        // A kind at step 1 lights stars 0 and 1 and turns star 2 off.
        for (var i = 0; i < starObject.Length; i++)
            starObject[i].Active = animal.Kind.Step >= i;
        ZaziZazu.PlaySound("Q2M_Level_Up_Fireworks", "Sounds/");
    }

    [Callable]
    public void OnFeedButtonClick()
    {
        Close();
        // The field is null until Setup has run; a click then only closes the window.
        if (animal != null)
            ZaziZazu.ShowAnimalsInfoGroup(animal);
    }

    [Callable]
    public void OnCloseButtonClick()
    {
        Close();
        if (animal == null)
            return;
        if (cancelBuy && !GameCenter.isClear)
            ZaziZazuTransform.Open(animal.zaziZazuAnimalObject);
        else
            BouncyArrow.AttachArrow(animal.Owner, ArrowDirection.Down, 0.1f, 0f);
    }

    private void Close() => WQUIManager.CloseDialog(Owner);
}
