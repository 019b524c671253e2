using System.Globalization;
using Shopvane.Engine;

namespace Shopvane.LocalServices;

/// <summary>Stands in for the publisher's service abroad. Account, switches and codes are those of the service at home.</summary>
public sealed class LocalOverseas(LocalPublisher home) : IOverseasSdk
{
    private const string Film = "1";

    private Action<string, string>? tell;

    public void initAPI(bool isHorizontal, Func<string, string> question, Action<string, string> message)
    {
        tell = message;
        Log.Info("The publisher knows of the player: " + question("GetActivityNeedDataJson"));
    }

    public string getUid() => home.getUid();

    public string getRemoteStringParam(string key) => Convert.ToString(home.Switches.GetValueOrDefault(key), CultureInfo.InvariantCulture) ?? "";

    public void getCDKey(string code) => home.getCDKeyT(code, answer => tell?.Invoke("onGotCDKey", answer));

    public void updateUserInfo(string phone, string nickname, Action<string> onResult) => App.Post(() => onResult("""{"status":1}"""));

    public void sendLog(int logType, params (string Name, object Value)[] fields) => home.sendLogT(logType, fields);

    public void Buy(string charge, bool isMonthly, Action<bool, string> answer)
    {
        var bill = Json.ReadMap(charge) ?? [];
        var payPoint = int.Parse($"{bill["cId"]}", CultureInfo.InvariantCulture);
        new LocalPayment().Charge(payPoint, $"{bill["name"]}", "1f6cd-fe0f", PayConstant.getPayPointPrice(payPoint), isPaid => answer(isPaid, ""));
    }

    public void ShowWithCallbackName(int position, Action<string, string> answer)
    {
        if (WQUIManager.Instance?.OpenDialogByName("VideoScreen")?.Get<VideoScreen>() is { } screen)
            screen.Play(position == QRNSDKAssist.SpeedUp ? "ui_VideoText" : "ui_VideoReward", () => answer("OnSuccess", Film), () => answer("OnSkip", Film));
        else
            App.Post(() => answer("OnNoData", Film));
    }

    public bool hasAdType(int type) => type == int.Parse(Film, CultureInfo.InvariantCulture);

    public string getVideoPosInfo() => "[-1,-2,-3,-4,-6,-7,-8]";

    public string GetPushDataJson(bool isOnlyForOne, int position) =>
        Json.Write(Valley.Read<List<PromotedGame>>("ads/promoted-games.json").ConvertAll<object?>(static game => new OrderedMap
        {
            ["id"] = game.Id,
            ["title"] = Valley.InPlayersLanguage(game.Title["en"], game.Title["zh"]),
            ["description"] = Valley.InPlayersLanguage(game.Description["en"], game.Description["zh"]),
            ["download_link"] = "",
            ["icon"] = Picture(game, "icon"),
            ["img"] = Picture(game, "picture"),
            ["banner"] = Picture(game, "banner"),
        }));

    public void CallPushEvent(int id, int position) => Log.Info($"The player wants to see the promoted game {id}");

    public void SendGamePromotionLog(int position, string adId) => Log.Info($"Promoted game shown: {adId}");

    public bool canShare() => home.checkWXShare();

    public void shareFBWithCallback(string imagePath, Action<int> onResult)
    {
        home.shareToWx(isShareFriend: false, 0, imagePath);
        App.Post(() => onResult(1));
    }

    public void setRanksT(string rank_type, float score, float score_ext, string rules, Action<string> answer) =>
        home.setRanksT(rank_type, score, score_ext, rules, (_, _, text) => answer(text));

    public void getRanksT(string rank_type, int limit, string rules, Action<string> answer) => home.getRanksT(rank_type, limit, rules, answer);

    private static string Picture(PromotedGame game, string kind) => $"{LocalWebServer.Address}ads/pictures/{game.Pictures}-{kind}.jpg";

    private sealed record PromotedGame(int Id, Dictionary<string, string> Title, Dictionary<string, string> Description, string Pictures);
}
