namespace Shopvane;

/// <summary>One reward on the level preview.</summary>
public class XpToasterCell : Component
{
    public Sprite? Icon;
    public Label? Label;

    public void Setup(string icon, int amount)
    {
        Icon.SetSpriteToFit(icon);
        // Something that a level opens has no amount.
        Label.Write(amount == 0 ? "" : VLoc.T2("Dialogs", "XpToaster_CellLabel", "amount", amount) ?? "");
    }
}
