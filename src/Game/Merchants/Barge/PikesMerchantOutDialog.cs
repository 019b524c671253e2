namespace Shopvane;

/// <summary>The barge is away. It also tells what it will crave.</summary>
public class PikesMerchantOutDialog : MerchantAwayDialog
{
    public Label? nextSpecialText;
    public Sprite? nextSpecialSprite;

    public void Setup(string nextSpecial, long end, Action skip)
    {
        if (ItemManager.Instance?.GetItem(nextSpecial) is { } special)
        {
            nextSpecialText.Write(VLoc.T2("Dialogs", "PikesBarge_Out_Special", "item", special.GetItemNameToken()));
            nextSpecialSprite.SetSpriteToFit(special.icon);
        }
        CountDown(end, skip);
    }

    [Callable]
    public void OnSkip() => Call("pike", "PikesBargeSkipWait");
}
