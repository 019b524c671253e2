namespace Shopvane;

/// <summary>
/// The publisher's account service. Each question with an answer is answered once, between two frames; without a service the
/// game asks nobody.
/// </summary>
public interface IPublisherSdk
{
    string ChannelId { get; }

    /// <summary>Answers "1" when the player's account is ready.</summary>
    void initAPIT(int appId, Action<string> answer);

    /// <summary>The account's number as text.</summary>
    string getUid();

    string getToken();

    /// <summary>Answers the server switches: a JSON object with "status" and "param".</summary>
    void getPacksListT(Action<string> answer);

    bool checkWXShare();

    void showWifiSettingPage();

    void sendPageLog(int type, string from, string to, string remark);
}
