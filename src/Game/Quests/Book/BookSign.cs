namespace Shopvane;

/// <summary>The book on the HUD. It opens on its first page, or where a lesson points.</summary>
public class BookSign : UnfoldsGroup
{
    protected override int Waiting => BookNow.CountNews();

    protected override IEnumerable<HudEntry> Entries => base.Entries.Concat(HudEntry.In(HudGroup.Today, place));

    [Callable]
    public override void OnClick()
    {
        ArrowQuestIcon.instance?.OnClick();
        if (BouncyArrow.Target?.Get<HudRow>() is { Entry: { } wanted } row && row.GetInParents<Fold>() == fold)
        {
            wanted.Open();
            ForcedQuestFlowState.ActionSatisfied();
        }
        else if (BookPages.Here is [var only])
        {
            Open(only);
        }
        else
        {
            BookPages.Here[0].Open();
        }
    }

    private static void Open(HudEntry page)
    {
        if (page.Dialog == nameof(QuestLog))
            QuestButton.Open();
        else
            page.Open();
    }
}
