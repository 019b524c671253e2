namespace Shopvane;

/// <summary>
/// Shown when the bonus bar is full: the player chooses a crate, which is opened for
/// free. Further ones cost gems. However the dialog closes, the prize isn't lost.
/// </summary>
public class OrderboardBonusRewardsDialog : Component
{
    /// <summary>From this level of the bonus on, the dialog no longer tells how many full bars are left.</summary>
    private const int LastCountedLevel = 20;

    private const int FirstChoice = 3;

    public Label? Title, BonusLevel, Instruction;
    public WQLocLabel? NumberOfFillsLeft;
    public OrderboardBonusReward[] Rewards = [];
    public SceneObject? CloseButton;
    public WQDialog? ConfirmPrefab;

    /// <summary>Ends the choice, and leaves the other crates closed.</summary>
    public SceneObject? EnoughButton;

    private bool isPreview, isCounted;

    public static OrderboardBonusRewardsDialog? instance { get; private set; }

    /// <summary>Whether the dialog is open. This is false as soon as it begins to close.</summary>
    public static bool isOpen { get; private set; }

    /// <summary>The level of the bonus whose prizes are in the crates. The player's own may rise while the dialog is open.</summary>
    public ProtoOrderboardBonus? Bonus { get; private set; }

    [Runtime]
    public int openChestCount { get; set; }

    private static int Price => WQProtoDatabase.GetSetting("OrderBonusCrateCost");

    public override void Awake() => (instance, isOpen, Bonus) = (this, true, OrderboardBonusManager.Instance?.GetOrderboardBonusForCurrentLevel());

    public override void OnDestroy()
    {
        if (ReferenceEquals(instance, this))
            isOpen = false;
    }

    /// <param name="bonus">The bonus of the player's present level.</param>
    /// <param name="merchant">The board that it belongs to.</param>
    /// <param name="preview">Whether to show only what may be in the crates.</param>
    public void Setup(ProtoOrderboardBonus? bonus, MerchantMangerComponent? merchant, bool preview)
    {
        if (bonus is null || OrderboardBonusManager.Instance == null)
            return;
        isPreview = preview;
        BonusLevel.Write($"{bonus.level}");
        // The present full bar only counts when the dialog closes.
        var left = bonus.numberofFills - bonus.runtimeNumberOfFills - (preview ? 0 : 1);
        NumberOfFillsLeft.Alive()?.Owner.Show(bonus.level < LastCountedLevel && left > 0);
        NumberOfFillsLeft.Alive()?.Localize("fills", left, "level", bonus.level + 1);
        CloseButton.Show(preview);
        if (!preview)
        {
            // A player who sees this for the first time gets an arrow.
            if (bonus.level == 1 && Rewards.Length > FirstChoice)
                BouncyArrow.AttachArrow(Rewards[FirstChoice].Owner, ArrowDirection.Down, -0.06f, 0f);
            return;
        }
        Title.Write(VLoc.T("Dialogs", "OrderboardBonus_Preview_Title"));
        Instruction.Alive()?.Owner.Show(false);
        foreach (var (crate, reward) in Rewards.Zip(OrderboardBonusManager.GetRewardsForOrderboardBonus(bonus)))
            crate.Setup(reward, showCrate: false, isPreview: true);
    }

    /// <summary>Opens a crate. All but the first have to be paid for.</summary>
    public void Open(OrderboardBonusReward crate)
    {
        var opened = openChestCount;
        if (opened == 0)
            Show();
        else
            GemPurchase.Offer(Price, "merchant", "box sell", "sell box", () => this != null && opened == openChestCount, Show);

        void Show()
        {
            WQUIManager.Instance?.OpenDialog(ConfirmPrefab)?.Get<ChestConfirm>()?.setup(crate.Owner, ChestConfirm.ChestType.sell_chest);
            if (opened == 0 && !isCounted)
                CountFill();
        }
    }

    /// <summary>Called when the prizes of a crate have been taken.</summary>
    public void OnOpened()
    {
        if (++openChestCount == Rewards.Length || Price == 0)
        {
            WQUIManager.CloseDialog(Owner);
            return;
        }
        CloseButton.Show(true);
        EnoughButton.Show(true);
        UpdateCotent(VLoc.T2("Dialogs", "OrderboardBonus_More", "count", Price) ?? "");
    }

    /// <summary>Called when a crate was opened on the spot. Its prize has to be taken before anything else.</summary>
    public void ShowRewards(OrderboardBonusReward selected)
    {
        CloseButton.Show(false);
        BouncyArrow.RemoveArrow();
        foreach (var crate in Rewards)
            crate.CanBeTapped(crate == selected);
    }

    /// <summary>Called when the prize of a crate that was opened on the spot has been taken. It counts as a full bar of its own.</summary>
    public void OnCollected()
    {
        openChestCount++;
        OrderboardBonusManager.Instance?.AddNumberOfFills(OrderboardBonusManager.Instance.GetOrderboardBonusForCurrentLevel());
        CloseButton.Show(true);
    }

    public void UpdateCotent(string text) => Instruction.Write(text);

    [Callable]
    public void OnDialogClosing()
    {
        isOpen = false;
        if (isPreview || isCounted)
            return;
        if (openChestCount == 0)
            Prizes.Give(ChestConfirm.DrawBonus(Bonus), "OrderBonus", Owner.Position);
        CountFill();
    }

    /// <summary>Counts the full bar in the same frame as the first prize. This may open the next level.</summary>
    private void CountFill()
    {
        isCounted = true;
        if (OrderboardBonusManager.Instance is { } bonus)
            bonus.AddNumberOfFills(bonus.GetOrderboardBonusForCurrentLevel());
    }
}
