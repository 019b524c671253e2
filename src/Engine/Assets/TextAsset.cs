using System.Text;

namespace Shopvane.Engine;

/// <summary>A content file as it is, as bytes or text: tables, texts, design records.</summary>
public sealed class TextAsset(byte[] bytes) : Asset
{
    private string? text;

    public byte[] Bytes => bytes;

    public string Text => text ??= Encoding.UTF8.GetString(bytes.AsSpan(bytes.AsSpan().StartsWith(Encoding.UTF8.Preamble) ? 3 : 0));
}
