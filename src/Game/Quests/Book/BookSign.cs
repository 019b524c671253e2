namespace Shopvane;

/// <summary>The book on the HUD. It opens on its first page, or where a lesson points.</summary>
public class BookSign : WindowSign
{
    protected override int Waiting => BookNow.CountReady();

    protected override IEnumerable<HudEntry> Entries => base.Entries.Concat(HudEntry.In(HudGroup.Today, place));

    protected override void OpenWindow()
    {
        ArrowQuestIcon.instance?.OnClick();
        InventoryHelper.HighWaterFlag("OpenedBook", 1);
        // With a single page the quests open as they always did.
        if (BookPages.Here is [{ Dialog: nameof(QuestLog) }])
            QuestButton.Open();
        else
            BookPages.Here[0].Open();
    }
}
