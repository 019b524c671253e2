using QX.Vdk;

namespace Shopvane;

/// <summary>An account that needs no typing: the game makes up its address and password, and keeps both for the player's other computers.</summary>
public static class QuickAccount
{
    private const string Place = "QuickAccount";
    private const int AddressLetters = 8, PasswordLetters = 12;

    /// <summary>Null until there is such an account.</summary>
    public static (string Address, string Password)? Known => Secrets.Get(Place)?.Split(' ') is [var address, var password] ? (address, password) : null;

    /// <summary>Signs in with the account that the game remembers, or else with the one that it has made. If there is none, it makes one.</summary>
    public static void Connect(Action done)
    {
        // If an answer got lost at the start, the player isn't signed in, but still has an account. A second one would be refused.
        var isOwn = QXMiSocialXorb.IsRemembered && QXMiSocialXorb.RememberedEmail != Known?.Address;
        SocialManager.Instance?.Connect(VDKSNID.QXXorb, isSignedIn =>
        {
            if (isSignedIn)
                done();
        }, isOwn ? null : Choose());
    }

    private static SocialAccount Choose()
    {
        var (address, password) = Known ?? ($"{Rng.StrongId()[..AddressLetters]}@clover", Rng.StrongId()[..PasswordLetters]);
        // Stored before it is used: if an answer gets lost, the next try goes on with the same account.
        Secrets.Set(Place, $"{address} {password}");
        return new SocialAccount(address, password, GameRegister.getPlayerName());
    }
}
