namespace Shopvane;

/// <summary>A card for a returning player: what one place has ready, and the way there.</summary>
public class AwayCard : Component
{
    public Sprite picture;
    public Label amount, text;

    private Action? lead;

    public void Setup(AwayNews news, Action onCard)
    {
        Owner.Name = news.Name;
        picture.SetSpriteToFit(news.Sign);
        amount.Text = news.Amount;
        text.Key = news.Text;
        lead = onCard;
    }

    [Callable]
    public void OnCard() => lead?.Invoke();
}
