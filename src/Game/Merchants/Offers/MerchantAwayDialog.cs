namespace Shopvane;

/// <summary>A merchant is away: when he comes, and what it costs to call him back.</summary>
public abstract class MerchantAwayDialog : Component
{
    public Label? TimeLabel, SkipWaitButtonLabel;

    private Action? callBack;
    private long endTime;
    private int price;

    public override void Update()
    {
        if (callBack is null)
            return;
        var left = (int)(endTime - WQTime.CurrentUnix());
        if (left < 1)
        {
            Close();
            return;
        }
        price = WQFastFinish.GetFastFinishCost(left);
        TimeLabel.Write(WQTime.SecondsAsFormattedString(left, 3));
        SkipWaitButtonLabel.Write($"{price}");
    }

    [Callable]
    public void Close() => WQUIManager.CloseDialog(Owner);

    /// <param name="end">In Unix seconds.</param>
    /// <param name="whenCalled">Brings him back.</param>
    protected void CountDown(long end, Action whenCalled)
    {
        (endTime, callBack) = (end, whenCalled);
        Update();
    }

    /// <param name="merchant">Told to whoever sells gems, when there are too few.</param>
    /// <param name="reason">Told with the payment.</param>
    protected void Call(string merchant, string reason) =>
        GemPurchase.Offer(price, merchant, "", reason, () => this != null && !Get<WQDialog>()!.IsClosing, () =>
        {
            Close();
            callBack?.Invoke();
        });
}
