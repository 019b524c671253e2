using QX.Vdk;
using Shopvane.LocalServices;

namespace Shopvane.Tests;

/// <summary>A run whose player is signed in at the services of this computer. Their answers come from other threads.</summary>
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

    protected void WaitFor(Func<bool> condition)
    {
        for (var i = 0; i < 10_000 && !condition(); i++)
        {
            Frames();
            Thread.Sleep(1);
        }
        Assert.True(condition());
    }

    /// <summary>What a call answers, which must be once.</summary>
    protected T Answer<T>(Action<Action<T>> call)
    {
        var answers = new List<T>();
        call(answers.Add);
        WaitFor(() => answers.Count > 0);
        return Assert.Single(answers);
    }
}
