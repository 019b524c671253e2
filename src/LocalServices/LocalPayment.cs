using Shopvane.Engine;

namespace Shopvane.LocalServices;

/// <summary>The valley's bank: it asks the player, and pays from the pocket money if there is enough.</summary>
public sealed class LocalPayment : IPaymentService
{
    public void Charge(int payPoint, string goods, string picture, int price, Action<bool> answer)
    {
        if (WQUIManager.Instance?.OpenCustomDialog<PaymentDialog>() is { } bill)
            bill.Setup(payPoint, goods, picture, isPaid =>
                App.Post(() => answer(isPaid && PocketMoney.Instance?.Take(PayConstant.InPlayMoney(payPoint)) == true)));
        else
            App.Post(() => answer(false));
    }
}
