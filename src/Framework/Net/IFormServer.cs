namespace Shopvane;

/// <summary>The web server's side of forms. Each is answered once, between two frames.</summary>
public interface IFormServer
{
    /// <param name="form">As in "logic=Friend&amp;type=2".</param>
    /// <param name="answer">Gets the finished request.</param>
    void Send(string form, Action<HTTP.Request?> answer);
}
