/*
 * Draws one prize as a card and hands a press of its button to Raffle.Join. Setup has to run
 * before a click, as it stores the prize that is joined, and it runs again with each redraw.
 */
namespace Shopvane;

/// <summary>A prize of the raffle, and how many of its tickets are taken.</summary>
public class YiYuanRoravBaoItem : Component
{
    private const float NearlyFull = 0.7f;

    private static readonly string[] Icons = ["gems-crate", "gems-pouch", "gems-jar", "chest-royal-open", "chest-silver-open", "gem-pile"];

    public Sprite iconSprite, card, progressSprite;
    public Label nameLabel, numLabel, oddsLabel;
    public Slider progressSlider;
    public SceneObject buyButton, waitButton;

    private RoravBaoInfo info;

    /// <summary>
    /// The pool must be 0 to 5. Raffle drops prizes and tickets with other ids before they get
    /// here.
    /// </summary>
    public static string IconOf(int pool) => Icons[pool];

    public void Setup(RoravBaoInfo prize)
    {
        info = prize;
        // With status 0, 29 of 30 tickets is open and 30 of 30 is not; another status closes the
        // card at any count.
        var isOpen = prize.status == 0 && prize.num < prize.maxNum;
        // The cast avoids whole-number division: 24 of 30 gives 0.8, which is above NearlyFull and
        // turns the bar orange.
        var part = Math.Min(1f, (float)prize.num / prize.maxNum);
        iconSprite.SetSpriteToFit(IconOf(prize.id));
        card.SpriteName = isOpen ? "raffle-card" : "raffle-card-full";
        nameLabel.Text = GameText.Of("raffle_" + prize.id);
        numLabel.Text = GameText.Of("raffle_joined", prize.num, prize.maxNum);
        oddsLabel.Text = GameText.Of("raffle_odds", prize.maxNum);
        progressSlider.Value = part;
        progressSprite.SpriteName = part > NearlyFull ? "bar-orange" : "bar-blue";
        buyButton.Active = oddsLabel.Owner.Active = isOpen;
        waitButton.Active = !isOpen;
    }

    public void Rock()
    {
        if (buyButton.Active)
            Tween.Scale(buyButton, new Vector3(1.08f, 1.08f, 1f), 0.15f).With(Ease.OutBack).Then(() => Tween.Scale(buyButton, Vector3.One, 0.2f));
    }

    [Callable]
    public void OnJoinButtonClick() => Raffle.Join(info);
}
