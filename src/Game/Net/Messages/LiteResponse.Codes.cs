using System.Reflection;
using QXFamily;

namespace QXGame;

public sealed partial class LiteResponse
{
    private static readonly Lazy<FieldInfo[]> netP = new(static () => typeof(NetProtocols).GetFields(BindingFlags.Public | BindingFlags.Static));

    /// <summary>Tells whoever waits that an operation was answered. Some answers only count when the operation succeeded.</summary>
    private void HandleMsgCode(uint code)
    {
        code = ConvertMsgCode(code);
        if (DebugHelp.isDebug())
            SyncLog(code);
        if (Feature.All.Any(feature => feature.Answered(code, mResult)))
            return;
        switch (code)
        {
            case NetProtocols.C_UI_CREATE_ALLY or NetProtocols.C_UI_ALLY_APPLY or NetProtocols.C_UI_ALLY_SELF_EXIT when mResult == 0:
                FamilyNetTip.Report((int)code, isDone: true);
                break;
            case NetProtocols.C_UI_ALLY_INVITE_RESULT or NetProtocols.C_UI_ALLY_ROLE_POST_CHANGE or NetProtocols.C_UI_ALLY_BOX_CONTRI
                or NetProtocols.C_UI_ALLY_CHAT_OPEN when mResult == 0:
                FamilyNetTip.Report((int)code);
                break;
            case NetProtocols.C_UI_ALLY_RED_DRAW:
                FamilyNetTip.Report((int)code);
                break;
            case NetProtocols.C_UI_PACK_CLICK or NetProtocols.C_UI_PACK_OPEN:
                FamilyNetTip.Finish((int)code);
                break;
            case NetProtocols.C_UI_ENTER_SERVER:
                SocketManager.Instance?.EnterServerResp();
                break;
            case NetProtocols.C_UI_LOAD_PLAYER_INFORMATION:
                FmRequest.Send(NetProtocols.C_UI_ADD_MARKET, "iw", SuperMarketMgr.Instance.mPrise, GameRegister.getPlayerName());
                break;
            case NetProtocols.C_HEART_BEAT:
                SocketManager.HeartBeatResp();
                break;
        }
    }

    /// <summary>Writes the name of a code to the log, for developers.</summary>
    private static void SyncLog(uint code)
    {
        foreach (var field in netP.Value)
            if (Convert.ToInt64(field.GetRawConstantValue(), System.Globalization.CultureInfo.InvariantCulture) == code)
            {
                QxLog.Info("net", $"[{field.Name}]_{code}");
                return;
            }
    }
}
