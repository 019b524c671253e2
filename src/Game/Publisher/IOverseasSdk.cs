namespace Shopvane;

/// <summary>
/// The publisher's service abroad. As at home, a question with an answer is answered once, between two frames. Whatever a class leaves out does nothing, or
/// answers as written here.
/// </summary>
public interface IOverseasSdk
{
    /// <summary>The account's number as text.</summary>
    string getUid();

    /// <param name="question">Asked for "getUserData" and "GetActivityNeedDataJson"; it answers at once.</param>
    /// <param name="message">Called with the name and text of each message: "giveUserReward", "reduceUserItems", "onGotCDKey",
    /// "onGotPackListData", "onMailCountChanged".</param>
    void initAPI(bool isHorizontal, Func<string, string> question, Action<string, string> message) { }

    string getChannelId() => "9999999";

    /// <summary>A server switch; empty when there is none of that name.</summary>
    string getRemoteStringParam(string key) => "";

    int getNeverReadMailNum() => 0;

    // These open the service's pages. False when it has none of that kind.
    bool getAdPage() => false;

    bool showMailDialog() => false;

    bool showActivityDialog() => false;

    /// <summary>The game's page at the store, where it can be rated.</summary>
    bool jumpToGP() => false;

    /// <summary>Asks what a gift code brings. The answer comes as the message "onGotCDKey".</summary>
    void getCDKey(string code) { }

    /// <summary>Answers a JSON object whose "status" is 1 when it went well.</summary>
    void updateUserInfo(string phone, string nickname, Action<string> onResult) => App.Post(() => onResult(""));

    /// <summary>A log entry: 1 a round played, 2 something bought, 3 a payment, 8 a page.</summary>
    void sendLog(int logType, params (string Name, object Value)[] fields) { }

    /// <param name="charge">A JSON object with "cId", "month", "type", "code", "price" and "name".</param>
    /// <param name="answer">Whether it was paid, and what the store says.</param>
    void Buy(string charge, bool isMonthly, Action<bool, string> answer) => App.Post(() => answer(false, ""));

    /// <param name="answer">"OnSuccess", "OnSkip", "OnNoData" or another outcome, with the kind of advert.</param>
    void ShowWithCallbackName(int position, Action<string, string> answer) => App.Post(() => answer("OnNoData", "0"));

    bool hasAdType(int type) => false;

    /// <summary>The positions that offer films: a JSON list of numbers.</summary>
    string getVideoPosInfo() => "[]";

    /// <summary>The publisher's other games: a JSON list.</summary>
    string GetPushDataJson(bool isOnlyForOne, int position) => "";

    void CallPushEvent(int id, int position) { }

    void SendGamePromotionLog(int position, string adId) { }

    bool canShare() => false;

    /// <param name="imagePath">The picture's name.</param>
    /// <param name="onResult">1 when it was shared.</param>
    void shareFBWithCallback(string imagePath, Action<int> onResult) => App.Post(() => onResult(0));

    /// <summary>Answers a JSON object with "score" and "score_ext" in "data".</summary>
    void setRanksT(string rank_type, float score, float score_ext, string rules, Action<string> answer) => App.Post(() => answer(""));

    /// <summary>Answers a JSON object with "myRank" and the best players in "data".</summary>
    void getRanksT(string rank_type, int limit, string rules, Action<string> answer) => App.Post(() => answer(""));
}
