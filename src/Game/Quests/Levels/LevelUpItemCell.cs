namespace Shopvane;

/// <summary>One of the things that a level brings.</summary>
public class LevelUpItemCell : Component
{
    public Label NameLabel;
    public Sprite Icon;

    public void Setup(string? icon, string? text)
    {
        NameLabel.Text = text ?? "";
        Icon.SetSpriteToFit(icon);
    }

    /// <summary>Lets the picture hop, when it is this cell's turn.</summary>
    public void Hop()
    {
        var place = Icon.Owner.LocalPosition;
        Tween.Position(Icon.Owner, place + new Vector3(0f, 12f, 0f), 0.15f).InRealTime()
            .Then(() => Tween.Position(Icon.Owner, place, 0.2f).With(Ease.OutBounce).InRealTime());
    }
}
