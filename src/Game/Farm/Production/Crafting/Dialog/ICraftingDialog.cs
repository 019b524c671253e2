namespace Shopvane;

/// <summary>What goods and ingredients need from the dialog that shows them.</summary>
public interface ICraftingDialog
{
    /// <summary>Whether the player has all that the chosen item needs.</summary>
    bool CheckAllIngredients();

    /// <summary>Whether there is room for one more job.</summary>
    bool CheckQueueAvailable();

    void ShowQueueFullToaster();

    /// <summary>Offers to buy what is missing.</summary>
    void ForceShowBuyout();

    void OnIngredientPress(bool pressed);

    void PlaceArrow(float y);

    void OnKindPress(bool pressed, string id);
}
