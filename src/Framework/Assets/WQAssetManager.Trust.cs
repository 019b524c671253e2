using System.Globalization;
using System.Text;

namespace Shopvane;

/// <summary>
/// Content that loads may still not be playable. It is kept once the player has reached the market with
/// it; until then the previous content stays on the disk for the next start.
/// </summary>
public sealed partial class WQAssetManager
{
    /// <summary>The count of starts at which unproven content isn't tried any more.</summary>
    private const int Refused = 3;

    private static readonly PerRun<(WQAssetManifest Manifest, WQAssetManifest?[] All)?> unproven = new(static () => null);

    /// <summary>
    /// Whether this run tries some content, by its build time. Remembered, as the game may
    /// restart within a run, such as for a save from another computer.
    /// </summary>
    private static readonly PerRun<Dictionary<long, bool>> judged = new(static () => []);

    /// <summary>Ends once the proven content is kept.</summary>
    private static readonly PerRun<Task> keeping = new(static () => Task.CompletedTask);

    /// <summary>The content that saved games may depend on; null while the current content hasn't proven itself.</summary>
    public static WQAssetManifest? ProvenManifest => unproven.Value is null ? LoadedManifest : null;

    /// <summary>A file with the build time of unproven content, and how many starts have seen it.</summary>
    private static string DoubtPath => Path.Combine(BundleCachingPath, "doubt");

    /// <summary>Call this after a failed start. True when downloaded content may be to blame: the next start does without it.</summary>
    internal static bool Distrust()
    {
        if (unproven.Value is not { } present || present.Manifest.BuildTime == present.All[0]?.BuildTime)
            return false;
        unproven.Value = null;
        judged.Value[present.Manifest.BuildTime] = false;
        return SetDoubt(present.Manifest.BuildTime, Refused);
    }

    private static bool IsRefused(WQAssetManifest manifest) => Doubt() is var (build, starts) && build == manifest.BuildTime && starts >= Refused;

    /// <summary>Unproven content is tried by the first start and by the last one before it is refused: the player may have ended the first himself.</summary>
    private static bool IsWorthATry(WQAssetManifest manifest, WQAssetManifest? installed, WQAssetManifest? lastGood)
    {
        if (manifest.BuildTime == installed?.BuildTime)
            return true;
        if (manifest.BuildTime == lastGood?.BuildTime)
            return !IsRefused(manifest);
        if (judged.Value.TryGetValue(manifest.BuildTime, out var isTried))
            return isTried;
        var starts = Doubt() is var (build, known) && build == manifest.BuildTime ? known : 0;
        if (starts < Refused)
            SetDoubt(manifest.BuildTime, starts + 1);
        return judged.Value[manifest.BuildTime] = starts is 0 or Refused - 1;
    }

    private static (long Build, int Starts)? Doubt()
    {
        try
        {
            return File.Exists(DoubtPath) && File.ReadAllText(DoubtPath).Split(' ') is [var build, var starts]
                && int.TryParse(starts, CultureInfo.InvariantCulture, out var count) ? (WQAssetManifest.Int64OrDefault(build), count) : null;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            return null;
        }
    }

    private static bool SetDoubt(long build, int starts) =>
        Write(Path.GetFileName(DoubtPath), Encoding.UTF8.GetBytes(string.Create(CultureInfo.InvariantCulture, $"{build} {starts}")));

    /// <summary>Once the player is in the market, accepts the current content and deletes cached files that no manifest needs any more.</summary>
    private static void KeepProven(bool isInMarket)
    {
        if (!isInMarket || unproven.Value is not var (manifest, all))
            return;
        unproven.Value = null;
        Background.Leave(keeping.Value = DiskQueue.Add(() => Keep(manifest, all)));
    }

    private static void Keep(WQAssetManifest manifest, WQAssetManifest?[] all)
    {
        try
        {
            var temporary = ManifestPathLKG + ".tmp";
            manifest.SaveToFile(temporary);
            File.Move(temporary, ManifestPathLKG, overwrite: true);
            File.Delete(ManifestPathDLC);
            if (Doubt()?.Build <= manifest.BuildTime)
                File.Delete(DoubtPath);
            var kept = all.OfType<WQAssetManifest>().SelectMany(m => m.AllLoadableFiles).Append("manifest").Append("doubt").ToList();
            foreach (var file in Directory.EnumerateFiles(BundleCachingPath))
                if (!kept.Exists(Path.GetFileName(file).Contains))
                    File.Delete(file);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"The loaded content cannot be remembered: {e.Message}");
        }
    }
}
