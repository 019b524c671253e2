namespace Shopvane.Tests;

/// <summary>A run with an empty folder for the player's files.</summary>
public abstract class PlayerFolderTest : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory().FullName;

    protected PlayerFolderTest()
    {
        TypeRegistry.Add(typeof(WQBlobIO).Assembly);
        App.Begin();
        Paths.Data = Path.Combine(folder, "player");
    }

    public void Dispose()
    {
        App.Shutdown();
        Directory.Delete(folder, true);
        GC.SuppressFinalize(this);
    }
}
