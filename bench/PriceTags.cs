using System.Globalization;
using System.Text.RegularExpressions;
using Shopvane.Engine;

namespace Shopvane.Bench;

/// <summary>Checks that players only pay what they could read: a touch may cost no more than what a price or question on the screen said before it.</summary>
internal sealed partial class PriceTags
{
    /// <summary>Payments that the player agreed to earlier. They are only taken once the server has said yes.</summary>
    private static readonly string[] PaidLater = ["FoundFamily", "FamilyTaskItem", "MoneyTreeScriptCost"];

    /// <summary>What one touch has cost so far.</summary>
    private readonly List<(string Item, int Amount, string Reason)> paid = [];

    private readonly List<string> faults = [];
    private HashSet<int> onScreen = [], inWindow = [];
    private string touched = "";
    private bool isPurse;

    public PriceTags(GameDriver game)
    {
        Listen();
        game.Restarted += Listen;
    }

    /// <summary>Call this before the next action. Forgets what was paid until now, and reads the numbers on the screen.</summary>
    public void Read()
    {
        paid.Clear();
        faults.Clear();
        Read(null);
    }

    /// <exception cref="JourneyException">Something was paid since the last call that the screen hadn't shown.</exception>
    public void Check()
    {
        Settle();
        if (faults.Count > 0)
            throw new JourneyException(string.Join('\n', faults));
    }

    private void Read(SceneObject? thing)
    {
        Settle();
        touched = thing?.Path ?? "the world";
        onScreen = Numbers(SceneObject.FindAll<Label>());
        inWindow = thing?.GetInParents<WQDialog>().Alive() is { } window ? Numbers(window.Owner.GetAllInChildren<Label>()) : onScreen;
    }

    /// <summary>
    /// Compares payments with the numbers that could be seen. Only one must be in the window that was
    /// touched: a question about gems can cover another window with the rest of the price.
    /// </summary>
    private void Settle()
    {
        var sums = paid.GroupBy(static one => one.Item).Select(static same => same.Sum(static one => one.Amount)).ToList();
        if (!sums.TrueForAll(onScreen.Contains) || sums.Count > 0 && !sums.Exists(inWindow.Contains))
            faults.Add($"{string.Join(", ", paid)} at {touched}, where it said {string.Join(' ', inWindow.Order())}");
        paid.Clear();
    }

    private static HashSet<int> Numbers(IEnumerable<Label> labels) =>
    [
        .. labels.SelectMany(static label => Number().Matches(label.Text))
            .Select(static number => int.TryParse(number.Value, NumberStyles.AllowThousands, CultureInfo.InvariantCulture, out var read) ? read : 0),
    ];

    private void Listen()
    {
        Pointer.Tapped += Read;
        WQEngineNotifications.ResourceChanged += (inventory, _, _, _, _) => isPurse = inventory == "currency";
        WQEngineNotifications.InventoryCurrencyChangedEvent += (reason, item, amount) =>
        {
            // A stroke sows field after field, each at its own price.
            var isStroke = reason == "MillInteract" && Pointer.IsDown;
            var isMoney = item == InventoryHelper.SoftCurrency || item == InventoryHelper.HardCurrency;
            if (isPurse && isMoney && amount < 0 && !isStroke && !PaidLater.Contains(reason))
                paid.Add((item, -amount, reason));
        };
    }

    [GeneratedRegex(@"\d[\d,]*")]
    private static partial Regex Number();
}
