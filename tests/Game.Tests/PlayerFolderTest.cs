namespace Shopvane.Tests;

/// <summary>Gives each test an empty folder for the player's files.</summary>
public abstract class PlayerFolderTest : IDisposable
{
    private readonly PlayerFolder player = new();

    protected PlayerFolderTest()
    {
        TypeRegistry.Add(typeof(GameExpression).Assembly);
        App.Begin();
    }

    public void Dispose()
    {
        App.Shutdown();
        player.Dispose();
        GC.SuppressFinalize(this);
    }
}
