/*
 * Shows the barge's offers, its craved good and a countdown, and lets the player end the visit
 * early. Update does nothing until Setup has been given a PikesMerchantComponent. The state stays
 * in that component: OnSkipPressed changes it there, and Update then sees that the barge is gone
 * and closes the dialog.
 */
namespace Shopvane;

/// <summary>The barge's offers, and what it craves today.</summary>
public class PikesMerchantDialog : MerchantDialog
{
    public Sprite? specialItem;
    public Label? specialBonus, specialItemLabel, specialTimer;

    private PikesMerchantComponent? _pikesmerchant;

    public override void Setup(MerchantMangerComponent merchant)
    {
        if (merchant is PikesMerchantComponent barge)
        {
            _pikesmerchant = barge;
            barge.RefreshOffers();
            if (ItemManager.Instance?.GetItem(barge.specialItemId) is { } special)
            {
                // Rounded before the cast, as a float such as 1.15 is held slightly too low and
                // would be cut to 14 instead of 15.
                var bonus = (int)Math.Round(((barge.GetMerchant("")?.goldBonusMultiplier ?? 1f) - 1.0) * 100.0);
                specialItem.SetSpriteToFit(special.icon);
                specialBonus.Write(VLoc.T2("Dialogs", "PikesBarge_Special_Bonus", "bonus", bonus));
                specialItemLabel.Write(VLoc.T2("Dialogs", "PikesBarge_Special_Text", "item", special.GetItemNameToken()));
            }
        }
        base.Setup(merchant);
    }

    public override void Update()
    {
        if (_pikesmerchant == null)
            return;
        if (_pikesmerchant.isActive)
            specialTimer.Write(WQTime.SecondsAsFormattedString((int)Math.Max(0, _pikesmerchant.EndTime - WQTime.CurrentUnix()), 2));
        else
            OnCloseButtonClick();
    }

    /// <summary>Sends the barge away. Goods for its orders may be in the making, so the player is always asked.</summary>
    [Callable]
    public void OnSkipPressed()
    {
        if (_pikesmerchant.Alive() is not { } barge)
            return;
        var away = WQTime.SecondsAsFormattedString(barge.GetMerchant("")?.waitSeconds ?? 0, 2);
        Farewell.Ask("ui_CastOff", Farewell.ReadyFor(barge.GetOffers()), () =>
        {
            // The visit may end while the question is open; going on would then restart the time
            // away and draw new offers.
            if (this != null && barge.isActive)
                barge.SetActiveState(false);
        }, GameText.Of("barge_takes_orders", away));
    }
}
