using System.Globalization;
using Shopvane.Engine;

namespace Shopvane.LocalServices;

/// <summary>Shortcuts of journeys to what a player reaches only after hours.</summary>
public static class JourneySteps
{
    public static IReadOnlyDictionary<string, Action<string>> All { get; } = new Dictionary<string, Action<string>>
    {
        ["open"] = static name =>
        {
            if (WQUIManager.Instance?.OpenDialogByName(name) is null)
                throw new JourneyException($"There is no dialog {name}");
        },
        ["notice"] = JourneyNotices.Show,
        ["give"] = static words =>
        {
            var (item, amount) = words.Split(' ') is [var i, var a] && int.TryParse(a, out var n) ? (i, n) : throw new JourneyException("give ITEM AMOUNT");
            // The market counts these two itself.
            if (item == "market_prise")
                SuperMarketMgr.AddPrise(amount, true);
            else if (item == "market_energy")
                SuperMarketMgr.AddEnergy(amount, true);
            else
                InventoryHelper.Currency?.Add(item, amount, "journey");
        },
        ["network"] = static state => ServiceAddresses.Current = ServiceAddresses.Current with { IsNetworkOpen = () => state == "on" },
        // A request to the game server by its number, with the player waiting for the answer.
        ["ask"] = static number => QXFamily.FamilyHelper.Send(uint.Parse(number, CultureInfo.InvariantCulture)),
        ["energy"] = static amount => SuperMarketMgr.AddEnergy(int.Parse(amount, CultureInfo.InvariantCulture), true),
        ["praise"] = static amount => SuperMarketMgr.AddPrise(int.Parse(amount, CultureInfo.InvariantCulture), true),
    };
}
