namespace Shopvane;

/// <summary>Loads pictures of ads from the web.</summary>
public static class AdPictures
{
    private const int LargestPicture = 4 << 20;

    /// <param name="done">Gets null if the picture can't be shown.</param>
    public static void Load(string address, Action<Texture?> done) => new HTTP.Request("GET", address).Send(answered =>
        done(answered.response is { status: 200, Bytes: { Length: > 0 and < LargestPicture } bytes } ? HeadPhotos.Source?.ReadWhole(bytes) : null));
}
