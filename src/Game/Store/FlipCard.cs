namespace Shopvane;

/// <summary>A card with a reward on its front.</summary>
public class FlipCard : Component
{
    private const float HalfTurn = 0.15f;

    public SceneObject front, back;
    public Sprite IconSprite;
    public Label NumLabel;

    /// <summary>The card's size while no finger presses it, which makes it a little smaller.</summary>
    private Vector3 size;

    /// <summary>Whether the player has turned it. It can't be turned again then.</summary>
    public bool isSelect { get; private set; }

    public override void Awake() => size = Owner.LocalScale;

    public void Show(string item, int amount)
    {
        IconSprite.SetSpriteToFit(Currency.IconOf(item));
        NumLabel.Text = "×" + LocaleFormatter.formatNumber(amount);
    }

    public void Choose()
    {
        isSelect = true;
        WQEngineNotifications.RaiseSound("sndWorldExpand");
        Turn(open: true);
    }

    public void Turn(bool open, float delay = 0f)
    {
        Tween.Scale(Owner, size with { X = 0f }, HalfTurn).With(Ease.InQuad).After(delay).InRealTime().Then(() =>
        {
            (front.Active, back.Active) = (open, !open);
            Tween.Scale(Owner, size, HalfTurn).InRealTime();
        });
    }
}
