namespace QX.Vdk;

/// <summary>Who signed in at a network.</summary>
/// <param name="Session">What our services know the account by.</param>
/// <param name="Name">As others see the player there.</param>
/// <param name="Picture">An address; may be empty.</param>
/// <param name="Gender">As the network calls it; empty when it doesn't tell, as the rest.</param>
/// <param name="MinAge">Networks only tell between which ages somebody is.</param>
public sealed record SocialLogin(
    QXUsersession Session, string Name, string Picture = "", string Gender = "", string City = "", int MinAge = 0, int MaxAge = 0);
