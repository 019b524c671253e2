using Shopvane.LocalServices;

namespace Shopvane.Tests;

/// <summary>A connection that loses all answers.</summary>
/// <param name="server">Gets the requests; null if they are lost, too.</param>
internal sealed class BadLine(IFormServer? server) : IFormServer
{
    public void Send(string form, Action<HTTP.Request?> answer)
    {
        server?.Send(form, static _ => { });
        App.Post(() => answer(new HTTP.Request("POST", LocalWebServer.Address)));
    }
}
