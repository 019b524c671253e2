namespace Shopvane;

public partial class SocialNet
{
    private static readonly PerRun<IFormServer?> server = new(static () => null);

    /// <summary>What answers the forms of sign-in and friends; null when nobody does.</summary>
    public static IFormServer? Forms
    {
        get => server.Value;
        set => server.Value = value;
    }

    /// <summary>Sends a form such as "logic=Friend&amp;fid={0}". Without a server it is dropped, and the handler hears nothing.</summary>
    public static void send(Action<HTTP.Request?>? requestHandler, string paramStr, params object[] args)
    {
        if (Forms is { } forms)
            forms.Send(string.Format(paramStr, [.. args.Select(static arg => (object)Uri.EscapeDataString($"{arg}"))]), request => requestHandler?.Invoke(request));
        else
            QxLog.Info("net", $"The form {paramStr} is not sent");
    }
}
