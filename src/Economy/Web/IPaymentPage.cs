namespace Economy;

/// <summary>A web page that hosts the game, with the payment script in it. No page does so yet.</summary>
public interface IPaymentPage
{
    void Load(string scriptAddress);

    void Checkout(CheckoutRequest request);

    /// <param name="answer">Gets the value, once.</param>
    void Evaluate(string objectName, string script, JavascriptEvaluator answer);
}
