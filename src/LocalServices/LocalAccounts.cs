using System.Security.Cryptography;
using System.Text;
using Shopvane.Engine;

namespace Shopvane.LocalServices;

/// <summary>The accounts that computers have at our services, and the player whom each belongs to.</summary>
/// <param name="player">Who plays on this computer.</param>
public sealed class LocalAccounts(Func<string> player)
{
    private const string Place = "LocalAccounts", Password = "password", Token = "token", TokenBefore = "tokenBefore";
    private const int FirstAccount = 1_000_000_000, DaysOfToken = 30;

    private readonly Lock gate = new();
    private readonly OrderedMap accounts = Json.ReadMap(Secrets.Get(Place)) ?? [];

    /// <summary>Callable from any thread.</summary>
    public bool IsSession(long account, string token)
    {
        lock (gate)
            return accounts.GetValueOrDefault($"{account}") is OrderedMap known && Has(known, token);
    }

    /// <summary>Whether it was issued to anybody here. Callable from any thread.</summary>
    public bool IsToken(string? token)
    {
        lock (gate)
            return token is not null && accounts.Values.Any(account => Has((OrderedMap)account!, token));
    }

    public void AddTo(LocalServiceCalls calls)
    {
        calls.AddPublic("auth.registerDevice", Register);
        calls.AddPublic("auth.issueToken", Issue);
        calls.Add("PlayerId.get", (arguments, _) => new OrderedMap { ["list"] = Texts(arguments, "networkIds").ConvertAll(Describe) });
        calls.Add("PlayerId.assign", (_, _) => new OrderedMap { ["playerId"] = player() });
    }

    private static bool Has(OrderedMap account, string token) => Fits(account, Token, token) || Fits(account, TokenBefore, token);

    private static List<string> Texts(OrderedMap arguments, string key) => [.. (arguments.GetValueOrDefault(key) as List<object?> ?? []).OfType<string>()];

    /// <summary>A computer that comes again with its password is the same account.</summary>
    private OrderedMap Register(OrderedMap arguments)
    {
        if (arguments.GetValueOrDefault(Password) is not string { Length: >= 16 } password)
            throw new ServiceRefusal("The password is too short", Password);
        lock (gate)
        {
            var account = accounts.FirstOrDefault(one => Fits((OrderedMap)one.Value!, Password, password)).Key;
            if (account is null)
            {
                account = $"{Rng.Range(FirstAccount, int.MaxValue)}";
                accounts[account] = new OrderedMap { [Password] = Hash(password) };
                Keep();
            }
            return new OrderedMap { ["qid"] = account, ["userId"] = "device" + account };
        }
    }

    private OrderedMap Issue(OrderedMap arguments)
    {
        lock (gate)
        {
            if (arguments.GetValueOrDefault("qid") is not string qid || accounts.GetValueOrDefault(qid) is not OrderedMap account
                || !Fits(account, Password, arguments.GetValueOrDefault(Password) as string ?? ""))
                throw new ServiceRefusal("The account and its password don't fit", Password);
            var token = Rng.StrongId();
            // Whoever asks again because an answer was lost may still get the first one.
            account[TokenBefore] = account.GetValueOrDefault(Token);
            account[Token] = Hash(token);
            Keep();
            return new OrderedMap { ["qid"] = long.Parse(qid), ["token"] = token, ["expires"] = Clock.UnixNow + DaysOfToken * 86400L };
        }
    }

    /// <summary>Strangers play this game on other computers, of which nothing is known here.</summary>
    private OrderedMap Describe(string qid) => new()
    {
        ["networkId"] = new OrderedMap { ["qid"] = qid },
        ["playerIds"] = accounts.ContainsKey(qid)
            ? new OrderedMap { [DeviceInfo.Current.AppId] = new OrderedMap { [qid] = new OrderedMap { ["playerId"] = player() } } }
            : [],
    };

    private static string Hash(string secret) => Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(secret)));

    private static bool Fits(OrderedMap account, string key, string secret) =>
        account.GetValueOrDefault(key) is string known && CryptographicOperations.FixedTimeEquals(Encoding.ASCII.GetBytes(known), Encoding.ASCII.GetBytes(Hash(secret)));

    private void Keep() => Secrets.Set(Place, Json.Write(accounts));
}
