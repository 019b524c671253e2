using QX.Vdk;
using Shopvane.LocalServices;

namespace Shopvane.Tests;

/// <summary>Runs the game's code with a player who is signed in to the services on this computer.</summary>
public abstract class ServicesTest : GameTest
{
    private readonly PlayerFolder folder = new();

    protected ServicesTest()
    {
        StandIns.Start();
        QXUsersession? session = null;
        QXAuth.Authenticate((known, _) => session = known);
        WaitFor(() => session is not null);
    }

    protected static string Me => DaduClientV2.Singleton.CurrentSessionObject!.PlayerId;

    public override void Dispose()
    {
        base.Dispose();
        ServiceMemory.Finish();
        folder.Dispose();
    }

    /// <summary>Waits for the answer to a call, and checks that there is only one.</summary>
    protected T Answer<T>(Action<Action<T>> call)
    {
        var answers = new List<T>();
        call(answers.Add);
        WaitFor(() => answers.Count > 0);
        return Assert.Single(answers);
    }
}
