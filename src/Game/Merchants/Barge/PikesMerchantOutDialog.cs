namespace Shopvane;

/// <summary>Shown while the barge is away. It also tells what the barge will crave.</summary>
public class PikesMerchantOutDialog : LargeFastFinishDialog
{
    public Label? nextSpecialText;
    public Sprite? nextSpecialSprite;

    public void Setup(string nextSpecial, long end, Action skip)
    {
        Setup(end, skip);
        if (ItemManager.Instance?.GetItem(nextSpecial) is not { } special)
            return;
        nextSpecialText.Write(VLoc.T2("Dialogs", "PikesBarge_Out_Special", "item", special.GetItemNameToken()));
        nextSpecialSprite.SetSpriteToFit(special.icon);
    }
}
