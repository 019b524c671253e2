namespace Shopvane;

/// <summary>Tells that something is missing, and offers to pay with gems instead. The caller takes them.</summary>
public sealed class BuyThroughDialog : Component, IHardwareBackButtonHandler
{
    private const float RoomForMoney = 20f;

    public Label titleLabel, descriptionLabel, buttonLabel, amountLabel;

    /// <summary>The picture of what is being bought.</summary>
    public Sprite animalSprite;

    /// <summary>What it costs, what the player has, and the gap.</summary>
    public Label priceLabel, heldLabel, missingLabel;

    /// <summary>Offers the same thing for money, where that is possible.</summary>
    public SceneObject moneyButton;

    private Action? callback, cancelCallback, payCallback;

    public static BuyThroughDialog? Open(
        string title, string description, string buttonText, string amountText, Action callback, Action? cancelCallback = null,
        ZaziZazuAnimalsCategory? animalCategory = null)
    {
        if (WQUIManager.Instance?.OpenCustomDialog<BuyThroughDialog>() is not { } dialog)
            return null;
        (dialog.titleLabel.Text, dialog.descriptionLabel.Text) = (title, description);
        (dialog.buttonLabel.Text, dialog.amountLabel.Text) = (buttonText, amountText);
        (dialog.callback, dialog.cancelCallback) = (callback, cancelCallback);
        dialog.Get<WQDialog>()!.DismissedOnTap += cancelCallback;
        dialog.animalSprite.Owner.Active = animalCategory is not null;
        animalCategory?.ShowOn(dialog.animalSprite);
        return dialog;
    }

    /// <summary>Takes a price in coins or gems and goes on. Gems can replace missing coins, if the player agrees.</summary>
    /// <param name="price">What it costs.</param>
    /// <param name="title">The title of the window that asks.</param>
    /// <param name="shortage">Shown if there are too few coins.</param>
    /// <param name="place">Where the player wanted to buy something. Passed on if there are too few gems.</param>
    /// <param name="occasion">What the player wanted to buy. Passed on if there are too few gems.</param>
    /// <param name="then">Delivers what was bought.</param>
    /// <param name="animal">The small animal that is being bought, if it is one.</param>
    /// <param name="picture">The picture of anything else that is being bought.</param>
    public static void Pay(
        Currency.Item price, string title, string shortage, string place, string occasion, Action then,
        ZaziZazuAnimalsCategory? animal = null, string? picture = null)
    {
        if (InventoryHelper.Currency is not { } purse)
            return;
        KeyValuePair<string, int>[] cost = [KeyValuePair.Create(price.key, price.amount)];
        if (price.key == InventoryHelper.HardCurrency || InventoryHelper.CheckItems(cost, purse))
        {
            if (InventoryHelper.Pay(price.key, price.amount, occasion, place))
                then();
            return;
        }
        var (held, rest) = (purse.GetCount(price.key), InventoryHelper.GetRemainingItemsCost(cost, purse));
        var dialog = Open(title, shortage, VLoc.T("Dialogs", "Coins_BuyWith") ?? "", LocaleFormatter.formatNumber(rest), () =>
        {
            if (InventoryHelper.DeductRequirements(cost, purse, occasion))
                then();
            else
                WQEngineNotifications.RaiseNeedMorePremiumCurrency(place, occasion, InventoryHelper.GetRemainingItemsCost(cost, purse));
        }, animalCategory: animal);
        if (dialog is null)
            return;
        dialog.ShowGap(price.amount, held, picture);
    }

    /// <param name="price">The price in coins.</param>
    /// <param name="held">The player's coins.</param>
    /// <param name="picture">The picture of what is being bought, unless it is shown already.</param>
    public void ShowGap(int price, int held, string? picture)
    {
        priceLabel.Text = LocaleFormatter.formatNumber(price);
        heldLabel.Text = LocaleFormatter.formatNumber(held);
        missingLabel.Text = LocaleFormatter.formatNumber(price - held);
        if (picture is null)
            return;
        animalSprite.Owner.Active = true;
        animalSprite.SetSpriteToFit(picture);
    }

    public void OfferForMoney(string text, Action pay)
    {
        payCallback = pay;
        moneyButton.Active = true;
        animalSprite.Owner.LocalPosition += new Vector3(0f, RoomForMoney, 0f);
        moneyButton.GetInChildren<Label>()!.Text = text;
    }

    public void OnHardwareBackButtonPressed(ref BackButtonFlags flags)
    {
        flags.CloseDialogInEngine = false;
        OnCloseButtonClick();
    }

    [Callable]
    public void OnBuyThroughButtonClick()
    {
        Close();
        callback?.Invoke();
    }

    [Callable]
    public void OnMoneyButtonClick()
    {
        Close();
        payCallback?.Invoke();
    }

    [Callable]
    public void OnCloseButtonClick()
    {
        Close();
        cancelCallback?.Invoke();
    }

    private void Close() => WQUIManager.CloseDialog(Owner);
}
