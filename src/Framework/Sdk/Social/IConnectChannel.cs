namespace QX.Vdk;

/// <summary>A network where players sign in. What else it can do, it tells by the other channels that it has. Each answer comes once, between frames.</summary>
public interface IConnectChannel
{
    /// <param name="account">Null for the one that the network itself remembers.</param>
    /// <param name="answer">Gets who the player is there, or null.</param>
    void Login(SocialAccount? account, Action<SocialLogin?> answer);

    void Logout(Action answer);
}
