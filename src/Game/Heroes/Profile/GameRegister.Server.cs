using System.Globalization;
using System.Net.Http;

namespace Shopvane;

public partial class GameRegister
{
    /// <summary>The preference that holds the player's number on the game server.</summary>
    public const string PLAYERKEY_ADDRESSKEY = "QxAddressKey";

    private const string PLAYERKEY_REGISTER = "QxRegister", PLAYERKEY_UUID = "QxUuid", WebRegistId = "WebRegistId";

    /// <summary>Whether the web server knows the player.</summary>
    public static bool IsRegistered => Prefs.GetInt(PLAYERKEY_REGISTER) == 1;

    /// <summary>Makes the player known to the web server.</summary>
    /// <param name="callback">Runs at the end in any case, even if there was no answer.</param>
    public static void PlayerRegister(Action? callback = null)
    {
        var uid = Prefs.GetString(PLAYERKEY_ADDRESSKEY, "-1");
        if (uid.Length == 0)
        {
            callback?.Invoke();
            return;
        }
        Post(
            answer =>
            {
                if (long.TryParse(answer, CultureInfo.InvariantCulture, out var id) && id > 0)
                {
                    Prefs.SetInt(PLAYERKEY_REGISTER, 1);
                    Prefs.SetString(WebRegistId, answer!);
                    Prefs.Save();
                    SocialNet.UserID = (ulong)id;
                    IconManager.UpLoadIconToServer();
                }
                callback?.Invoke();
            },
            ("logic", "Regist"), ("setUid,String", uid), ("setUuid,String", Prefs.GetString(PLAYERKEY_UUID)), ("setName,String", getPlayerName()),
            ("setSex,byte", Number((int)PlayerSex)), ("setFace,int", Number(IconManager.OwnHeadId)), ("setFaceType,byte", Number(IconManager.OwnHeadType)),
            ("setAgeGroup,int", Number(AgeGroup)), ("setFaceData", null), ("setFaceName,String", Number(IconManager.Uploads)),
            ("setChannelId,String", GameCenter.ChannelId));
    }

    /// <summary>Tells the servers of a new name or face.</summary>
    public static void requestChange()
    {
        Post(
            static answer =>
            {
                if (answer is not null)
                    IconManager.UpLoadIconToServer();
            },
            ("logic", "Change"), ("setId,long", SocialNet.UserID.ToString(CultureInfo.InvariantCulture)), ("setName,String", getPlayerName()),
            ("setFace,int", Number(IconManager.OwnHeadId)), ("setFaceType,byte", Number(IconManager.OwnHeadType)), ("setFaceData", null),
            ("setFaceName,String", Number(IconManager.Uploads)));
        SocialNet.SendUserInfo();
    }

    private static string Number(int value) => value.ToString(CultureInfo.InvariantCulture);

    /// <param name="done">Gets the server's answer; null when there was none.</param>
    /// <param name="fields">The fields of the form. One without a value is sent as an empty file.</param>
    private static void Post(Action<string?> done, params (string Name, string? Value)[] fields)
    {
        if (SocialNet.ip.Length == 0)
        {
            done(null);
            return;
        }
        using var form = new MultipartFormDataContent();
        foreach (var (name, value) in fields)
            if (value is null)
                form.Add(new ByteArrayContent([]), name, "\"\"");
            else
                form.Add(new StringContent(value), name);
        SocialNet.Post(SocialNet.WEB_URL, form, done);
    }
}
