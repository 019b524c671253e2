namespace Shopvane;

/// <summary>Takes money for the shop.</summary>
public interface IPaymentService
{
    /// <param name="payPoint">The product's number at the payment service.</param>
    /// <param name="goods">The text on the bill.</param>
    /// <param name="picture">The picture on the bill.</param>
    /// <param name="price">The price, in hundredths.</param>
    /// <param name="answer">Called once, between two frames, with whether it was paid.</param>
    void Charge(int payPoint, string goods, string picture, int price, Action<bool> answer);
}
