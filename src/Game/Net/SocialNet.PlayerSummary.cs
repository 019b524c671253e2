using System.Globalization;

namespace Shopvane;

public partial class SocialNet
{
    /// <summary>Tells the game server how far the player has come, the saved game included. Without a sign-in nothing is sent.</summary>
    public static void SendUserInfo()
    {
        if (!SocketManager.Game_Enter_Server_Response)
            return;
        QxLog.Info("socket", "SendUserMsg!");
        var saved = new WQBlobIO();
        saved.ReadContentsFromLocalStorageImmediate(false);
        FmRequest.Send(
            NetProtocols.C_UI_LOAD_PLAYER_INFORMATION,
            "whibbawwiiwswi",
            GameRegister.getPlayerName(),
            SuperMarketMgr.Instance.curPriseLevel,
            Prefs.GetInt("QxIconId", 14),
            Prefs.GetInt("QxVip"),
            Prefs.GetInt("QxSex", 1),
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
}
