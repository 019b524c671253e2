namespace Shopvane.Engine;

/// <summary>A method call that a template binds to a widget: <c>click="#:ConfirmDialog.OnYes"</c>, if needed with an argument in brackets.</summary>
[Authored]
public sealed class Callback
{
    public Component? target;
    public string method = "";
    public string? argument;

    /// <summary>Calls the method, which must be marked as callable. An argument in the template takes precedence over this value.</summary>
    public void Invoke(object? value = null)
    {
        if (target != null)
            target.Kind.Call(target, method, argument ?? value);
    }
}
