namespace QX.Vdk;

/// <summary>Where players sign in.</summary>
public interface ISocialNetworks
{
    /// <summary>Who is signed in at a network; null for nobody.</summary>
    string? PlayerAt(VDKSNID network);

    /// <param name="network">The one to sign in at.</param>
    /// <param name="account">Null for the one that the network itself remembers.</param>
    /// <param name="answer">True once the player is signed in. Comes between two frames, or never.</param>
    void SignIn(VDKSNID network, SocialAccount? account, Action<bool> answer);

    void SignOut(VDKSNID network);
}
