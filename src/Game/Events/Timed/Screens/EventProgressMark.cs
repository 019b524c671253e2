namespace Shopvane;

/// <summary>A place on an event's bar where something waits.</summary>
public class EventProgressMark : Component
{
    public Sprite icon, partIcon, round;
    public SceneObject coin, part, tick, partTick;
    public Label number;

    /// <param name="Count">How much has to be done until there, from the event's start.</param>
    /// <param name="Prize">What waits there; null at the start.</param>
    /// <param name="IsPart">Whether a part ends there.</param>
    /// <param name="IsCollected">Whether the player has the prize.</param>
    public record Content(int Count, string? Prize, bool IsPart, bool IsCollected);

    public void Setup(Content content)
    {
        coin.Show(content is { Prize: not null, IsPart: false });
        part.Show(content.IsPart);
        number.Text = content.Prize == null ? "" : LocaleFormatter.formatNumber(content.Count);
        if (content.Prize is { } prize)
            (content.IsPart ? partIcon : icon).SetSpriteToFit(Prize.IconOf(prize));
        round.SpriteName = content.IsCollected ? "round-green" : "round-cream";
        tick.Show(content.IsCollected);
        partTick.Show(content.IsCollected);
    }
}
