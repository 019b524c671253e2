namespace Shopvane;

/// <summary>Pictures that were drawn for the shop after this version of the game came out.</summary>
internal static class ShopPictures
{
    private const string Kit = "items";
    private const int LargestPicture = 1 << 20;

    /// <summary>The shop names it, and the game doesn't have it. What is no plain name is none of ours.</summary>
    public static bool IsMissing(string name) =>
        name.Length > 0 && name.All(static letter => char.IsAsciiLetterOrDigit(letter) || letter is '-' or '_')
        && !int.TryParse(name, out _) && WQUIManager.Instance is { } ui && ui.GetAtlasForSpriteName(name) is null;

    /// <summary>From the last time, or else from the server. Where there is none, the shop's rows stay without a picture.</summary>
    /// <param name="file">Where it is kept.</param>
    public static IEnumerator Fetch(string name, string address, string file)
    {
        if (!File.Exists(file))
        {
            var request = new HTTP.Request("GET", address) { lowPriority = true };
            request.Send();
            while (!request.isDone)
                yield return null;
            if (request.response is not { status: 200, Bytes: { Length: > 0 and < LargestPicture } bytes } || HeadPhotos.Source?.ReadWhole(bytes) is null)
                yield break;
            Directory.CreateDirectory(Path.GetDirectoryName(file)!);
            AtomicFile.Write(file, bytes);
        }
        if (HeadPhotos.Source?.ReadWhole(File.ReadAllBytes(file)) is { } picture && Assets.Load<Atlas>(Kit) is { } kit)
            kit.Add(new AtlasSprite { Name = name, Texture = picture, Size = new Vector2(picture.Width, picture.Height) });
    }
}
