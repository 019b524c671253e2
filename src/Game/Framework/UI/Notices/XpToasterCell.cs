/*
 * Fills one reward cell with an icon and a translated amount, skipping whichever part is absent.
 */
namespace Shopvane;

/// <summary>One reward on the level preview.</summary>
public class XpToasterCell : Component
{
    public Sprite? Icon;
    public Label? Label;

    public void Setup(string icon, int amount)
    {
        if (Icon != null && WQUIManager.Instance?.GetAtlasForSpriteName(icon) is { } atlas)
        {
            // Read before the sprite changes: the larger side, such as 40 of 40 by 30, bounds the
            // new icon.
            var room = MathF.Max(Icon.Owner.LocalScale.X, Icon.Owner.LocalScale.Y);
            (Icon.AtlasName, Icon.SpriteName) = (atlas.AssetPath, icon);
            Icon.FitInto(room);
        }
        if (Label != null)
            Label.Text = VLoc.T2("Dialogs", "XpToaster_CellLabel", "amount", amount) ?? "";
    }
}
