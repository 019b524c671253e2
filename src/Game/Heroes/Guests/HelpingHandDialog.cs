namespace Shopvane;

/// <summary>Sends a gardener, a fisherman or a vet to somebody of the alliance who asked for help.</summary>
public class HelpingHandDialog : Component
{
    public HelpingHandCard[] cards = [];
    public SceneObject SendButton, SendButtonDisabled;

    /// <summary>How many hands are left, and when the next one is back.</summary>
    public Label DescriptionLabel, MoreLabel;

    private Func<string, bool>? send;
    private HelpingHandCard chosen;

    /// <param name="sendHelpingHand">Called with the hand's id. False when nobody goes: then the hand stays free.</param>
    public void Setup(Func<string, bool> sendHelpingHand) => send = sendHelpingHand;

    public override void Start()
    {
        foreach (var card in cards)
            card.dialog = this;
        Select(cards[0]);
    }

    /// <summary>A hand may come back while the window is open.</summary>
    public override void Update()
    {
        var (free, next) = (AllianceManager.FreeHands, AllianceManager.NextHandIn);
        DescriptionLabel.Text = VLoc.T("Dialogs", "Remaining") + " " + free;
        MoreLabel.Text = next > 0 ? $"{VLoc.T("Dialogs", "MoreIn")} {WQTime.SecondsAsFormattedString(next, 2)}" : "";
        SendButton.Active = free > 0;
        SendButtonDisabled.Active = !SendButton.Active;
    }

    public void Choose(HelpingHandCard card)
    {
        if (card.IsLocked)
            WQGenericDialog.OpenLocalized("FarmHands_SendHandLockedTitle", "FarmHands_SendHandLockedBody", "Okay", null);
        else if (AllianceManager.FreeHands > 0)
            Select(card);
        else
            TellThatAllAreAway();
    }

    [Callable]
    public void OnSend()
    {
        if (AllianceManager.FreeHands == 0)
        {
            TellThatAllAreAway();
            return;
        }
        if (chosen.IsLocked)
        {
            Choose(chosen);
            return;
        }
        if (send?.Invoke(chosen.handId) == true)
            AllianceManager.UseHand();
        WQUIManager.CloseDialog(Owner);
    }

    private void Select(HelpingHandCard card)
    {
        chosen = card;
        foreach (var other in cards)
            other.active.Active = other == card;
    }

    private static void TellThatAllAreAway() => WQGenericDialog.Open(
        VLoc.T("Dialogs", "FarmHands_SendHandOutTitle"),
        $"{VLoc.T("Dialogs", "FarmHands_SendHandOutBody")} {WQTime.SecondsAsFormattedString(AllianceManager.NextHandIn, 2)}",
        VLoc.T("Dialogs", "Okay"), null);
}
