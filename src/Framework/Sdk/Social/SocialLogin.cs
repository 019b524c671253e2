namespace QX.Vdk;

/// <summary>Who signed in at a network.</summary>
/// <param name="Session">What our services know the account by.</param>
/// <param name="Name">As others see the player there.</param>
/// <param name="Picture">An address; may be empty.</param>
public sealed record SocialLogin(QXUsersession Session, string Name, string Picture = "");
