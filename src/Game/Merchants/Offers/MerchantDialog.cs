namespace Shopvane;

/// <summary>A merchant's offers, with a card for each. When one is sold or sent away, the next one takes its place.</summary>
public class MerchantDialog : Component, IHardwareBackButtonHandler
{
    public MerchantOfferCell? OfferCellPrefab, PairOfferCellPrefab, BundleOfferCellPrefab;

    /// <summary>Holds the cards of offers for a single good.</summary>
    public Grid ItemGrid;

    public Grid? BundleItemGrid;
    public Label? TitleLabel, NameLabel, IntroLabel;

    public AnimationRandomizer? CharacterAnimation, AnimalAnimation;
    public string CharacterAnimationName = "reward_01", AnimalAnimationName = "celebrate_01";

    /// <summary>Where the merchant puts what he is handed.</summary>
    public HandedGoods? handed;

    /// <summary>The hero who speaks to the player here in a lesson.</summary>
    public string FTUECharacter = "magnus";

    protected MerchantMangerComponent? _merchant;
    protected ProtoMerchant? _merchantData;

    private readonly List<MerchantOfferCell> _offerCells = [];
    private bool isSpoken;

    public event Action? OfferChanged;

    public IReadOnlyList<MerchantOfferCell> OfferCells => _offerCells;

    protected bool DismissUnlocked => _merchantData is { } merchant && WQLevelManager.CurLevel >= merchant.canDismissLevel;

    /// <summary>Shows a merchant's offers, on new cards in place of the old ones.</summary>
    public virtual void Setup(MerchantMangerComponent merchant)
    {
        foreach (var cell in _offerCells)
            DestroyNow(cell.Owner);
        _offerCells.Clear();
        _merchant = merchant;
        _merchantData = merchant.GetMerchant("");
        if (_merchantData is null || ItemManager.Instance == null)
            return;
        if (NameLabel != null)
            NameLabel.Text = VLoc.T("Item", merchant.merchantId + "_name") ?? "";
        if (TitleLabel != null)
            TitleLabel.Text = _merchantData.GetItemTitle();
        if (IntroLabel != null)
            IntroLabel.Text = VLoc.T("Item", merchant.merchantId + "_description") ?? "";
        foreach (var offer in merchant.GetRefreshedOffers())
            if (NewOfferCell(offer) is { } cell)
                _offerCells.Add(cell);
        LayOut();
        handed.Alive()?.Lay(merchant.Taken);
    }

    /// <summary>
    /// For a lesson: only this good can be sold, and an arrow points at its button. If it isn't offered, nothing changes, and the result is null.
    /// </summary>
    public MerchantOfferCell? FTUEForceOfferCellInteraction(string itemId, ArrowDirection direction)
    {
        if (GetCellWithItem(itemId) is not { } wanted)
            return null;
        LockOffers(true);
        wanted.Lock(false);
        BouncyArrow.AttachArrow(wanted.SellButton.Alive()?.Owner, direction, 0f, 0f);
        return wanted;
    }

    /// <summary>Somebody says a line of the lessons, until the dialog closes.</summary>
    public void ShowCharacterWithSpeechBubble(string vLocKey) => ShowCharacter(VLoc.T("Quest", vLocKey) ?? "", vLocKey);

    /// <param name="key">The name of the recording, if there is one.</param>
    public void ShowCharacter(string text, string key = "")
    {
        isSpoken = true;
        FTUENotifDialog.ShowText(text, key, FTUECharacter);
    }

    /// <summary>Locks all cards for a lesson, or unlocks them. While they are locked, a tap beside the dialog doesn't close it either.</summary>
    public void LockOffers(bool isLocked)
    {
        foreach (var cell in _offerCells)
            cell.Lock(isLocked);
        if (Get<WQDialog>() is { } window)
            window.DismissOnFocusOutside = !isLocked;
    }

    /// <summary>Finds the card of an offer for this good: if there are several, one that the player can fill.</summary>
    public MerchantOfferCell? GetCellWithItem(string itemId) => _offerCells.Where(cell => cell.data?.itemId == itemId).MaxBy(static cell => cell.Checked);

    public void OnHardwareBackButtonPressed(ref BackButtonFlags flags)
    {
        if (WQGameStateManager.Instance?.CurrentState is not ForcedQuestFlowState)
            return;
        ToasterHelper.ShowInfoToaster(VLoc.T("Dialogs", "Toaster_BackButtonDisabled") ?? "");
        flags.BackButtonEnabled = false;
    }

    [Callable]
    public void OnCloseButtonClick() => WQUIManager.CloseDialog(Owner);

    [Callable]
    public virtual void OnDialogClosing()
    {
        if (isSpoken)
            FTUENotifDialog.HideDialog();
    }

    /// <summary>Adds the card of an offer; null when the dialog has no card for that many goods.</summary>
    protected virtual MerchantOfferCell? NewOfferCell(ProtoMerchantOffer data)
    {
        var (template, grid) = data.items?.Length switch
        {
            1 => (OfferCellPrefab, ItemGrid),
            2 => (PairOfferCellPrefab, BundleItemGrid),
            > 2 => (BundleOfferCellPrefab, BundleItemGrid),
            _ => (null, null),
        };
        return template == null || grid == null ? null : AddCell(template, grid, data);
    }

    protected MerchantOfferCell AddCell(MerchantOfferCell template, Grid grid, ProtoMerchantOffer data)
    {
        var cell = UIHelper.AddChild(grid.Owner, template.Owner).Get<MerchantOfferCell>()!;
        (cell.waitSeconds, cell.MerchantId) = (_merchant!.GetWaitSeconds(), _merchant.merchantId);
        cell.Setup(data, DismissUnlocked);
        cell.Dismiss += OfferCellDismissCallback;
        cell.Sold += OfferCellSoldCallback;
        cell.Unveil += OfferCellUnveilCallback;
        cell.Chosen += Choose;
        return cell;
    }

    /// <summary>Puts all cards into their places.</summary>
    protected virtual void LayOut()
    {
        ItemGrid.Reposition();
        BundleItemGrid.Alive()?.Reposition();
    }

    protected void OfferCellDismissCallback(MerchantOfferCell cell)
    {
        cell.Setup(After(cell, _merchant!.DismissOffer), DismissUnlocked);
        OfferChanged?.Invoke();
    }

    /// <summary>Puts the next offer in place of one that was sold. It is drawn at once, and shown when the card has gone.</summary>
    protected virtual void OfferCellSoldCallback(MerchantOfferCell cell)
    {
        _merchant!.Take(cell.data!);
        handed.Alive()?.Take(cell);
        cell.data = After(cell, _merchant.NewOffer);
        CharacterAnimation.Alive()?.TriggerAnim(CharacterAnimationName);
        AnimalAnimation.Alive()?.TriggerAnim(AnimalAnimationName);
        if (Lessons.IsFTUEActive())
        {
            cell.Lock(true);
            BouncyArrow.RemoveArrow();
        }
        OfferChanged?.Invoke();
    }

    protected void OfferCellUnveilCallback(MerchantOfferCell cell)
    {
        var index = _offerCells.IndexOf(cell);
        if (index < 0 || cell.data is not { } offer)
            return;
        (offer.state, offer.dismissTime) = ("", 0L);
        var (grid, place, order) = (cell.Owner.Parent, cell.Owner.LocalPosition, cell.Owner.SiblingIndex);
        cell.Owner.SetParent(null);
        Destroy(cell.Owner);
        var next = NewOfferCell(offer)!;
        _offerCells[index] = next;
        if (next.Owner.Parent == grid)
        {
            next.Owner.SiblingIndex = order;
            next.Owner.LocalPosition = place;
        }
        else
        {
            LayOut();
        }
        WQGameManager.RequestSaveUserBlob();
        OfferChanged?.Invoke();
    }

    private void Choose(MerchantOfferCell chosen)
    {
        foreach (var cell in _offerCells)
            cell.ShowChosen(cell == chosen);
    }

    /// <summary>The offer that follows a card's offer. A quest may have put its own there already, while the player still saw the old one.</summary>
    private ProtoMerchantOffer After(MerchantOfferCell cell, Func<int, ProtoMerchantOffer> replace)
    {
        var offers = _merchant!.GetOffers();
        return offers.IndexOf(cell.data!) is >= 0 and var place ? replace(place) : offers.First(offer => !_offerCells.Exists(other => other.data == offer));
    }
}
