namespace Shopvane;

/// <summary>Fetches pictures for the shop that were drawn after this version of the game came out.</summary>
internal static class ShopPictures
{
    private const string Kit = "items";
    private const int LargestPicture = 1 << 20;

    /// <summary>Whether the game lacks a picture that the shop names. Numbers, and names with other characters, aren't names of pictures.</summary>
    public static bool IsMissing(string name) =>
        name.Length > 0 && name.All(static letter => char.IsAsciiLetterOrDigit(letter) || letter is '-' or '_')
        && !int.TryParse(name, out _) && WQUIManager.Instance is { } ui && ui.GetAtlasForSpriteName(name) is null;

    /// <summary>Takes a picture from the last download, or else from the server. If there is none, the shop's rows stay without it.</summary>
    /// <param name="file">The file that keeps the picture.</param>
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
