/*
 * Checks that WQBlobIO writes and reads the save without loss, and falls back on its copies when
 * the main file is missing, cut short or empty. Write and Read each use a new WQBlobIO, so that
 * nothing but the disk links them, and Place names the files that the tests damage on purpose.
 * Saves differ just in their xp, which tells which copy was read.
 */
namespace Shopvane.SaveTests;

public sealed class BlobFileTests : PlayerFolderTest
{
    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    [InlineData(50)]
    [InlineData(5000)]
    public void ASavedTextIsReadBackUnchangedWhateverItsLength(int length)
    {
        // The squares modulo 97 give offsets from 0 to 96, so i = 10 gives 3 and the letter d.
        // High offsets pass 127, which puts characters beyond ASCII into the text.
        var text = new string(Enumerable.Range(0, length).Select(i => (char)('a' + i * i % 97)).ToArray());
        new WQBlobIO("Note", isBackedUp: false) { Contents = text }.WriteContentsToLocalStorageImmediate();
        var blob = new WQBlobIO("Note", isBackedUp: false);
        blob.ReadContentsFromLocalStorageImmediate(decompress: true);
        Assert.Equal(text, blob.Contents);
        Assert.DoesNotContain("aaaa", File.ReadAllText(Path.Combine(Paths.Data, "Note")));
    }

    [Fact]
    public void ADamagedOrMissingSaveIsRestoredFromTheMostAdvancedCopy()
    {
        Assert.True(new WQBlobIO().IsNew());
        Write(95);
        Write(120);
        // With the main file gone, a plain read finds the copy by itself.
        File.Delete(Place());
        Assert.Equal(Save(120), Read());

        // A file cut short is different: reading throws, and the copy comes back only after
        // Restore is called.
        File.WriteAllBytes(Place(), File.ReadAllBytes(Place())[..^20]);
        Assert.ThrowsAny<InvalidDataException>(Read);
        Assert.True(new WQBlobIO().Restore());
        Assert.Equal(Save(120), Read());

        // Deletes the files directly in the data folder, leaving subfolders alone. Read then gives
        // null, and Restore must still bring back 120 rather than 95.
        foreach (var file in Directory.GetFiles(Paths.Data))
            File.Delete(file);
        Assert.Null(Read());
        Assert.True(new WQBlobIO().Restore());
        Assert.Equal(Save(120), Read());
    }

    [Fact]
    public void AHalfWrittenSaveIsNeverUsed()
    {
        Write(10);
        // Neither the shortened temporary file nor the empty main file is usable, so the read must
        // reach an older copy.
        File.WriteAllBytes(Place("_temp"), File.ReadAllBytes(Place())[..^5]);
        File.WriteAllText(Place(), "");
        Assert.Equal(Save(10), Read());
    }

    [Fact]
    public void ALaterSaveIsNotOverwrittenByAnEarlierSlowerOne()
    {
        var slow = new WQBlobIO { Contents = Save(1) };
        var steps = slow.WriteContentsToLocalStorageCoroutine();
        // The first step begins the slow save before Write(2) finishes a newer one; the remaining
        // steps must then not replace it.
        steps.MoveNext();
        Write(2);
        while (steps.MoveNext())
            Thread.Sleep(1);
        Assert.Equal(Save(2), Read());
    }

    [Fact]
    public void AnUnreadableSaveIsMovedAsideInsteadOfDeleted()
    {
        Write(1);
        File.WriteAllText(Place(), "no save at all, but perhaps somebody can mend it");
        new WQBlobIO().RemoveCorruptFiles();
        Assert.False(File.Exists(Place()));
        Assert.True(File.Exists(Place(".corrupt")));
        Assert.Equal(Save(1), Read());
    }

    [Fact]
    public void ACopyReadOnAFullDiskGivesWayToTheNextSave()
    {
        Write(1);
        File.WriteAllText(Place(), "");
        var blob = new WQBlobIO();
        // The probe makes disk access fail during this one read. It is static, so it has to be
        // reset before the next write.
        AtomicFile.Probe = static () => throw new IOException("The disk is full");
        blob.ReadContentsFromLocalStorageImmediate(decompress: true);
        AtomicFile.Probe = null;
        Assert.Equal(Save(1), blob.Contents);
        Write(2);
        // The same blob reads again, so what it kept from the failed attempt must not hide the
        // newer save.
        blob.ReadContentsFromLocalStorageImmediate(decompress: true);
        Assert.Equal(Save(2), blob.Contents);
    }

    private static string Save(int xp) => "{\"MetaData\":{\"Details\":{\"xp\":" + xp + "}}}";

    private static void Write(int xp) => Assert.True(new WQBlobIO { Contents = Save(xp) }.WriteContentsToLocalStorageImmediate());

    private static string? Read()
    {
        var blob = new WQBlobIO();
        blob.ReadContentsFromLocalStorageImmediate(decompress: true);
        return blob.Contents;
    }

    private static string Place(string ending = "") => Path.Combine(Paths.Data, "MarketRecord" + ending);
}
