namespace Shopvane.ContentBuilder;

/// <summary>What a kit's pictures.xml says of one picture, beyond what the picture itself shows.</summary>
internal sealed record PictureEntry(
    float Pad, float Size, string Borders, float Density,
    bool IsAlone, bool HasChannels, bool HasGrey, bool HasSnow, bool IsLawn, string[] OtherNames);
