namespace Shopvane;

/// <summary>Something is missing, and gems can stand in for it. Whoever opens it takes them.</summary>
public sealed class BuyThroughDialog : Component
{
    public Label titleLabel, descriptionLabel, buttonLabel, amountLabel;

    /// <summary>The small animal that it is about.</summary>
    public Sprite animalSprite;

    private Action? callback, cancelCallback;

    public static void Open(
        string title, string description, string buttonText, string amountText, Action callback, Action? cancelCallback = null,
        ZaziZazuAnimalsCategory? animalCategory = null)
    {
        if (WQUIManager.Instance?.OpenCustomDialog<BuyThroughDialog>() is not { } dialog)
            return;
        (dialog.titleLabel.Text, dialog.descriptionLabel.Text) = (title, description);
        (dialog.buttonLabel.Text, dialog.amountLabel.Text) = (buttonText, amountText);
        (dialog.callback, dialog.cancelCallback) = (callback, cancelCallback);
        dialog.Get<WQDialog>()!.DismissedOnTap += cancelCallback;
        dialog.animalSprite.Owner.Active = animalCategory is not null;
        animalCategory?.ShowOn(dialog.animalSprite);
    }

    [Callable]
    public void OnBuyThroughButtonClick()
    {
        Close();
        callback?.Invoke();
    }

    [Callable]
    public void OnCloseButtonClick()
    {
        Close();
        cancelCallback?.Invoke();
    }

    private void Close() => WQUIManager.Instance?.CloseDialog(Owner);
}
