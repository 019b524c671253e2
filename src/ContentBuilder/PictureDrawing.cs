using System.Globalization;
using System.Xml;
using SkiaSharp;
using Svg.Skia;

namespace Shopvane.ContentBuilder;

/// <summary>Turns SVG and WebP files into pixels.</summary>
internal static class PictureDrawing
{
    /// <summary>Width and height of an SVG in UI units: its view box.</summary>
    public static (float Width, float Height) Measure(string svg)
    {
        using var reader = XmlReader.Create(new StringReader(svg), new XmlReaderSettings { DtdProcessing = DtdProcessing.Prohibit });
        reader.MoveToContent();
        var box = reader.GetAttribute("viewBox")?.Split([' ', ','], StringSplitOptions.RemoveEmptyEntries) ?? [];
        var place = (IXmlLineInfo)reader;
        var (line, column) = (place.LineNumber, place.LinePosition);
        // Reads to the end, so that damage anywhere is found here, with its line.
        var filtered = int.MaxValue;
        while (reader.Read())
        {
            if (reader.NodeType != XmlNodeType.Element)
                continue;
            if (reader.Depth <= filtered)
                filtered = reader.GetAttribute("filter") is null ? int.MaxValue : reader.Depth;
            else if (reader.GetAttribute("opacity") != null)
                throw new XmlException("opacity is lost inside a filtered group: write fill-opacity", null, place.LineNumber, place.LinePosition);
        }
        if (box.Length == 4
            && float.TryParse(box[2], NumberStyles.Float, CultureInfo.InvariantCulture, out var width)
            && float.TryParse(box[3], NumberStyles.Float, CultureInfo.InvariantCulture, out var height)
            && width > 0f && height > 0f)
            return (width, height);
        throw new XmlException("a picture needs a viewBox with its size", null, line, column);
    }

    public static Picture DrawSvg(string svg, float width, float height, float density)
    {
        using var drawing = new SKSvg();
        var picture = drawing.FromSvg(svg) ?? throw new InvalidDataException("nothing could be drawn from it");
        var info = new SKImageInfo((int)MathF.Ceiling(width * density), (int)MathF.Ceiling(height * density), SKColorType.Rgba8888, SKAlphaType.Premul);
        using var bitmap = new SKBitmap(info);
        using (var canvas = new SKCanvas(bitmap))
        {
            canvas.Clear(SKColors.Transparent);
            canvas.Scale(density);
            canvas.DrawPicture(picture);
        }
        return new Picture(info.Width, info.Height, bitmap.Bytes);
    }

    public static Picture Grey(Picture picture)
    {
        var pixels = (byte[])picture.Pixels.Clone();
        for (var i = 0; i < pixels.Length; i += 4)
            pixels[i] = pixels[i + 1] = pixels[i + 2] = (byte)((pixels[i] * 54 + pixels[i + 1] * 183 + pixels[i + 2] * 19) >> 8);
        return picture with { Pixels = pixels };
    }

    public static Picture Decode(byte[] file)
    {
        using var codec = SKCodec.Create(new SKMemoryStream(file)) ?? throw new InvalidDataException("this is no picture");
        var info = new SKImageInfo(codec.Info.Width, codec.Info.Height, SKColorType.Rgba8888, SKAlphaType.Premul);
        using var bitmap = new SKBitmap(info);
        if (codec.GetPixels(info, bitmap.GetPixels()) != SKCodecResult.Success)
            throw new InvalidDataException("the picture is damaged");
        return new Picture(info.Width, info.Height, bitmap.Bytes);
    }
}
