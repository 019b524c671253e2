namespace Shopvane.ContentBuilder;

/// <summary>Lets one process at a time write a checkout's content.</summary>
internal static class BuildLock
{
    private static readonly TimeSpan Longest = TimeSpan.FromMinutes(10);

    public static FileStream Take(string path)
    {
        var end = DateTime.UtcNow + Longest;
        while (true)
        {
            try
            {
                return new FileStream(path, FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
            }
            catch (IOException) when (DateTime.UtcNow < end)
            {
                Thread.Sleep(100);
            }
        }
    }
}
