namespace QX.Vdk;

/// <summary>
/// What a platform does for the network that keeps its own windows: signing in, asking for leave, choosing friends. Each
/// call ends with one answer.
/// </summary>
public interface IFacebookBinding
{
    /// <param name="answer">Gets a token and when it ends, or null.</param>
    void Connect(Action<(string Token, string Expires)?> answer);

    void AddPermissions(string permissions, Action<bool> answer);

    void Disconnect(Action answer);

    /// <param name="to">Ids with commas between them; null lets the player choose.</param>
    /// <param name="answer">Gets to whom it went in the same form, or null.</param>
    void SendRequest(string? to, string title, string body, string data, Action<string?> answer);
}
