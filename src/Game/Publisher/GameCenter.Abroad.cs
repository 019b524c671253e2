namespace Shopvane;

/// <summary>What works differently in the edition for players abroad.</summary>
public partial class GameCenter
{
    private static readonly PerRun<OrderedMap> toldSwitches = new(static () => []);

    /// <summary>Changes between the editions at home and abroad while the game runs, as only developers do.</summary>
    public void ChooseEdition(bool isAbroad)
    {
        GoogleSymble.isGoogle = isAbroad;
        initialisingUntil = 0.0;
        Connect();
    }

    /// <summary>Answers what the publisher's pages ask about the player.</summary>
    private static string Question(string name) => name == "GetActivityNeedDataJson"
        ? Json.Write(new OrderedMap
        {
            ["score"] = SuperMarketMgr.Instance.curPriseLevel, ["dropCount"] = getDropCount(), ["level"] = WQLevelManager.CurLevel,
            ["dayCharge"] = IAPManager_New.GetDayCharge(), ["totalPrice"] = IAPManager_New.RechargeCount,
        })
        : "";

    /// <summary>Keeps switches that the service sent without being asked. Those that it answers by name take precedence.</summary>
    private static void TakeSwitches(OrderedMap message)
    {
        foreach (var (name, value) in message.GetValueOrDefault("param") as OrderedMap ?? [])
            if (name.Length > 0 && value is not null)
                toldSwitches.Value[name] = value;
    }

    /// <summary>Passes on the answer to a gift code, but only if the player has just entered one.</summary>
    private static void CodeAnswered(string answer)
    {
        var asked = codeAsked.Value;
        codeAsked.Value = null;
        asked?.Invoke(answer);
    }

    /// <summary>Takes the shop's payments in the edition abroad.</summary>
    internal sealed class Till(IOverseasSdk sdk) : IPaymentService
    {
        public void Charge(int payPoint, string goods, string picture, int price, Action<bool> answer)
        {
            var charge = new OrderedMap
            {
                ["cId"] = $"{payPoint}", ["month"] = 0, ["type"] = "gp", ["code"] = IAPManager.PackageAt(payPoint)?.id ?? $"{payPoint}",
                ["price"] = (price / 100m).ToString(System.Globalization.CultureInfo.InvariantCulture), ["name"] = goods,
            };
            var isOver = false;
            sdk.Buy(Json.Write(charge), isMonthly: false, (isPaid, message) =>
            {
                if (isOver)
                    return;
                isOver = true;
                if (!isPaid)
                    QxLog.Info("Pay OnFail : " + message);
                answer(isPaid);
            });
        }
    }
}
