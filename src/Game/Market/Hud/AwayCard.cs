namespace Shopvane;

/// <summary>A card for a returning player: what one place has ready. A touch leads there, or brings its money.</summary>
public class AwayCard : Component
{
    public Sprite picture;
    public Label amount, text;

    /// <summary>The mark in the corner: the way there, or that the money has been paid.</summary>
    public SceneObject mark;

    public Sprite markSign;

    private Action? touched;

    public void Setup(AwayNews news, Action onCard)
    {
        Owner.Name = news.Name;
        picture.SetSpriteToFit(news.Sign);
        amount.Text = news.Amount;
        text.Key = news.Text;
        mark.Active = news.IsTaken || news.Collect is null;
        markSign.SpriteName = news.IsTaken ? "sign-tick" : "sign-next";
        touched = onCard;
    }

    [Callable]
    public void OnCard() => touched?.Invoke();
}
