namespace Shopvane;

/// <summary>Shows the player's place when an event with orders is over, and what it wins.</summary>
public class EventRankRewardDialog : EventPhaseRewardDialog
{
    public Sprite cup;

    protected override void CustomSetup(ProtoPhase phase)
    {
        ShowPrize(phase);
        if (CurrentEvent is not OfferEvent { Own: { } own } orders)
            return;
        title.Text = CurrentEvent.Title;
        cup.SetSpriteToFit(orders.PlacesWith(own.playerRank)?.Group.icon);
        RewardDescriptionLabel.Text = VLoc.T2("Dialogs", "Event_FinalPlace", "rank", own.playerRank, "points", LocaleFormatter.formatNumber(own.value)) ?? "";
    }
}
