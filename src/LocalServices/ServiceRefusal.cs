namespace Shopvane.LocalServices;

/// <summary>Thrown when a service refuses a request.</summary>
/// <param name="message">The reason.</param>
/// <param name="kind">A code by which callers tell refusals apart.</param>
public sealed class ServiceRefusal(string message, string kind = "refused") : Exception(message)
{
    public string Kind => kind;
}
