using System.Text;

namespace Shopvane.Engine;

/// <summary>A file of the content as it is: tables, texts, design records.</summary>
public sealed class TextAsset(byte[] bytes) : Asset
{
    private string? text;

    public byte[] Bytes => bytes;

    public string Text => text ??= Encoding.UTF8.GetString(bytes.AsSpan(bytes.AsSpan().StartsWith(Encoding.UTF8.Preamble) ? 3 : 0));
}
