/*
 * Round-trips data through each way of compressing: whole arrays, texts, files and a routine that
 * works in steps. InSteps runs that routine to its end and returns it, so that tests can inspect
 * its output or its error.
 */
using System.IO.Compression;

namespace Shopvane.NotYetUsedTests;

public sealed class CompressionTests : PlayerFolderTest
{
    [Theory]
    [InlineData(0)]
    [InlineData(5000)]
    public void CompressedBytesTextsAndFilesDecompressToTheOriginal(int length)
    {
        // Values stay between 32 and 128 and repeat every 97 bytes, so the longer input compresses
        // well.
        var bytes = Enumerable.Range(0, length).Select(static i => (byte)(i * i % 97 + 32)).ToArray();
        var packed = WQZip.ConvertBytesZlib(bytes, CompressionMode.Compress);
        Assert.Equal(bytes, WQZip.ConvertBytesZlib(packed, CompressionMode.Decompress));
        Assert.Equal(bytes, WQZip.ConvertBytesGZip(WQZip.ConvertBytesGZip(bytes, CompressionMode.Compress), CompressionMode.Decompress));
        Assert.Equal("风向小铺", WQZip.StringFromBase64ThenZlib(WQZip.StringToZlibThenBase64("风向小铺")));
        Assert.Equal(bytes, InSteps(InSteps(bytes, CompressionMode.Compress).Output!, CompressionMode.Decompress).Output);

        var file = Path.Combine(Paths.Data, "File");
        File.WriteAllBytes(file, bytes);
        // Source and target are the same path, so the input must not be lost when the output is
        // written.
        WQZip.ConvertFileZlib(file, file, CompressionMode.Compress);
        Assert.Equal(packed, File.ReadAllBytes(file));
        FileInfo? seen = null;
        WQZip.TemporarilyDecompressZlib(file, unpacked =>
        {
            seen = unpacked;
            Assert.Equal(bytes, File.ReadAllBytes(unpacked.FullName));
        });
        Assert.False(File.Exists(seen!.FullName));
    }

    [Fact]
    public void DecompressingTruncatedDataFailsAndLeavesTheFileUnchanged()
    {
        // A zlib stream ends with a four-byte checksum, so cutting three bytes damages only that
        // and the loss shows at the very end.
        var part = WQZip.ConvertBytesZlib(new byte[3000], CompressionMode.Compress)[..^3];
        var task = InSteps(part, CompressionMode.Decompress);
        // The stepwise routine stores its error instead of throwing, so the loop in InSteps ends
        // normally.
        Assert.IsType<InvalidDataException>(task.Exception);
        Assert.Null(task.Output);

        var file = Path.Combine(Paths.Data, "File");
        File.WriteAllBytes(file, part);
        Assert.Throws<InvalidDataException>(() => WQZip.ConvertFileZlib(file, file, CompressionMode.Decompress));
        Assert.Equal(part, File.ReadAllBytes(file));
    }

    private static WQZipCoroutine InSteps(byte[] data, CompressionMode mode)
    {
        var task = new WQZipCoroutine(data, mode, 0);
        for (var steps = task.Convert(); steps.MoveNext();)
            Assert.NotNull(steps.Current);
        return task;
    }
}
