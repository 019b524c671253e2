/*
 * Gives Photos.MakeSquare a bitmap built by hand, once with an impossible pixel offset and once
 * with the right one, so that only the offset can explain the refusal.
 */
using System.Buffers.Binary;
using Shopvane.Engine.Desktop;

namespace Shopvane.Tests;

public class PhotosTests
{
    /// <summary>Others send pictures, too. Without care, this one would end the program.</summary>
    [Fact]
    public void APictureWhosePixelsLieBeyondItsEndIsNoPicture()
    {
        const int side = 8, head = 54;
        var file = new byte[head + side * side * 4];
        "BM"u8.CopyTo(file);
        Write(2, file.Length);
        Write(10, int.MinValue);
        Write(14, 40);
        Write(18, side);
        Write(22, side);
        // Two 16-bit fields in one write: 1 plane in the lower half, 32 bits per pixel in the
        // upper.
        Write(26, 32 << 16 | 1);
        Assert.Null(Photos.MakeSquare(file, side));
        Write(10, head);
        Assert.NotNull(Photos.MakeSquare(file, side));

        void Write(int at, int value) => BinaryPrimitives.WriteInt32LittleEndian(file.AsSpan(at), value);
    }
}
