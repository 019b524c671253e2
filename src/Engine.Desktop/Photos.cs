using SkiaSharp;

namespace Shopvane.Engine.Desktop;

/// <summary>Reads photos from outside of the content, in any common format.</summary>
public static class Photos
{
    /// <summary>The longest side of a photo that the player chooses, and of a picture that others send. A huge one would stop the game for seconds.</summary>
    private const int LargestOwn = 12_000, LargestSent = 4_096;

    private const float CornerShare = 0.28f;

    /// <summary>The middle of a picture as a small square JPEG; null when this is no picture.</summary>
    public static byte[]? MakeSquare(byte[] photo, int side)
    {
        using var square = Read(photo, side, LargestOwn);
        using var data = square?.Encode(SKEncodedImageFormat.Jpeg, 88);
        return data?.ToArray();
    }

    /// <summary>The middle of a picture, with corners as round as those of drawn faces.</summary>
    public static Texture? ReadRounded(byte[] photo, int side)
    {
        using var square = Read(photo, side, LargestSent);
        if (square is null)
            return null;
        using var rounded = new SKBitmap(new SKImageInfo(side, side, SKColorType.Rgba8888, SKAlphaType.Premul));
        using (var canvas = new SKCanvas(rounded))
        using (var paint = new SKPaint { IsAntialias = true, Shader = square.ToShader() })
        {
            canvas.Clear(SKColors.Transparent);
            canvas.DrawRoundRect(0f, 0f, side, side, CornerShare * side, CornerShare * side, paint);
        }
        return new Texture(side, side, rounded.GetPixelSpan().ToArray());
    }

    /// <summary>The whole picture, made smaller if it is larger than this.</summary>
    public static Texture? ReadWhole(byte[] picture, int longestSide)
    {
        using var whole = Decode(picture, LargestSent);
        if (whole is null)
            return null;
        var scale = Math.Min(1f, longestSide / (float)Math.Max(whole.Width, whole.Height));
        var (width, height) = (Math.Max(1, (int)(whole.Width * scale)), Math.Max(1, (int)(whole.Height * scale)));
        using var image = SKImage.FromBitmap(whole);
        using var drawn = new SKBitmap(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul));
        using (var canvas = new SKCanvas(drawn))
        {
            canvas.Clear(SKColors.Transparent);
            canvas.DrawImage(image, new SKRect(0f, 0f, width, height), new SKSamplingOptions(SKCubicResampler.Mitchell));
        }
        return new Texture(width, height, drawn.GetPixelSpan().ToArray());
    }

    private static SKBitmap? Decode(byte[] photo, int largestSide)
    {
        // Not as a stream: what that throws while the decoder reads a damaged picture would end the program.
        using var data = SKData.CreateCopy(photo);
        using var codec = SKCodec.Create(data);
        return codec is null || codec.Info.Width > largestSide || codec.Info.Height > largestSide ? null : SKBitmap.Decode(codec);
    }

    private static SKBitmap? Read(byte[] photo, int side, int largestSide)
    {
        using var whole = Decode(photo, largestSide);
        if (whole is null)
            return null;
        var part = Math.Min(whole.Width, whole.Height);
        var middle = SKRectI.Create((whole.Width - part) / 2, (whole.Height - part) / 2, part, part);
        using var image = SKImage.FromBitmap(whole);
        var square = new SKBitmap(new SKImageInfo(side, side, SKColorType.Rgba8888, SKAlphaType.Premul));
        using var canvas = new SKCanvas(square);
        canvas.DrawImage(image, middle, new SKRect(0f, 0f, side, side), new SKSamplingOptions(SKCubicResampler.Mitchell));
        return square;
    }
}
