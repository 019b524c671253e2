namespace Shopvane;

/// <summary>
/// The publisher's service at home. A question with an answer is answered once, between two frames. Only signing in and the switches are a must: whatever else
/// a class leaves out does nothing, or answers as written here.
/// </summary>
public interface IPublisherSdk
{
    string ChannelId => "9999999";

    /// <summary>Answers "1" when the player's account is ready.</summary>
    void initAPIT(int appId, Action<string> initCallback);

    /// <param name="message">Called with the name and text of what the service sends unasked: "giveUserReward", "reduceUserItems", "discount".</param>
    void listen(Action<string, string> message) { }

    /// <summary>The account's number as text.</summary>
    string getUid();

    string getToken();

    /// <summary>Answers the server switches: a JSON object with "status", "param" and "data".</summary>
    void getPacksListT(Action<string> packsCallback);

    /// <summary>Asks for a month card's reward: "game/getVipReward" or "game/getVipRewardCu". Calls back when the switches tell the result.</summary>
    void commonMethodT(string method, string param, Action receiveCallBack) { }

    /// <summary>Answers a JSON object: "status" 1 and in "data" what the gift code gives.</summary>
    void getCDKeyT(string code, Action<string> cdkeyCallback) => App.Post(() => cdkeyCallback("""{"status":0}"""));

    /// <summary>Names the player who invited this one. Answers a JSON object: "status" 1, or what is wrong in "msg".</summary>
    void setInviteFriendUid(string uid, Action<string> answer) => App.Post(() => answer("""{"status":0}"""));

    /// <summary>Whether the publisher may know where the player is.</summary>
    bool gpsStatus() => true;

    /// <summary>Answers a JSON object: in "data" who is near, each with "uid" and "distance" in metres.</summary>
    void showNearByPlayer(int page, Action<string> answer) => App.Post(() => answer("{}"));

    /// <summary>Answers who else is shaking right now, in the form of <see cref="showNearByPlayer"/>.</summary>
    void getShakePlayerList(Action<string> answer) => App.Post(() => answer("{}"));

    /// <summary>Answers how many players this one has invited successfully: a JSON object with "data".</summary>
    void getInviteFriendAmount(Action<string> answer) => App.Post(() => answer("{}"));

    /// <summary>Lets the player read somebody's code. Answers a JSON object: "status" 1 and the number in "fuid".</summary>
    void openQrCodePage(Action<string> answer) => App.Post(() => answer("""{"status":0}"""));

    /// <summary>Answers a QR code of the text: its rows of "0" and "1", one a line.</summary>
    void getQrCode(string text, Action<string> answer) { }

    // These describe the player before one of the publisher's pages opens.
    void setPlayerLevel(int level) { }

    void setPlayerDayCharge(int charge) { }

    void setPlayerTotalPrice(int price) { }

    void setPlayerScore(int friends) { }

    void setPlayerDropCount(string possessions) { }

    void setPlayerData(string icons) { }

    // These open the service's pages. False when it has none of that kind.
    bool getMailPage() => false;

    bool getAdPage() => false;

    bool getActivityPage() => false;

    /// <param name="key">The player's key. No address that leaves the game may contain it.</param>
    bool showWebPage(string key) => false;

    int getNeverReadMailNum() => 0;

    void showWifiSettingPage() { }

    /// <summary>A log entry: 1 the player's state, 2 something bought, 3 a payment, 8 a page.</summary>
    /// <param name="fields">The entry's fields, such as "PageFrom" or "ConsumeItemId".</param>
    void sendLogT(int type, params (string Name, object Value)[] fields) { }

    /// <summary>Reports how often pages were opened: a JSON object with "logid" and "data".</summary>
    void sendPageLogT(int logid, string json, string remark) { }

    void setRanksT(string name, float score, float score_ext, string rules, Action<float, float, string> setRanksTCallback) { }

    /// <summary>Answers a JSON object: "status", "myRank" and the best players in "data".</summary>
    void getRanksT(string name, int limit, string rules, Action<string> getRanksTCallback) => App.Post(() => getRanksTCallback("""{"status":0}"""));

    bool checkWXShare() => false;

    void shareToWx(bool isShareFriend, int shareType, string content) { }

    /// <summary>Tells which page is on top, so that payments are counted for it.</summary>
    void setMapid(int pageId) { }
}
