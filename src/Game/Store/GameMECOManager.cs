namespace QX.Vdk;

/// <summary>The way to the shop of virtual goods and its purchases.</summary>
public sealed class GameMECOManager
{
    private static readonly PerRun<GameMECOManager> Made = new(static () => new GameMECOManager());

    private bool isStarted;

    public static GameMECOManager Singleton => Made.Value;

    /// <summary>Once is enough.</summary>
    public void InitializeAndStartupMECO()
    {
        if (isStarted)
            return;
        isStarted = true;
        Log.Info("The shop of virtual goods has no server yet");
    }
}
