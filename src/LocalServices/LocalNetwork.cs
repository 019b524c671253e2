using System.Security.Cryptography;
using QX.Vdk;
using Shopvane.Engine;

namespace Shopvane.LocalServices;

/// <summary>Our own network, with the accounts of this computer. Those of others cannot be asked from here.</summary>
internal sealed class LocalNetwork : ISocialNetworks
{
    private const string SignedIn = "NetworkAccount";
    private const int Rounds = 100_000, Bytes = 32;

    /// <summary>Who is signed in. An address is nobody else's business, so it is no preference, which travels with the save.</summary>
    private static string Email
    {
        get
        {
            if (Prefs.GetString(SignedIn) is { Length: > 0 } old)
                Email = old;
            return Secrets.Get(SignedIn) ?? "";
        }
        set
        {
            Secrets.Set(SignedIn, value);
            Prefs.DeleteKey(SignedIn);
        }
    }

    public string? PlayerAt(VDKSNID network) =>
        network == VDKSNID.QXXorb && Read(Email) is { } account ? $"{account["name"]}" : null;

    public void SignIn(VDKSNID network, SocialAccount? account, Action<bool> answer) => App.Post(() =>
    {
        var isKnown = network == VDKSNID.QXXorb && (account is null ? PlayerAt(network) is not null : account.NewName is null ? Fits(account) : Add(account));
        if (isKnown && account is not null)
            Email = account.Email;
        answer(isKnown);
    });

    public void SignOut(VDKSNID network) => Email = "";

    private static bool Fits(SocialAccount account) =>
        Read(account.Email) is { } known
        && CryptographicOperations.FixedTimeEquals(Hash(account.Password, Convert.FromBase64String($"{known["salt"]}")), Convert.FromBase64String($"{known["hash"]}"));

    private static bool Add(SocialAccount account)
    {
        if (account.Email.Length == 0 || account.Password.Length == 0 || string.IsNullOrEmpty(account.NewName) || Read(account.Email) is not null)
            return false;
        var salt = RandomNumberGenerator.GetBytes(Bytes);
        Secrets.Set(Key(account.Email), Json.Write(new OrderedMap
        {
            ["name"] = account.NewName,
            ["salt"] = Convert.ToBase64String(salt),
            ["hash"] = Convert.ToBase64String(Hash(account.Password, salt)),
        }));
        return true;
    }

    private static OrderedMap? Read(string email) => email.Length > 0 && Secrets.Get(Key(email)) is { } account ? Json.ReadMap(account) : null;

    private static string Key(string email) => "account:" + email.ToLowerInvariant();

    private static byte[] Hash(string password, byte[] salt) => Rfc2898DeriveBytes.Pbkdf2(password, salt, Rounds, HashAlgorithmName.SHA256, Bytes);
}
