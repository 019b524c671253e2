/*
 * Draws one ticket as a row, with either the button to collect or the mark that it was collected.
 * A click only sends the request; the row changes when Raffle replaces the record and the screen
 * calls Setup again.
 */
namespace Shopvane;

/// <summary>What one of the player's tickets has brought.</summary>
public class YiYuanRoravBaoRecordItem : Component
{
    public Sprite iconSprite, card;
    public Label descLabel, amountLabel, collectedLabel;
    public SceneObject getButton, collected, shareButton;

    private RoravBaoRecord ticket;

    public void Setup(RoravBaoRecord record)
    {
        ticket = record;
        var prize = GameText.Of("raffle_" + record.id);
        iconSprite.SetSpriteToFit(YiYuanRoravBaoItem.IconOf(record.id));
        // A won ticket stands out only until its gems are collected.
        card.SpriteName = record is { isWon: true, isCollected: false } ? "card-selected" : "card";
        // A lost ticket brings gems too, so its text names the amount.
        descLabel.Text = record.isWon ? GameText.Of("raffle_won", prize) : GameText.Of("raffle_lost", prize, record.num);
        amountLabel.Text = collectedLabel.Text = LocaleFormatter.formatNumber(record.num);
        getButton.Active = !record.isCollected;
        collected.Active = record.isCollected;
        shareButton.Active = record.isWon;
    }

    [Callable]
    public void OnGetRewardClick() => Raffle.Collect(ticket);
}
