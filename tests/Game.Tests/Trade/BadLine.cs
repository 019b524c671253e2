using Shopvane.LocalServices;

namespace Shopvane.Tests;

/// <summary>Questions may arrive, answers don't.</summary>
/// <param name="server">Null for a line on which nothing arrives.</param>
internal sealed class BadLine(IFormServer? server) : IFormServer
{
    public void Send(string form, Action<HTTP.Request?> answer)
    {
        server?.Send(form, static _ => { });
        App.Post(() => answer(new HTTP.Request("POST", LocalWebServer.Address)));
    }
}
