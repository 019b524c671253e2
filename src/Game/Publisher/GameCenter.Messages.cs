namespace Shopvane;

public partial class GameCenter
{
    /// <summary>The page that the publisher's statistics name for discounted packages.</summary>
    private const int DiscountPage = 52;

    /// <summary>Handles what the publisher sends without being asked: presents, corrections, and packages that bring more than usual.</summary>
    internal static void Hear(string name, string message)
    {
        var about = Json.ReadMap(message) ?? [];
        var things = Presents(about);
        switch (name)
        {
            case "giveUserReward" or "addUserItem" or "AddItem" when things.Count > 0:
                DooberReward(things);
                break;
            case "reduceUserItems":
                TakeBack(message);
                break;
            case "discount" when SavedValue.Read(about, "chargeId", -1) is > 0 and var charge && things.Count > 0:
                var package = IAPManager.PackageAt(charge)?.id ?? "";
                PaymentSDK.doCharge(charge, DiscountPage, package, () => DooberReward(things), package: package);
                break;
            case "onGotCDKey":
                CodeAnswered(message);
                break;
            case "onGotPackListData":
                TakeSwitches(about);
                Instance.Alive()?.GetPackList();
                break;
            case "onMailCountChanged":
                LettersChanged?.Invoke();
                break;
            default:
                QxLog.Info($"The publisher's message {name} is not for this game");
                break;
        }
    }

    /// <summary>The presents in an answer, each as "any_number_count". They are a list, or a text with commas. Status 0 means that there are none.</summary>
    private static List<string> Presents(OrderedMap answer) =>
        SavedValue.Read(answer, "status", "1") == "0" ? []
        : answer.GetValueOrDefault("data") is List<object?> list ? [.. list.OfType<string>()]
        : [.. SavedValue.Read(answer, "data", "").Split(',', StringSplitOptions.RemoveEmptyEntries)];

    /// <param name="things">What to take, each as "number_count", with commas between.</param>
    private static void TakeBack(string things)
    {
        foreach (var thing in things.Split(','))
            if (thing.Split('_') is [var number, var amount, ..]
                && IAPManager_New.ItemsList.GetValueOrDefault(Whole(number))?.id is { Length: > 0 } item
                && Whole(amount) is > 0 and var count)
                InventoryHelper.Currency?.Remove(item, Math.Min(count, InventoryHelper.CountOf(item)), "GiveUserReward_Remove");
        WQGameManager.RequestSaveUserBlob();
    }
}
