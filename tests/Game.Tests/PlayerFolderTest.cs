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
        // A file that was being read or written may still need a moment.
        Assert.True(SpinWait.SpinUntil(IsDeleted, TimeSpan.FromSeconds(10)));
        GC.SuppressFinalize(this);
    }

    private bool IsDeleted()
    {
        try
        {
            Directory.Delete(folder, true);
            return true;
        }
        catch (IOException)
        {
            return !Directory.Exists(folder);
        }
    }
}
