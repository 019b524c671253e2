using Shopvane.Engine;

namespace Shopvane.LocalServices;

/// <summary>The bank of this computer: it asks the player, and takes play money only.</summary>
public sealed class LocalPayment : IPaymentService
{
    public void Charge(int payPoint, string goods, string picture, int price, Action<bool> answer)
    {
        if (WQUIManager.Instance?.OpenCustomDialog<PaymentDialog>() is { } bill)
            bill.Setup(payPoint, goods, picture, isPaid => App.Post(() => answer(isPaid)));
        else
            App.Post(() => answer(false));
    }
}
