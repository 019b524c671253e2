namespace QX.Vdk;

/// <summary>
/// A network where players sign in. The other channel interfaces that it implements tell what else it can do. Each answer comes once, between frames.
/// </summary>
public interface IConnectChannel
{
    /// <param name="account">Null for the account that the network itself remembers.</param>
    /// <param name="answer">Gets the player's account there, or null.</param>
    void Login(SocialAccount? account, Action<SocialLogin?> answer);

    void Logout(Action answer);
}
