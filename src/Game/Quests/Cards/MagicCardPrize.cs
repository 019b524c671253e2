namespace Shopvane;

/// <summary>One of the nine prizes in the list beside the cards.</summary>
public class MagicCardPrize : Component
{
    public Sprite icon;
    public Label amount, price;

    /// <summary>The gem beside the price. The first card is free, and has none.</summary>
    public SceneObject gem;

    /// <summary>A rim around the next reward, and a tick on those that the player has.</summary>
    public SceneObject rim, tick;

    /// <param name="next">The number of the next turn.</param>
    public void Show(MagicCardItem reward, string words, int gems, int next)
    {
        icon.SetSpriteToFit(reward.IsDouble ? "flip-card-front-double" : Currency.IconOf(reward.key));
        amount.Text = words;
        (rim.Active, tick.Active) = (reward.id == next, reward.id < next);
        price.Owner.Active = reward.id >= next;
        gem.Active = reward.id >= next && gems > 0;
        price.Text = gems > 0 ? LocaleFormatter.formatNumber(gems) : GameText.Of("VFreeUnlock");
    }
}
