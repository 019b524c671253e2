namespace Shopvane;

/// <summary>Pictures of other players, in memory and in a folder that stays small.</summary>
public static partial class WQSocialPictureCache
{
    private const long kMaxBytesAllowedOnDisk = 1 << 20;
    private const string kImagePath = "socialimages";

    private static readonly TimeSpan kTimeToKeepFiles = TimeSpan.FromDays(10);

    private static string FolderPath => Path.Combine(Paths.Data, kImagePath);

    /// <summary>Reads a picture as it is, not as a round portrait; null if the file is none.</summary>
    public static Texture? ReadWhole(byte[] file) => HeadPhotos.Source?.ReadWhole(file);

    public static string UrlToFullPath(string url) => Path.Combine(FolderPath, Uri.EscapeDataString(url));

    /// <summary>How much the folder takes on the disk, in bytes.</summary>
    public static long GetDiskSpaceUsed() => Files().Sum(static file => file.Length);

    /// <summary>Deletes pictures that are too old, and then the oldest until the rest is small enough.</summary>
    public static void PurgeUnwantedFiles()
    {
        var used = GetDiskSpaceUsed();
        foreach (var file in Files().OrderBy(static file => file.LastWriteTimeUtc))
        {
            if (used <= kMaxBytesAllowedOnDisk && file.LastWriteTimeUtc >= Clock.UtcNow - kTimeToKeepFiles)
                return;
            used -= file.Length;
            try
            {
                file.Delete();
            }
            catch (Exception e) when (e is IOException or UnauthorizedAccessException)
            {
                Log.Info($"An old picture stays: {e.Message}");
            }
        }
    }

    private static FileInfo[] Files() => Directory.Exists(FolderPath) ? new DirectoryInfo(FolderPath).GetFiles() : [];
}
