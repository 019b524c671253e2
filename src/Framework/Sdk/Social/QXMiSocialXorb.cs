using System.Globalization;
using System.Net;

namespace QX.Vdk;

/// <summary>Our own network: the player signs in with an address and a password, which our account service knows.</summary>
public class QXMiSocialXorb : IConnectChannel
{
    private const string Remembered = "xorbAccount", Email = "email", Number = "qid", Token = "token";

    /// <summary>Whether the player is signed in. The proof of it stays on this computer; the password isn't kept at all.</summary>
    public static bool IsRemembered => Secrets.Get(Remembered) is { Length: > 0 };

    /// <summary>The address with which the player is signed in; empty for none.</summary>
    public static string RememberedEmail => SavedValue.Read(Json.ReadMap(Secrets.Get(Remembered)) ?? [], Email, "");

    /// <summary>The number of the account with which the player is signed in; empty for none.</summary>
    public static string RememberedNumber => $"{Json.ReadMap(Secrets.Get(Remembered))?.GetValueOrDefault(Number)}";

    /// <summary>Whether the service gave no answer the last time. That says nothing about the address and the password.</summary>
    public bool IsSilent { get; private set; }

    /// <summary>Whether the player can sign in with the same account on another computer.</summary>
    public virtual bool IsKnownElsewhere => true;

    public virtual void Login(SocialAccount? account, Action<SocialLogin?> answer)
    {
        if (account is null)
            Resume(answer);
        else if (account.Email.Length == 0 || account.Password.Length == 0 || DaduClientV2.Singleton.CurrentSessionObject is null)
            App.Post(() => answer(null));
        else if (account.NewName is null)
            SignIn(account, answer);
        else
            Ask("account.createAndLogin", _ =>
            {
                // A refusal may mean that an earlier try has created the account, and its answer got lost. Then the password fits.
                if (IsSilent)
                    answer(null);
                else
                    SignIn(account, answer);
            }, (Email, account.Email), ("password", account.Password), ("username", account.NewName), ("glkExists", true), ("appId", DeviceInfo.Current.AppId));
    }

    public void Logout(Action answer)
    {
        Secrets.Set(Remembered, "");
        App.Post(answer);
    }

    /// <summary>Stores the account, so that the player is signed in again next time.</summary>
    protected static void Remember(string email, long qid, string token) =>
        Secrets.Set(Remembered, Json.Write(new OrderedMap { [Email] = email, [Number] = qid, [Token] = token }));

    private static void Resume(Action<SocialLogin?> answer)
    {
        if (DaduClientV2.Singleton.CurrentSessionObject is not null && Json.ReadMap(Secrets.Get(Remembered)) is { } known)
            CheckSession(known, answer);
        else
            App.Post(() => answer(null));
    }

    private void SignIn(SocialAccount account, Action<SocialLogin?> answer) => Ask("account.getOrMigrateAndLogin", response =>
    {
        if (response.Map is not { } known || SavedValue.Read(known, Token, "").Length == 0)
        {
            answer(null);
            return;
        }
        CheckSession(known, login =>
        {
            answer(login);
            // The answer may have come too late, after the player has signed in with another account.
            if (QXUsersessionManager.Holds(login?.Session))
                Remember(account.Email, login!.Session.Qid, login.Session.SessionToken);
        });
    }, ("appId", DeviceInfo.Current.AppId), ("password", account.Password), (Email, account.Email));

    /// <summary>Loads the profile of the account's owner. The call is made in the name of the player who is here.</summary>
    private static void CheckSession(OrderedMap known, Action<SocialLogin?> answer)
    {
        if (!long.TryParse($"{known.GetValueOrDefault(Number)}", NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var qid))
        {
            answer(null);
            return;
        }
        DaduClientV2.Singleton.CallImmediate("Profile.get", new OrderedMap { ["qids"] = new List<object?> { $"{qid}" } }, response =>
        {
            if (response.Error)
            {
                answer(null);
                return;
            }
            var profile = response.Map?.GetValueOrDefault($"{qid}") as OrderedMap ?? response.Map ?? [];
            var session = new QXUsersession(VDKSNID.QXXorb, DeviceInfo.Current.AppId)
            {
                Qid = qid, UserId = "Unknown", SessionToken = SavedValue.Read(known, Token, ""), Expires = $"{known.GetValueOrDefault("expires")}",
            };
            answer(new SocialLogin(session, WebUtility.HtmlDecode(SavedValue.Read(profile, "firstName", "")), SavedValue.Read(profile, "image", "")));
        });
    }

    /// <summary>Makes a call that needs no player who is signed in.</summary>
    private void Ask(string method, DaduResponseCallback callback, params (string Name, object? Value)[] arguments)
    {
        var sent = new OrderedMap();
        foreach (var (name, value) in arguments)
            sent[name] = value;
        DaduClientV2.Singleton.Call(new DaduCallV2(method, sent, response =>
        {
            IsSilent = response is { Error: true, ErrorType: "0" };
            callback(response);
        }) { IsPublic = true }, sendImmediately: true);
    }
}
