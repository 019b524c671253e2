namespace Economy;

/// <summary>Waits for the value of one script in the page, and is destroyed once it has come.</summary>
public sealed class JavascriptEvaluator : Component
{
    public Action<string>? Callback { get; set; }

    public void ReceiveValue(string receivedValue)
    {
        Callback?.Invoke(receivedValue);
        Destroy(Owner);
    }
}
