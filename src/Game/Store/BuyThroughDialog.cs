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
    private int price;
    private Func<int> gems = null!;

    /// <param name="price">The price in coins.</param>
    /// <param name="gems">What the missing coins cost in gems at the moment.</param>
    /// <param name="animal">The small animal that is being bought, if it is one.</param>
    /// <param name="picture">The picture of anything else that is being bought.</param>
    public static BuyThroughDialog? Open(
        string title, string description, int price, Func<int> gems, Action callback, Action? cancelCallback = null,
        ZaziZazuAnimalsCategory? animal = null, string? picture = null)
    {
        if (WQUIManager.Instance?.OpenCustomDialog<BuyThroughDialog>() is not { } dialog)
            return null;
        (dialog.titleLabel.Text, dialog.descriptionLabel.Text) = (title, description);
        dialog.buttonLabel.Text = VLoc.T("Dialogs", "Coins_BuyWith") ?? "";
        (dialog.callback, dialog.cancelCallback) = (callback, cancelCallback);
        dialog.Get<WQDialog>()!.DismissedOnTap += cancelCallback;
        dialog.animalSprite.Owner.Active = animal is not null || picture is not null;
        if (animal is null)
            dialog.animalSprite.SetSpriteToFit(picture);
        else
            animal.ShowOn(dialog.animalSprite);
        dialog.priceLabel.Text = LocaleFormatter.formatNumber(price);
        (dialog.price, dialog.gems) = (price, gems);
        dialog.ShowGap();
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
        Open(title, shortage, price.amount, Gems, () =>
        {
            if (InventoryHelper.DeductRequirements(cost, purse, occasion))
                then();
            else
                WQEngineNotifications.RaiseNeedMorePremiumCurrency(place, occasion, Gems());
        }, animal: animal, picture: picture);

        int Gems() => InventoryHelper.GetRemainingItemsCost(cost, purse);
    }

    public override void Start() => WQEngineNotifications.ResourceChanged += OnResourceChanged;

    public override void OnDestroy() => WQEngineNotifications.ResourceChanged -= OnResourceChanged;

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

    /// <summary>Customers may pay, and helpers may spend, while the player thinks.</summary>
    private void OnResourceChanged(string inventory, string item, int count, int delta, bool allowMaxOverflow) => ShowGap();

    private void ShowGap()
    {
        var held = InventoryHelper.CountOf(InventoryHelper.SoftCurrency);
        heldLabel.Text = LocaleFormatter.formatNumber(held);
        missingLabel.Text = LocaleFormatter.formatNumber(Math.Max(0, price - held));
        amountLabel.Text = LocaleFormatter.formatNumber(gems());
    }

    /// <summary>Closes the window, which goes on showing the price that is paid.</summary>
    private void Close()
    {
        WQEngineNotifications.ResourceChanged -= OnResourceChanged;
        WQUIManager.CloseDialog(Owner);
    }
}
