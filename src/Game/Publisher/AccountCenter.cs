using System.Text;

namespace QXMondraPlugin;

/// <summary>
/// The client of an account server, if the settings name one. It signs in with the account that was used last, and makes one for a new player, who needn't
/// type anything. The game server asks for the account's number and token.
/// </summary>
public sealed class AccountCenter
{
    private const string Place = "accounts", User = "user", Password = "pwd", Server = "server";
    private const int FirstError = 400;

    private static readonly PerRun<AccountCenter> instance = new(static () => new AccountCenter());

    /// <summary>The remembered accounts. The one that was used last is at the end.</summary>
    private readonly List<Account> accounts = SavedValue.Records(Json.ReadMap(Secrets.Get(Place)) ?? [], Place)?.ConvertAll(Read) ?? [];

    public static AccountCenter Instance => instance.Value;

    public static bool IsNamed => Address.Length > 0;

    /// <summary>The account's number, from the last sign-in; empty until there was one.</summary>
    public string KelbId { get; private set; } = "";

    public string Token { get; private set; } = "";

    public int Count => accounts.Count;

    private static string Address => ServiceAddresses.Current.AccountServer;

    /// <summary>The remembered accounts, beginning with the one that was used last.</summary>
    public Account this[int index] => accounts[Count - 1 - index];

    public void Add(string user, string pass, string server)
    {
        if (user.Length == 0 || pass.Length == 0)
            return;
        accounts.RemoveAll(known => known.Username == user);
        accounts.Add(new Account(user, pass, server));
        Save();
    }

    public void Del(string user)
    {
        if (accounts.RemoveAll(known => known.Username == user) > 0)
            Save();
    }

    /// <param name="done">Told once whether the player is signed in.</param>
    public void Login(Action<bool> done)
    {
        if (accounts.FindLast(static known => known.Server == Address) is { } last)
            Login(last.Username, last.Password, done);
        else
            QuickReg(done);
    }

    public void Login(string user, string pass, Action<bool> done)
    {
        if (CheckLoginAccount(user, pass) is { Length: > 0 } problem)
        {
            Log.Warning(problem);
            App.Post(() => done(false));
            return;
        }
        Ask("login", $"uname={user}&password={pass}", content =>
        {
            (KelbId, Token) = content is null ? ("", "") : ($"{content.GetValueOrDefault("uid")}", $"{content.GetValueOrDefault("token")}");
            var isKnown = KelbId.Length > 0 && Token.Length > 0;
            if (isKnown)
                Add(user, pass, Address);
            else
                SocketManager.Instance?.SetConnectResult(SocketManager.CON_FAIL_WEB_LOGIN);
            done(isKnown);
        });
    }

    /// <summary>Makes an account, and signs in with it.</summary>
    public void QuickReg(Action<bool> done) => Ask("quickReg", "", content =>
    {
        if (content is not null)
        {
            Login(SavedValue.Read(content, "uname", ""), SavedValue.Read(content, "password", ""), done);
            return;
        }
        SocketManager.Instance?.SetConnectResult(SocketManager.CON_FAIL_QUICK_REG);
        done(false);
    });

    /// <summary>Says what is wrong with a name or password; empty when both are fine.</summary>
    public static string CheckLoginAccount(string usename, string password) =>
        usename.Length == 0 || password.Length == 0 ? "账户密码不能为空!"
        : IsAccountName(usename) != 1 ? "账户无效!"
        : !NumAndchar(password) ? "密码无效!" : "";

    /// <returns>1 for a good one: letters, digits and "_"; 2 for one that begins with "_", and 0 for others.</returns>
    public static int IsAccountName(string account) =>
        account.StartsWith('_') ? 2 : account.All(static letter => char.IsAsciiLetterOrDigit(letter) || letter == '_') ? 1 : 0;

    public static bool NumAndchar(string password) => password.All(char.IsAsciiLetterOrDigit);

    /// <summary>Sends a form in the body of the request: it holds passwords, and addresses may end up in logs.</summary>
    private static void Ask(string what, string form, Action<OrderedMap?> answer)
    {
        var request = new HTTP.Request("POST", Address + what, Encoding.ASCII.GetBytes(form)) { staysOnServer = true };
        request.headers.Set("Content-Type", "application/x-www-form-urlencoded");
        request.Send(done =>
        {
            var said = done.response is { status: < FirstError } response ? Json.ReadMap(response.Text) : null;
            if (said is not null && SavedValue.Read(said, "status", 0) < 1)
                Log.Warning($"The account server refuses: {SavedValue.Read(said, "msg", "")}");
            answer(said is not null && SavedValue.Read(said, "status", 0) >= 1 ? said.GetValueOrDefault("content") as OrderedMap : null);
        });
    }

    private static Account Read(OrderedMap saved) =>
        new(SavedValue.Read(saved, User, ""), SavedValue.Read(saved, Password, ""), SavedValue.Read(saved, Server, ""));

    private void Save() => Secrets.Set(Place, Json.Write(new OrderedMap
    {
        [Place] = accounts.ConvertAll(static known => new OrderedMap { [User] = known.Username, [Password] = known.Password, [Server] = known.Server }),
    }));
}
