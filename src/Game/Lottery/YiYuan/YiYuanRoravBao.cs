/*
 * Shows the raffle on two pages, prizes and tickets, both filled from the lists that Raffle keeps.
 * Raffle.Changed only sets isDirty, and the next Update redraws everything, so several messages in
 * one frame cost one redraw. Start opens the prize page and begins three routines, which ask the
 * server again, give up waiting for it, and rock a card.
 */
namespace Shopvane;

/// <summary>The raffle: six prizes with their tickets, and what the player's own tickets have brought.</summary>
public class YiYuanRoravBao : Component
{
    private const float AskSeconds = 10f, Patience = 12f, RockSeconds = 4f;

    public Label titleLabel, leftLabel, recordNum;
    public SceneObject infoGroup, recordGroup, waitGroup, recordNumObj, recordButton, backButton, nobody, silence;
    public Grid infoTable, table;

    /// <summary>
    /// Starts as true so that the first Update fills the screen even if no news comes.
    /// </summary>
    private bool isDirty = true;

    public override void Attached() => Raffle.Changed += OnChanged;

    public override void OnDestroy() => Raffle.Changed -= OnChanged;

    public override void Start()
    {
        Open(isRecords: false);
        StartRoutine(AskAgain());
        StartRoutine(TellOfSilence());
        StartRoutine(Rock());
    }

    /// <summary>Shows all prizes and tickets together, as the server tells about each on its own.</summary>
    public override void Update()
    {
        if (!isDirty)
            return;
        isDirty = false;
        leftLabel.Text = VLoc.T2("Dialogs", "Raffle_Left", "count", Raffle.TicketsLeft) ?? "";
        recordNumObj.Active = Raffle.ToCollect > 0;
        recordNum.Text = $"{Raffle.ToCollect}";
        var isMissing = Raffle.Prizes.Count < Raffle.Pools;
        nobody.Active = Raffle.Tickets.Count == 0;
        // This can only hide the sign, once all six prizes are known. TellOfSilence alone turns it
        // on, and while it shows, the waiting sign stays off.
        silence.Active &= isMissing;
        waitGroup.Active = isMissing && !silence.Active;
        // With five of six prizes known the table stays empty, so the cards appear together.
        infoTable.Fill<YiYuanRoravBaoItem, RoravBaoInfo>(isMissing ? [] : Raffle.Prizes, static (card, prize) => card.Setup(prize));
        // False sorts before true, and OrderBy is stable, so tickets of the same kind keep their
        // order in the list.
        var toCollectFirst = Raffle.Tickets.OrderBy(static ticket => ticket.isCollected);
        table.Fill<YiYuanRoravBaoRecordItem, RoravBaoRecord>(toCollectFirst, static (row, ticket) => row.Setup(ticket));
    }

    [Callable]
    public void LookRecordButtonClick() => Open(isRecords: true);

    [Callable]
    public void OnBackClick() => Open(isRecords: false);

    private static IEnumerator AskAgain()
    {
        while (true)
        {
            Raffle.Ask();
            yield return Wait.Seconds(AskSeconds);
        }
    }

    private IEnumerator TellOfSilence()
    {
        yield return Wait.RealSeconds(Patience);
        // Read before the next line clears it: if all prizes came in time, waitGroup is already
        // off and no sign appears.
        silence.Active = waitGroup.Active;
        waitGroup.Active = false;
    }

    private void Open(bool isRecords)
    {
        titleLabel.Text = GameText.Of(isRecords ? "raffle_mine" : "raffle_title");
        infoGroup.Active = recordButton.Active = !isRecords;
        recordGroup.Active = backButton.Active = isRecords;
    }

    /// <summary>Lets a button rock now and then, to remind of itself.</summary>
    private IEnumerator Rock()
    {
        while (true)
        {
            yield return Wait.Seconds(RockSeconds);
            if (infoTable.Owner.GetAllInChildren<YiYuanRoravBaoItem>(includeInactive: false) is { Count: > 0 } cards)
                cards[Rng.Range(0, cards.Count)].Rock();
        }
    }

    private void OnChanged() => isDirty = true;
}
