namespace Shopvane;

/// <summary>A web server that answers forms, each of them once and between two frames.</summary>
public interface IFormServer
{
    /// <param name="form">The fields of the form, as in "logic=Friend&amp;type=2".</param>
    /// <param name="answer">Gets the finished request.</param>
    void Send(string form, Action<HTTP.Request?> answer);
}
