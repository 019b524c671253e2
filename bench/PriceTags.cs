using System.Globalization;
using System.Text.RegularExpressions;
using Shopvane.Engine;

namespace Shopvane.Bench;

/// <summary>Nobody pays what he couldn't read: a touch costs what a price or question said that could be seen before it.</summary>
internal sealed partial class PriceTags
{
    /// <summary>Agreed to before: it is taken when the server has said yes.</summary>
    private static readonly string[] PaidLater = ["FoundFamily", "FamilyTaskItem"];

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

    /// <summary>Before whatever is done next. What was paid until now doesn't count.</summary>
    public void Read()
    {
        paid.Clear();
        faults.Clear();
        Read(null);
    }

    /// <exception cref="JourneyException">With what was paid unseen since the last look.</exception>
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

    /// <summary>A question about the gems for what is missing lies over the window that tells the rest of the price.</summary>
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
            if (isPurse && amount < 0 && !PaidLater.Contains(reason) && (item == InventoryHelper.SoftCurrency || item == InventoryHelper.HardCurrency))
                paid.Add((item, -amount, reason));
        };
    }

    [GeneratedRegex(@"\d[\d,]*")]
    private static partial Regex Number();
}
