using System.Globalization;

namespace Economy;

/// <summary>Sells through the web page around the game. The page tells the store front how it ended.</summary>
public sealed class WebPayments(EconomyConfiguration configuration, IPaymentPage page)
{
    private const string ScriptPath = "/javascripts/v_purchase.js";

    private string ScriptAddress =>
        (configuration.TestEnvironment == TestEnvironment.None ? configuration.PaymentsHost
            : configuration.PaymentsTestHost.Replace("{GAME_ID}", configuration.GameId.ToString(CultureInfo.InvariantCulture))) + ScriptPath;

    public void Load() => page.Load(ScriptAddress);

    /// <inheritdoc cref="CheckoutRequest.Of"/>
    public void PerformCheckout(Item item, OrderedMap? additionalProperties) => page.Checkout(CheckoutRequest.Of(configuration, item, additionalProperties));

    public void Evaluate(string objectName, string script, Action<string> callback)
    {
        var answer = new SceneObject(nameof(JavascriptEvaluator)).Add<JavascriptEvaluator>();
        answer.Callback = callback;
        page.Evaluate(objectName, script, answer);
    }
}
