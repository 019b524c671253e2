using Shopvane.Engine;

namespace Shopvane.LocalServices;

/// <summary>The bank of this computer: it asks the player, and takes play money only.</summary>
public sealed class LocalPayment : IPaymentService
{
    public void Charge(int payPoint, string goods, int price, Action<bool> answer)
    {
        var bill = GameText.Of("pay_bill", goods, PayConstant.PriceText(payPoint));
        var dialog = WQGenericMultifunctionDialog.Open(GameText.Of("pay_title"), bill, GameText.Of("pay_yes"), GameText.Of("pay_no"));
        var isPaid = false;
        if (dialog == null)
        {
            App.Post(() => answer(false));
            return;
        }
        dialog.DismissOnAnyButton = true;
        dialog.SetButtonCallbacks([() => isPaid = true, null]).HardwareBackButtonIndex = 1;
        // However it closes, there is one answer.
        dialog.Get<WQDialog>()!.CloseDelegate += () => App.Post(() => answer(isPaid));
    }
}
