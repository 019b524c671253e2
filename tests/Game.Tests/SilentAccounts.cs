using QX.Vdk;
using Shopvane.LocalServices;

namespace Shopvane.Tests;

/// <summary>Until it is disposed, the service gives accounts to the player who signs in, but its answer gets lost.</summary>
internal sealed class SilentAccounts : IDisposable
{
    public SilentAccounts() => StandIns.Calls.Add("Identities.associate", static (_, _) =>
    {
        StandIns.Accounts.Tie(QXUsersessionManager.GetSession(VDKSNID.QXXorb, force: true)!.Qid, VDKSNID.QXXorb, $"{WQGameManager.PlayerID}");
        throw new ServiceRefusal("The answer is lost");
    });

    public void Dispose() => StandIns.Network.AddTo(StandIns.Calls);
}
