namespace Shopvane;

/// <summary>Ends the wait of an object in the world at once, for money. The price falls as time passes.</summary>
public class WQFastFinish : Component
{
    /// <summary>Names the object if it has no design record.</summary>
    public new string Id = "";

    protected string _finishCurrency = "", _locPackage = "Dialogs", _bodyTextLocKey = "";
    protected OrderedMap? _bodyTextReplacements;

    /// <summary>A fixed price; at 0 the price depends on the time that is left.</summary>
    protected int _finishCost;

    /// <summary>The end of the wait, in Unix seconds.</summary>
    protected long _endTime;

    protected int _duration;

    /// <summary>Called when the wait was ended early.</summary>
    [Runtime] public FastFinishHandler? OnFastFinish;

    private string ItemId => Get<WQDataScript>()?.ProtoInstanceName ?? Id;

    public static int GetFastFinishCost(long secondsRemaining)
    {
        var beyondLeast = secondsRemaining / 60f - Coefficient('C');
        return beyondLeast <= 0f ? 1 : Math.Max(1, (int)MathF.Round(Coefficient('B') + Coefficient('A') * MathF.Pow(beyondLeast, Coefficient('M'))));
    }

    public int GetFastFinishCostWithOverride(long secondsRemaining) => _finishCost != 0 ? _finishCost : GetFastFinishCost(secondsRemaining);

    public void Setup(string currency, int cost) => (_finishCurrency, _finishCost) = (currency, cost);

    /// <summary>Asks the player whether to end the wait.</summary>
    /// <param name="template">The look of the question, where there is a choice.</param>
    public virtual void ShowFastFinishPrompt(string template) =>
        Question.Ask("", VLoc.T("Dialogs", "FastFinish_Question") ?? "", PerformFastFinish, picture: "23f0");

    /// <summary>Pays and ends the wait. If the player has too little money, it only offers to get more.</summary>
    [Callable]
    public virtual void PerformFastFinish()
    {
        var secondsRemaining = (int)WQTime.SecondsUntil(_endTime);
        var price = GetFastFinishCostWithOverride(secondsRemaining);
        if (InventoryHelper.Currency is not { } purse)
            return;
        if (purse.GetCount(_finishCurrency) < price)
        {
            var hardCost = _finishCurrency == InventoryHelper.HardCurrency ? price : 0;
            WQEngineNotifications.RaiseNeedMorePremiumCurrency("speedup", "", hardCost, null, closeAllDialog: true, "key");
            return;
        }
        purse.Remove(_finishCurrency, price, "FastFinish:" + ItemId);
        OnFastFinish?.Invoke(secondsRemaining, _duration, price);
        PostFastFinishNotification(_finishCurrency);
    }

    /// <summary>For code that ends the wait without a payment.</summary>
    public void RaiseFastFinish(int remainingSeconds, int totalSeconds, int finishCost) => OnFastFinish?.Invoke(remainingSeconds, totalSeconds, finishCost);

    /// <summary>Reports it to quests and daily work, under the record of the whole object.</summary>
    public void PostFastFinishNotification(string finishCurrency) =>
        WQEngineNotifications.RaiseFastFinish(Owner.Parent.Alive()?.Get<WQDataScript>()?.ProtoInstanceName ?? ItemId, finishCurrency);

    private static float Coefficient(char name) => WQProtoDatabase.GetSetting("SpeedupCurveCoefficient" + name);
}
