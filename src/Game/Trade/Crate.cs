namespace Shopvane;

/// <summary>A crate that shows up to three pieces of its goods, and how many there are.</summary>
public class Crate : Component
{
    public Sprite[] pieces = [];
    public Label? amount;

    public void Show(string? icon, int count)
    {
        foreach (var (i, piece) in pieces.Index())
        {
            piece.Owner.Active = icon is not null && (i == 1 || count > 1);
            if (icon is not null)
                piece.SetSpriteToFit(icon);
        }
        if (amount != null)
            amount.Owner.Parent!.Active = icon is not null;
        amount.Write($"×{count}");
    }
}
