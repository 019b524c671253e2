using System.Globalization;

namespace Shopvane;

public partial class SocialNet
{
    private const float SecondsBetweenSummaries = 60f;

    /// <summary>Tells the game server how far the player has come, the saved game included. Without a sign-in nothing is sent.</summary>
    public static void SendUserInfo()
    {
        if (SocketManager.Game_Enter_Server_Response)
            CoroutineHelper.Instance.StartRoutine(ReadAndSend());
    }

    private static IEnumerator ReadAndSend()
    {
        QxLog.Info("socket", "SendUserMsg!");
        var saved = new WQBlobIO();
        yield return saved.ReadContentsFromLocalStorageCoroutine(decompress: false);
        FmRequest.Send(
            NetProtocols.C_UI_LOAD_PLAYER_INFORMATION,
            "whibbawwiiwswi",
            GameRegister.getPlayerName(),
            SuperMarketMgr.Instance.curPriseLevel,
            Prefs.GetInt(IconManager.OwnHead, 14),
            GameRegister.VipLevel,
            (int)GameRegister.PlayerSex,
            saved.CompressedContents ?? [],
            GameRegister.PlayerBirthday,
            MarketSkillManager.Instance?.GetSkillData ?? "",
            InventoryHelper.CountOf("coin"),
            InventoryHelper.CountOf("key"),
            GameCenter.AppId,
            GameCenter.ChannelId,
            ((int)(MarketOfflineManager.Instance?.inGameTime ?? 0f)).ToString(CultureInfo.InvariantCulture),
            SuperMarketMgr.Instance.VideoNum);
    }

    /// <summary>Sends the player's summary once a minute, as long as the game runs.</summary>
    private static IEnumerator SendData()
    {
        while (true)
        {
            SendUserInfo();
            yield return Wait.RealSeconds(SecondsBetweenSummaries);
        }
    }
}
