namespace Shopvane;

/// <summary>The book's button on the HUD. It opens the first page.</summary>
public class BookSign : WindowSign
{
    /// <summary>Shown in place of the number while the book holds much money for this purse.</summary>
    public SceneObject worth;

    /// <summary>Says how many coins can be collected.</summary>
    public Label coins;

    protected override IEnumerable<HudEntry> Entries => base.Entries.Concat(HudEntry.In(HudGroup.Today, place));

    [Callable]
    public override void OnClick()
    {
        InventoryHelper.HighWaterFlag("OpenedBook", 1);
        base.OnClick();
    }

    /// <summary>The words below the sign are a part of it.</summary>
    [Callable]
    public void OnWorth() => Pointer.Tap(Owner);

    protected override int CountWaiting(List<HudRow> shown)
    {
        var ready = shown.Find(static row => row.Entry!.Dialog == nameof(BookNow))?.Waiting ?? BookNow.CountReady();
        // The tongue beside the sign already tells of one.
        var waiting = Math.Max(0, ready - (Get<QuestDoinker>()!.HasReward ? 1 : 0));
        var money = waiting > 1 ? BookNow.CoinsReady : 0;
        worth.Active = money > 0 && !InventoryHelper.IsSmallChange(money);
        coins.Text = GameText.Of("book_worth", LocaleFormatter.formatNumber(money));
        return waiting;
    }

    protected override void OpenWindow()
    {
        ArrowQuestIcon.instance?.OnClick();
        // While the quests are the only page, they open as the quest button opens them.
        if (BookPages.Here is [{ Dialog: nameof(QuestLog) }])
            QuestButton.Open();
        else
            BookPages.Here[0].Open();
    }
}
