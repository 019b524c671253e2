namespace Shopvane.LocalServices;

/// <summary>A service says no.</summary>
/// <param name="message">Why.</param>
/// <param name="kind">Tells callers which no it is.</param>
public sealed class ServiceRefusal(string message, string kind = "refused") : Exception(message)
{
    public string Kind => kind;
}
