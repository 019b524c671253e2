namespace Shopvane;

/// <summary>The bonus bar over the orders. It fills with every order, and opens the crates when it is full.</summary>
public class OrderboardProgressBar : Component
{
    private const float FillSeconds = 1f;

    public Slider ProgressBar;

    /// <summary>The time until the bar lapses.</summary>
    public Label? TimerTimeLabelA;

    /// <summary>Shown and hidden together with the time.</summary>
    public SceneObject? TimerTimeLabelB;

    public Label? BonusLevel, Amount;
    public WQLocLabel? UnlockLabel;
    public WQButtonCallDelegate? ButtonOpenRewardsDialog;
    public SceneObject? Lock, HelpButton;
    public WQDialog? OrderboardBonusPreviewDialogPrefab, OrderboardBonusRewardsDialogPrefab;

    private ProtoOrderboardBonus? _bonus;
    private MerchantMangerComponent? _merchant;
    private bool _locked = true;
    private int shownProgress = -1, shownSeconds = -1;

    private static OrderboardBonusManager Bonus => OrderboardBonusManager.Instance!;

    public override void Awake()
    {
        MerchantOfferCell.OnMerchantItemSold += OnSold;
        OrderboardBonusManager.OnProgressBarFilled += HandleOnProgressBarFilled;
        if (ButtonOpenRewardsDialog != null)
            ButtonOpenRewardsDialog.OnActivateMethod = OnRewardsButtonClicked;
    }

    public override void OnDestroy()
    {
        MerchantOfferCell.OnMerchantItemSold -= OnSold;
        OrderboardBonusManager.OnProgressBarFilled -= HandleOnProgressBarFilled;
    }

    public void Setup(ProtoOrderboardBonus bonus, MerchantMangerComponent merchant, bool showLocked)
    {
        _bonus = bonus;
        _merchant = merchant;
        _locked = showLocked;
        shownProgress = -1;
        shownSeconds = -1;
        Lock.Show(showLocked);
        HelpButton.Show(showLocked);
        UnlockLabel.Alive()?.Owner.Show(showLocked);
        if (showLocked)
            UnlockLabel.Alive()?.Localize("level", (int)WQProtoDatabase.GetSetting("OrderBoardBonusUnlockLevel"));
        // The first bars are a surprise, so neither their rewards nor the time that is left are shown.
        var isKnown = !showLocked && Bonus._bonusLevel > 1;
        TimerTimeLabelA.Alive()?.Owner.Show(isKnown);
        TimerTimeLabelB.Show(isKnown);
        ButtonOpenRewardsDialog.Alive()?.Owner.Show(isKnown);
        BonusLevel.Write($"{bonus.level}");
        Update();
        if (!showLocked && bonus.IsFull)
            HandleOnProgressBarFilled();
    }

    public override void Update()
    {
        if (_bonus is not { } bonus)
            return;
        if (shownProgress != bonus.runtimeProgress)
        {
            var isFirst = shownProgress < 0;
            shownProgress = bonus.runtimeProgress;
            UpdateProgressBar(shownProgress, bonus.totalXP, isFirst ? 0f : FillSeconds);
        }
        var left = (int)MathF.Max(0f, WQTime.SecondsUntil(Bonus._resetTime));
        if (_locked || shownSeconds == left)
            return;
        shownSeconds = left;
        TimerTimeLabelA.Write(WQTime.SecondsAsFormattedString(left, 2) is { Length: > 0 } time ? time.Trim() : "0s");
    }

    [Callable]
    public static void OnHelpButtonPressed() => WQUIManager.Instance?.OpenDialogByName("OrderBoardBonusGuide");

    private void UpdateProgressBar(int progress, int total, float seconds)
    {
        Amount.Write($"{progress:N0} / {total:N0}");
        var part = total > 0 ? Maths.Clamp01(progress / (float)total) : 0f;
        if (seconds > 0f)
            Tween.Value(() => ProgressBar.Value, value => ProgressBar.Value = value, part, seconds, ProgressBar.Owner);
        else
            ProgressBar.Value = part;
    }

    private void OnSold(ProtoMerchantOffer offer, string merchant, string itemId, string amount)
    {
        if (!_locked && Owner.ActiveInHierarchy && ItemManager.Instance?.GetItem(itemId) is { } item)
            Bonus.AddProgress(_bonus!, item.ordersBonusBarPoints * offer.amount);
    }

    /// <summary>Opens the crates. A second order may fill the bar again while they are on their way.</summary>
    private void HandleOnProgressBarFilled()
    {
        if (OrderboardBonusRewardsDialog.isOpen)
            return;
        WQUIManager.Instance?.CloseAllDialogs(immediately: false);
        WQUIManager.Instance?.OpenDialog(OrderboardBonusRewardsDialogPrefab)?.Get<OrderboardBonusRewardsDialog>()?.Setup(_bonus, _merchant, preview: false);
    }

    private void OnRewardsButtonClicked(WQButtonCallDelegate button)
    {
        WQUIManager.Instance?.CloseAllDialogs(immediately: false);
        WQUIManager.Instance?.OpenDialog(OrderboardBonusPreviewDialogPrefab)?.Get<OrderboardBonusPreviewDialog>()?.Setup(_bonus, _merchant, previewNext: false);
    }
}
