namespace Shopvane;

/// <summary>The calendar's page: all weeks of this month.</summary>
public sealed class MonthCardRrwardDialog : Component
{
    public Grid days;
    public DraggablePanel list;
    public Label monthLabel, nextLabel;

    private DateTime shown;

    public override void Update()
    {
        var today = MonthCardRewardManager.Today;
        if (today != shown)
            Show(today);
        nextLabel.Text = MonthCardRewardManager.CanCollect ? VLoc.T("Dialogs", "Welfare_Today") ?? ""
            : VLoc.T2("Dialogs", "Welfare_Next", "time", WQTime.SecondsAsFormattedString((int)MonthCardRewardManager.UntilNext.TotalSeconds)) ?? "";
    }

    private void Show(DateTime today)
    {
        shown = today;
        monthLabel.Text = VLoc.T("VLocDateTimeFormats", today.ToString("MMMM", System.Globalization.CultureInfo.InvariantCulture)) ?? "";
        var all = MonthCardRewardManager.DaysAround(today).ToList();
        days.Fill<MonthCardRewardItemCell, DateTime>(all, (cell, date) => cell.setUp(date, () => Show(today)));
        list.ShowFrom(all.IndexOf(today) / 7 / Math.Max(1f, all.Count / 7 - 1));
    }
}
