namespace QX.Vdk;

/// <summary>The account with which a player has signed in at a network.</summary>
/// <param name="Session">Identifies the account to our services.</param>
/// <param name="Name">The player's name, as others see it there.</param>
/// <param name="Picture">The address of a picture; may be empty.</param>
/// <param name="Gender">In the network's own words. Empty if it doesn't tell, like the values after this one.</param>
/// <param name="MinAge">The lower end of the player's age, because networks only tell a range.</param>
public sealed record SocialLogin(
    QXUsersession Session, string Name, string Picture = "", string Gender = "", string City = "", int MinAge = 0, int MaxAge = 0);
