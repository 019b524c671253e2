namespace Shopvane;

/// <summary>Takes money for the shop.</summary>
public interface IPaymentService
{
    /// <param name="payPoint">What the payment service knows it by.</param>
    /// <param name="goods">What the player reads on the bill.</param>
    /// <param name="picture">What the player sees on it.</param>
    /// <param name="price">In hundredths.</param>
    /// <param name="answer">Called once, between two frames: whether it was paid.</param>
    void Charge(int payPoint, string goods, string picture, int price, Action<bool> answer);
}
