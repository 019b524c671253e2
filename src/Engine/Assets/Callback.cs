namespace Shopvane.Engine;

/// <summary>A call that a template binds to a widget: <c>click="#:ConfirmDialog.OnYes"</c>, with a text in brackets behind it if needed.</summary>
[Authored]
public sealed class Callback
{
    public Component? target;
    public string method = "";
    public string? argument;

    /// <summary>Calls the method, which is marked as callable; the template's own argument wins over the given one.</summary>
    public void Invoke(object? value = null)
    {
        if (target != null)
            target.Kind.Call(target, method, argument ?? value);
    }
}
