namespace Shopvane;

/// <summary>
/// The bonus bar is full: the player chooses a crate, which is opened for nothing. Further ones cost gems.
/// However the dialog closes, its prize is not lost.
/// </summary>
public class OrderboardBonusRewardsDialog : Component
{
    /// <summary>Beyond it nobody counts the full bars any more.</summary>
    private const int LastCountedLevel = 20;

    private const int FirstChoice = 3;

    public Label? Title, BonusLevel, Instruction;
    public WQLocLabel? NumberOfFillsLeft;
    public OrderboardBonusReward[] Rewards = [];
    public SceneObject? CloseButton;
    public WQDialog? ConfirmPrefab;

    /// <summary>Leaves the other crates alone.</summary>
    public SceneObject? EnoughButton;

    private bool isPreview;

    public static OrderboardBonusRewardsDialog? instance { get; private set; }

    /// <summary>Until it begins to close.</summary>
    public static bool isOpen { get; private set; }

    [Runtime]
    public int openChestCount { get; set; }

    public override void Awake() => (instance, isOpen) = (this, true);

    public override void OnDestroy()
    {
        if (ReferenceEquals(instance, this))
            isOpen = false;
    }

    /// <param name="bonus">The player's level of the bonus.</param>
    /// <param name="merchant">The board that it belongs to.</param>
    /// <param name="preview">Only shows what may be in the crates.</param>
    public void Setup(ProtoOrderboardBonus? bonus, MerchantMangerComponent? merchant, bool preview)
    {
        if (bonus is null || OrderboardBonusManager.Instance == null)
            return;
        isPreview = preview;
        BonusLevel.Write($"{bonus.level}");
        // The present one counts when it closes.
        var left = bonus.numberofFills - bonus.runtimeNumberOfFills - (preview ? 0 : 1);
        NumberOfFillsLeft.Alive()?.Owner.Show(bonus.level < LastCountedLevel && left > 0);
        NumberOfFillsLeft.Alive()?.Localize("fills", left, "level", bonus.level + 1);
        CloseButton.Show(preview);
        if (!preview)
        {
            // Whoever sees it for the first time needs a push.
            if (bonus.level == 1 && Rewards.Length > FirstChoice)
                BouncyArrow.AttachArrow(Rewards[FirstChoice].Owner, ArrowDirection.Down, -0.06f, 0f);
            return;
        }
        Title.Write(VLoc.T("Dialogs", "OrderboardBonus_Preview_Title"));
        Instruction.Alive()?.Owner.Show(false);
        foreach (var (crate, reward) in Rewards.Zip(OrderboardBonusManager.GetRewardsForOrderboardBonus(bonus)))
            crate.Setup(reward, false, true);
    }

    private static int Price => WQProtoDatabase.GetSetting("OrderBonusCrateCost");

    /// <summary>A crate is chosen, and paid for if it is not the first.</summary>
    public void Open(OrderboardBonusReward crate)
    {
        var opened = openChestCount;
        if (opened == 0)
            Show();
        else
            GemPurchase.Offer(Price, "merchant", "box sell", "sell box", () => this != null && opened == openChestCount, Show);

        void Show() => WQUIManager.Instance?.OpenDialog(ConfirmPrefab)?.Get<ChestConfirm>()?.setup(crate.Owner, ChestConfirm.ChestType.sell_chest);
    }

    /// <summary>Its prizes are taken.</summary>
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

    /// <summary>A crate was opened in its place: its prize comes before any other.</summary>
    public void ShowRewards(OrderboardBonusReward selected)
    {
        CloseButton.Show(false);
        BouncyArrow.RemoveArrow();
        foreach (var crate in Rewards)
            crate.CanBeTapped(crate == selected);
    }

    /// <summary>That prize counts as a full bar of its own.</summary>
    public void OnCollected()
    {
        openChestCount++;
        OrderboardBonusManager.Instance?.AddNumberOfFills(OrderboardBonusManager.Instance.GetOrderboardBonusForCurrentLevel());
        CloseButton.Show(true);
    }

    public void UpdateCotent(string text) => Instruction.Write(text);

    /// <summary>The full bar counts, and may open the next level; so what is still owed comes from this one.</summary>
    [Callable]
    public void OnDialogClosing()
    {
        isOpen = false;
        if (isPreview || OrderboardBonusManager.Instance is not { } bonus)
            return;
        if (openChestCount == 0)
            Prizes.Give(ChestConfirm.DrawBonus(), "OrderBonus", Owner.Position);
        bonus.AddNumberOfFills(bonus.GetOrderboardBonusForCurrentLevel());
    }
}
