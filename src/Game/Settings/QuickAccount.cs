using QX.Vdk;

namespace Shopvane;

/// <summary>An account that needs no typing: the game makes up its address and password, and keeps both for the player's other computers.</summary>
public static class QuickAccount
{
    private const string Place = "QuickAccount";
    private const int AddressLetters = 8, PasswordLetters = 12;

    /// <summary>Null until there is such an account.</summary>
    public static (string Address, string Password)? Known => Secrets.Get(Place)?.Split(' ') is [var address, var password] ? (address, password) : null;

    /// <summary>Signs in with the account that the game has made, or makes one first.</summary>
    public static void Connect(Action done)
    {
        var account = Known is var (address, password) ? new SocialAccount(address, password)
            : new SocialAccount($"{Rng.StrongId()[..AddressLetters]}@clover", Rng.StrongId()[..PasswordLetters], GameRegister.getPlayerName());
        SocialManager.Instance?.Connect(VDKSNID.QXXorb, isSignedIn =>
        {
            if (!isSignedIn)
                return;
            Secrets.Set(Place, $"{account.Email} {account.Password}");
            done();
        }, account);
    }
}
