/*
 * Checks how WQAssetManifest reads, writes, compares and merges the text lists of content files.
 * Each test builds its manifests from "key:value" lines through Parse, which appends the closing
 * line without which ParseOrNull returns null. Results are compared as whole ordered lists, so a
 * change in the order of files fails a test as well as a missing file does.
 */
namespace Shopvane.FrameworkTests;

public sealed class ManifestTests
{
    private const string Hash1 = "0123456789abcdef0123456789ABCDEF";
    private const string Hash2 = "ffffffffffffffffffffffffffffffff";

    [Fact]
    public void AManifestListsItsFilesButLoadsNoObsoleteOnes()
    {
        // The list mixes usable lines with noise. The number x is skipped and the later 120 is
        // read despite its blanks, while the unknown key and the empty ProtoDB line add nothing.
        // The app version key is accepted in this spelling and in the one used by the merging
        // test.
        var m = Parse(
            "ManifestFormat:9", "BuildTime:x", "BuildTime: 120 ", "AppVersionRequredByDLC:6", "Unknown:1",
            $"ProtoDB: game-{Hash1}.db ", "ProtoDB: ", $"ProtoDB:old-{WQAssetManifest.kObsoleteHash}.db",
            "Locale:en", "Bundle:a:b:c", "Bundle:d:", "Scenes:farm");

        Assert.Equal((120L, 6L), (m.BuildTime, m.AppVersionRequiredByDLC));
        Assert.Equal([$"game-{Hash1}.db", "en", "a", "d", "farm"], m.AllLoadableFiles);
        // The obsolete file is missing from the loadable files but still listed here, with its
        // hash cut out and the rest of its name kept.
        Assert.Equal(["game-.db", "old-.db", "en", "a", "d", "farm"], m.AllFilesWithoutHashes);
        Assert.Equal(["game-.db", "a", "d", "farm"], m.AllBlobDependentFiles);
        Assert.Equal(["b", "c"], m.AllAssetBundles[0].Dependencies);
        Assert.Empty(m.AllAssetBundles[1].Dependencies);
        Assert.Equal(m.ToString(), WQAssetManifest.ParseOrNull(m.ToString())!.ToString());
    }

    [Fact]
    public void ASaveNeedsItsContentFilesOnlyIfTheInstallationIsOlder()
    {
        var save = new CloudSyncInfo();
        save.LoadFromBlobMetadata(new OrderedMap
        {
            ["ContentTimeStamp"] = "120",
            ["CloudSyncInfo"] = new OrderedMap { ["RequiredDlcFiles"] = new List<object?> { "content." } },
        });
        // The save was made with content of build 120. Build 121 passes without listing the file,
        // but build 119 must list it, and there "content." is matched against the name without its
        // hash.
        Assert.True(save.VerifyRequiredFilesExistInManifest(Parse("BuildTime:121")));
        Assert.False(save.VerifyRequiredFilesExistInManifest(Parse("BuildTime:119")));
        Assert.True(save.VerifyRequiredFilesExistInManifest(Parse("BuildTime:119", $"Bundle:content.{Hash1}")));
    }

    [Theory]
    [InlineData("")]
    [InlineData("BuildTime:1")]
    [InlineData("EndOfFile ")]
    [InlineData("endoffile")]
    public void AnIncompleteManifestIsRejected(string text) => Assert.Null(WQAssetManifest.ParseOrNull(text));

    /// <summary>
    /// Two names match if they are equal once a 32-digit hash is removed from both. A name with a
    /// hash therefore doesn't match one without, and four digits don't count as a hash.
    /// </summary>
    [Theory]
    [InlineData("g" + Hash1 + ".db", "g" + Hash2 + ".db", true)]
    [InlineData("g" + Hash1 + ".db", "h" + Hash2 + ".db", false)]
    [InlineData("g" + Hash1, "g", false)]
    [InlineData(Hash1, Hash2, true)]
    [InlineData("0123", "4567", false)]
    public void VersionsOfAFileAreMatchedByNameIgnoringTheirHash(string one, string other, bool same) =>
        Assert.Equal(same, WQAssetManifest.IsCounterpart(one, other));

    [Fact]
    public void MergingManifestsPrefersTheLaterBuildAndTheNewerApp()
    {
        var installed = Parse("AppVersionRequiredByDLC:6", "BuildTime:100", $"ProtoDB:x{Hash1}", "ProtoDB:only", "Bundle:b");
        var loaded = Parse("AppVersionRequiredByDLC:6", "BuildTime:200", $"ProtoDB:x{Hash2}");
        var next = Parse("AppVersionRequiredByDLC:7", "ProtoDB:z");

        var merged = WQAssetManifest.Merge(installed, null, loaded)!;

        Assert.Equal(200, merged.BuildTime);
        // Build 200 supplies x, and the files it lacks are taken over from build 100. The null
        // manifest is skipped.
        Assert.Equal([$"x{Hash2}", "only", "b"], merged.AllLoadableFiles);
        // Argument order matters: a later manifest that needs a newer app replaces the earlier one
        // outright, while an older one given second still adds its files behind.
        Assert.Same(next, WQAssetManifest.Merge(installed, next));
        Assert.Equal(["z", $"x{Hash1}", "only", "b"], WQAssetManifest.Merge(next, installed)!.AllLoadableFiles);
        Assert.Null(WQAssetManifest.Merge(null, null));
    }

    private static WQAssetManifest Parse(params string[] lines) => WQAssetManifest.ParseOrNull(string.Join("\r\n", lines) + "\nEndOfFile")!;
}
