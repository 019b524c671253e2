namespace Shopvane;

/// <summary>Counts a long wait down and offers to skip the rest. The price falls with the time.</summary>
public class LargeFastFinishDialog : Component
{
    /// <summary>The price until the first frame has found the true one.</summary>
    private const int FirstPrice = 99;

    public Label? timerLabel, fastFinishButtonLabel;
    public WQButtonCallDelegate? fastFinishButton;

    private long endTime;
    private int buyThroughCost = FirstPrice;
    private Action? skipAction;

    /// <param name="end">When the wait ends, in Unix seconds.</param>
    /// <param name="skip">Called when the player has paid to skip the wait.</param>
    public void Setup(long end, Action? skip) => (endTime, skipAction) = (end, skip);

    public override void Awake()
    {
        if (fastFinishButton != null)
            fastFinishButton.OnActivateMethod += Skip;
    }

    public override void OnDestroy()
    {
        if (fastFinishButton != null)
            fastFinishButton.OnActivateMethod -= Skip;
    }

    public override void Update()
    {
        if (endTime == 0L)
            return;
        if (WQTime.CurrentUnix() >= endTime)
        {
            Get<WQDialog>()?.Close();
            return;
        }
        var seconds = (int)WQTime.SecondsUntil(endTime);
        buyThroughCost = WQFastFinish.GetFastFinishCost(seconds);
        timerLabel.Write(WQTime.SecondsAsFormattedString(seconds, 3));
        fastFinishButtonLabel.Write(VLoc.T2("Dialogs", "PikesBarge_HurryBack", "amount", buyThroughCost));
    }

    private void Skip(WQButtonCallDelegate button) =>
        GemPurchase.Offer(buyThroughCost, "pike", "", "PikesBargeSkipWait", () => this != null && WQTime.CurrentUnix() < endTime, () =>
        {
            WQUIManager.CloseDialog(Owner);
            skipAction?.Invoke();
        });
}
