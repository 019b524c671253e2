using System.Text.RegularExpressions;
using Shopvane.Engine;

namespace Shopvane.Bench;

/// <summary>
/// Checks that the game gives what it offers, and only once, and that no page still offers what is over, even if it has been open all the time.
/// </summary>
internal sealed partial class Offers(GameDriver game, WayHome home, Random luck)
{
    private const float UntilGiven = 0.05f, UntilAnswered = 4f, UntilNoticed = 12f;

    /// <summary>Takes each gift that the book shows. It must bring at least what the book says.</summary>
    public void CheckGifts()
    {
        var faults = new List<string>();
        var taken = new HashSet<(string, string, int)>();
        while (BookNow.Gather().Find(line => line.IsReady && taken.Add(line.Identity)) is { } gift)
        {
            var before = Belongings.Count();
            gift.Collect(HUD.Instance!.Owner);
            game.Run(UntilGiven);
            var now = Belongings.Count();
            var missing = gift.Rewards.Where(told => IsInPurse(told.Item)
                && now.GetValueOrDefault(told.Item) - before.GetValueOrDefault(told.Item) < told.Amount).ToList();
            var isStillThere = BookNow.Gather().Exists(line => line.IsReady && line.Identity == gift.Identity);
            game.Run(UntilAnswered);
            if (WQUIManager.Instance!.HasOpenWindow)
            {
                // The gift is taken in that window.
                home.CloseWindows();
                continue;
            }
            if (missing.Count > 0)
                faults.Add($"{gift.Identity} does not bring {string.Join(", ", missing)}");
            if (isStillThere)
                faults.Add($"{gift.Identity} can be taken again");
        }
        if (faults.Count > 0)
            throw new JourneyException(string.Join('\n', faults));

        // The market keeps energy and praise outside of the purse.
        static bool IsInPurse(string item) => ItemManager.Instance!.GetItem(item) is not null && !item.StartsWith("market_", StringComparison.Ordinal);
    }

    /// <summary>Leaves one of the pages open for hours or over midnight. It must not offer anything then that it doesn't when it is opened again.</summary>
    public void CheckPage(HudPlace place)
    {
        HudEntry[] pages = [.. HudEntry.All.Where(entry => entry is { Dialog: not null, IsKnown: true, IsOpen: true } && entry.Place.HasFlag(place))];
        var page = pages[luck.Next(pages.Length)];
        // A page can have other texts when it is opened for the first time.
        Open();
        home.CloseWindows();
        if (Open() is not { } window)
            return;
        game.Skip(luck.Next(2) == 0 ? luck.Next(1, 12) * 3600 : Hands.SecondsToMidnight - UntilNoticed / 2);
        game.Run(UntilNoticed);
        if (window == null || window.IsClosing)
            return;
        var (old, tabs) = (Read(window), Tabs(window).Where(static tab => tab.IsOn).Select(static tab => tab.Owner.Path).ToList());
        var (quest, deeds) = (QuestLog.lastSelectedQuest, Deeds());
        List<string> now = [];
        home.CloseWindows();
        if (Open() is { } again)
        {
            foreach (var tab in Tabs(again).Where(tab => tabs.Contains(tab.Owner.Path)))
                tab.IsOn = true;
            // The quest log begins with what is done, which may be another quest by now.
            if (again.Owner.Get<QuestLog>() is { } log && log.itemGrid.GetAllInChildren<QuestLogCell>().Find(card => card.Quest == quest) is { } card)
                log.snappedPanel.SelectedItem = card.Owner;
            game.Run(1f);
            now = Read(again);
            // Stars only come while no window is open. If one has just reached a goal, the page could not show that earlier.
            old = deeds.SetEquals(Deeds()) ? [.. old.Except(now)] : [];
        }
        home.CloseWindows();
        if (old.Count > 0)
            throw new JourneyException($"{page.Name} still offers {string.Join(" | ", old)}, when opened again {string.Join(" | ", now)}");

        WQDialog? Open()
        {
            if (page is { IsKnown: true, IsOpen: true })
                page.Choose();
            game.Run(UntilAnswered);
            return Array.FindLast(
                WQUIManager.Instance!.GetOpenDialogs(),
                dialog => dialog.Owner.GetAllInChildren<Component>().Exists(part => part.GetType().Name == page.Dialog));
        }

        static HashSet<object> Deeds() => [.. BookNow.Gather().Select(static line => (line.Identity, line.IsReady))];

        static List<Checkbox> Tabs(WQDialog window) => window.Owner.GetAllInChildren<Checkbox>();
    }

    /// <summary>The first words on each button. Numbers don't count: neighbours make progress meanwhile, and prices are checked when they are paid.</summary>
    private static List<string> Read(WQDialog window) =>
    [
        .. window.Owner.GetAllInChildren<Button>().Where(static button => button.IsUsable && button.Owner.ActiveInHierarchy)
            .Select(static button => button.Owner.GetAllInChildren<Label>().ConvertAll(Words).Find(static words => words.Length > 0) ?? ""),
    ];

    private static string Words(Label label) => Numbers().Replace(label.Text, "").Trim();

    [GeneratedRegex(@"\d[\d:,+]*( ?(s|m|h|d)\b)?")]
    private static partial Regex Numbers();
}
