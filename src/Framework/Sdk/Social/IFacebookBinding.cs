namespace QX.Vdk;

/// <summary>
/// What a platform does for a network with windows of its own: signing in, asking for permissions, choosing friends. Each call ends with one answer.
/// </summary>
public interface IFacebookBinding
{
    /// <param name="answer">Gets a token and when it expires, or null.</param>
    void Connect(Action<(string Token, string Expires)?> answer);

    void AddPermissions(string permissions, Action<bool> answer);

    void Disconnect(Action answer);

    /// <param name="to">Ids separated by commas; null lets the player choose.</param>
    /// <param name="answer">Gets the recipients in the same form, or null.</param>
    void SendRequest(string? to, string title, string body, string data, Action<string?> answer);
}
