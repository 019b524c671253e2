namespace Shopvane;

/// <summary>Notices of the farm: about things to buy instead of making them, the storages and the money tree.</summary>
public partial class ToasterHelper
{
    /// <param name="topLine">The first line. It is in the middle if there is no second one.</param>
    /// <param name="bottomLine">The second line, if any.</param>
    /// <param name="price">The price in gems at the moment.</param>
    /// <param name="callback">Called when the player buys.</param>
    /// <param name="extraLowVersion">Whether to show it in the lower half of the screen, away from what it is about.</param>
    public static SceneObject? ShowBuyoutToaster(string topLine, string bottomLine, Func<int> price, Action? callback, bool extraLowVersion)
    {
        if (_instance == null || _instance.buyoutToasterTemplate == null || _instance.buyoutToasterTopTemplate == null)
            return null;
        return OpenBuyout(extraLowVersion ? _instance.buyoutToasterTemplate : _instance.buyoutToasterTopTemplate, topLine, bottomLine, price, callback)?.Owner;
    }

    /// <summary>Shows a small notice, unless one is open already.</summary>
    public static SceneObject? ShowBuyoutToasterSmall(string desc, string statsClass, string statsFamily, int hardCost, Action? callback)
    {
        if (BuyoutToaster_Small.Instance != null || Open<BuyoutToaster_Small>(_instance?.buyoutToasterTemplate_Small) is not { } small)
            return null;
        small.Setup(desc, statsClass, statsFamily, hardCost, callback);
        return small.Owner;
    }

    /// <summary>Shows a notice with what the item is made of.</summary>
    public static SceneObject? ShowCraftingBuyoutToaster(
        ProtoInventoryItem item, string topLine, string bottomLine, Func<int> price, Action? callback, KeyValuePair<string, int>[]? needs = null)
    {
        if (OpenBuyout(_instance?.CraftingBuyOutToaster, topLine, bottomLine, price, callback) is not CraftingBuyoutToaster crafting)
            return null;
        crafting.SetUp(item, needs);
        return crafting.Owner;
    }

    public static WQToaster? ShowStorageToaster(FarmStorageType type, int start, int target)
    {
        var toaster = SpawnOffRails(_instance?.storageToasterTemplate);
        toaster?.Get<CombinedStorageToaster>()?.Setup(type, start, target);
        return toaster;
    }

    public static WQToaster? ShowBarnToaster(int startValue, int targetValue)
    {
        var toaster = SpawnOffRails(_instance?.barnToasterTemplate);
        toaster?.Get<BarnToaster>()?.Setup(startValue, targetValue);
        return toaster;
    }

    public static WQToaster? ShowWaterToaster(int startValue, int targetValue)
    {
        var toaster = SpawnOffRails(_instance?.waterToasterTemplate);
        if (toaster?.Get<WaterToaster>() is { } water)
            (water.startValue, water.targetValue) = (startValue, targetValue);
        return toaster;
    }

    public static WQToaster? ShowOrderboardBonusToaster(ProtoOrderboardBonus bonus, float timeoutSeconds)
    {
        if (WQToaster.SpawnToaster(_instance?.orderboardBonusToasterTemplate) is not { } toaster)
            return null;
        toaster.Get<OrderboardBonusToaster>()?.Setup(bonus);
        if (toaster.Get<InfoToaster>() is { } info)
            info.dismissTimeout = timeoutSeconds;
        return toaster;
    }

    public static WQToaster? ShowMoneyTreeInfoToaster(MoneyTreeState state)
    {
        var toaster = WQToaster.SpawnToaster(_instance?.MoneyTreeInfoToasterTemplate);
        toaster?.Get<MoneyTreeInfoToaster>()?.Setup(state);
        return toaster;
    }

    /// <summary>Shows a notice, but not during the first lessons, which must not be interrupted.</summary>
    private static WQToaster? SpawnOffRails(WQToaster? template) => Lessons.IsOnRails() ? null : WQToaster.SpawnToaster(template);

    private static BuyoutToaster? OpenBuyout(WQDialog? template, string topLine, string bottomLine, Func<int> price, Action? callback)
    {
        if (Open<BuyoutToaster>(template) is not { } buyout)
            return null;
        if (bottomLine.Length == 0)
            buyout.CenterLine = topLine;
        else
            (buyout.TopLine, buyout.BottomLine) = (topLine, bottomLine);
        buyout.Offer(price, callback);
        return buyout;
    }
}
