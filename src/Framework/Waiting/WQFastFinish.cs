namespace Shopvane;

/// <summary>Ends the wait of a thing in the world at once, for money. The price falls as time runs.</summary>
public class WQFastFinish : Component
{
    /// <summary>Names the thing when it has no record.</summary>
    public new string Id = "";

    protected string _finishCurrency = "", _locPackage = "Dialogs", _bodyTextLocKey = "";
    protected OrderedMap? _bodyTextReplacements;

    /// <summary>0 leaves the price to the time that is left.</summary>
    protected int _finishCost;

    /// <summary>In Unix seconds.</summary>
    protected long _endTime;

    protected int _duration;

    /// <summary>Hears of a wait that was paid for.</summary>
    [Runtime] public FastFinishHandler? OnFastFinish;

    private string ItemId => Get<WQDataScript>()?.ProtoInstanceName ?? Id;

    public static int GetFastFinishCost(long secondsRemaining)
    {
        var beyondLeast = secondsRemaining / 60f - Coefficient('C');
        return beyondLeast <= 0f ? 1 : Math.Max(1, (int)MathF.Round(Coefficient('B') + Coefficient('A') * MathF.Pow(beyondLeast, Coefficient('M'))));
    }

    public int GetFastFinishCostWithOverride(long secondsRemaining) => _finishCost != 0 ? _finishCost : GetFastFinishCost(secondsRemaining);

    public void Setup(string currency, int cost) => (_finishCurrency, _finishCost) = (currency, cost);

    /// <summary>Asks the player.</summary>
    /// <param name="template">What the question looks like, where there is a choice.</param>
    public virtual void ShowFastFinishPrompt(string template) =>
        Question.Ask("", VLoc.T("Dialogs", "FastFinish_Question") ?? "", PerformFastFinish, picture: "23f0");

    /// <summary>Pays and finishes. Without enough money nothing happens but the offer to get more.</summary>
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
            WQEngineNotifications.RaiseNeedMorePremiumCurrency("speedup", "", hardCost, null, true, "key");
            return;
        }
        purse.Remove(_finishCurrency, price, "FastFinish:" + ItemId);
        OnFastFinish?.Invoke(secondsRemaining, _duration, price);
        PostFastFinishNotification(_finishCurrency);
    }

    /// <summary>For who finishes without paying.</summary>
    public void RaiseFastFinish(int remainingSeconds, int totalSeconds, int finishCost) => OnFastFinish?.Invoke(remainingSeconds, totalSeconds, finishCost);

    /// <summary>Quests and daily work count it, by the record of the whole thing.</summary>
    public void PostFastFinishNotification(string finishCurrency) =>
        WQEngineNotifications.RaiseFastFinish(Owner.Parent.Alive()?.Get<WQDataScript>()?.ProtoInstanceName ?? ItemId, finishCurrency);

    private static float Coefficient(char name) => WQProtoDatabase.GetSetting("SpeedupCurveCoefficient" + name);
}
