using System.Globalization;
using System.Security.Cryptography;
using System.Text;
using QX.Vdk;
using Shopvane.Engine;

namespace Shopvane.LocalServices;

/// <summary>The accounts that computers and people have at our services, and the player to whom each belongs.</summary>
/// <param name="player">Returns the id of the player on this computer.</param>
public sealed class LocalAccounts(Func<string> player)
{
    private const string Place = "LocalAccounts", Password = "password", Token = "token", TokenBefore = "tokenBefore", Network = "network", Player = "player";
    private const int FirstAccount = 1_000_000_000, DaysOfToken = 30;

    private readonly Lock gate = new();
    private readonly OrderedMap accounts = Json.ReadMap(Secrets.Get(Place)) ?? [];

    /// <summary>Whether a token was issued to an account. Can be called on any thread.</summary>
    public bool IsSession(long account, string token)
    {
        lock (gate)
            return accounts.GetValueOrDefault($"{account}") is OrderedMap known && Has(known, token);
    }

    /// <summary>Whether a token was issued to anybody here. Can be called on any thread.</summary>
    public bool IsToken(string? token)
    {
        lock (gate)
            return token is not null && accounts.Values.Any(account => Has((OrderedMap)account!, token));
    }

    /// <summary>The player to whom a token was issued, or null.</summary>
    public string? PlayerWith(string? token)
    {
        lock (gate)
            return token is null
                ? null
                : accounts.Where(account => Has((OrderedMap)account.Value!, token)).Select(account => OwnerOf(account.Key)).FirstOrDefault();
    }

    /// <summary>The player to whom an account belongs.</summary>
    public string PlayerOf(long account) => OwnerOf($"{account}") ?? throw new ServiceRefusal("Nobody plays with that account", "session");

    public void AddTo(LocalServiceCalls calls)
    {
        calls.AddPublic("auth.registerDevice", Register);
        calls.AddPublic("auth.issueToken", Issue);
        calls.Add("PlayerId.get", (arguments, _) => new OrderedMap { ["list"] = Texts(arguments, "networkIds").ConvertAll(Describe) });
        calls.Add("PlayerId.assign", (_, _) => new OrderedMap { ["playerId"] = player() });
        calls.Add("PlayerId.getNetworkIds", (arguments, _) => new OrderedMap
        {
            ["list"] = Texts(arguments, "playerIds").ConvertAll(id => new OrderedMap { ["playerId"] = id, ["networkIds"] = AccountsOf(id) }),
        });
    }

    /// <summary>Gives an account of another network to a player.</summary>
    public void Tie(long account, VDKSNID network, string owner)
    {
        lock (gate)
        {
            accounts[$"{account}"] = new OrderedMap { [Network] = (long)network, [Player] = owner };
            Keep();
        }
    }

    /// <summary>What is saved of a secret: whoever reads the file can't sign in with it.</summary>
    internal static string Hash(string secret) => Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(secret)));

    private static bool Has(OrderedMap account, string token) => Fits(account, Token, token) || Fits(account, TokenBefore, token);

    private static List<string> Texts(OrderedMap arguments, string key) => [.. (arguments.GetValueOrDefault(key) as List<object?> ?? []).OfType<string>()];

    /// <summary>Registers a computer. One that comes again with its password gets the same account.</summary>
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
                KeepSoon();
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
            // Keeps the last token valid: a game that asked again because an answer was late may still use the first one.
            account[TokenBefore] = account.GetValueOrDefault(Token);
            account[Token] = Hash(token);
            KeepSoon();
            return new OrderedMap
            {
                ["qid"] = long.Parse(qid, CultureInfo.InvariantCulture),
                ["token"] = token,
                ["expires"] = Clock.UnixNow + DaysOfToken * 86400L,
            };
        }
    }

    private OrderedMap Describe(string qid)
    {
        var owner = OwnerOf(qid);
        return new OrderedMap
        {
            ["networkId"] = NetworkId(qid),
            ["otherNetworkIds"] = owner is null ? [] : AccountsOf(owner).Where(one => !Equals(one["qid"], qid)).ToList(),
            ["playerIds"] = owner is null
                ? []
                : new OrderedMap { [DeviceInfo.Current.AppId] = new OrderedMap { [qid] = new OrderedMap { ["playerId"] = owner } } },
        };
    }

    /// <summary>The player to whom an account belongs; null for strangers. Neighbours have the same number everywhere.</summary>
    private string? OwnerOf(string qid) =>
        accounts.GetValueOrDefault(qid) is OrderedMap account ? account.GetValueOrDefault(Player) as string ?? player()
            : Valley.Find(qid) is not null ? qid : null;

    private List<OrderedMap> AccountsOf(string owner) => [.. accounts.Keys.Where(qid => OwnerOf(qid) == owner).Select(NetworkId)];

    private OrderedMap NetworkId(string qid) =>
        new() { ["snId"] = (accounts.GetValueOrDefault(qid) as OrderedMap)?.GetValueOrDefault(Network) ?? (long)VDKSNID.Anonymous, ["qid"] = qid };

    private static bool Fits(OrderedMap account, string key, string secret) =>
        account.GetValueOrDefault(key) is string known
        && CryptographicOperations.FixedTimeEquals(Encoding.ASCII.GetBytes(known), Encoding.ASCII.GetBytes(Hash(secret)));

    private void Keep() => Secrets.Set(Place, Json.Write(accounts));

    /// <summary>The start doesn't wait for the disk: a computer that isn't known, or whose token isn't, gets another one.</summary>
    private void KeepSoon() => Secrets.SetSoon(Place, Json.Write(accounts));
}
