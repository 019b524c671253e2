using System.Text;

namespace Shopvane;

/// <summary>The shop's tables as we last published them, which replace the packed ones. So a seasonal offer needs no new version of the game.</summary>
public static class ShopTables
{
    /// <summary>The tables that are published. No frame waits for the disk to look for any other.</summary>
    private static readonly string[] Names = ["Asset_StoreCurrency", "Asset_GiftPackage", "Asset_StoreMaterial"];

    /// <summary>Where published tables are kept.</summary>
    public static IEnumerable<string> Files => Names.Select(FileOf);

    /// <summary>Each version of the game has a folder of its own: it brings newer tables than those that were published for the last one.</summary>
    private static string Folder => Path.Combine(Paths.Data, "Files", DeviceInfo.Current.AppVersion);

    /// <summary>The rows of a table. Published tables that can't be read are ignored.</summary>
    public static List<T> Read<T>(string name, string path) where T : class, new()
    {
        var published = FileOf(name);
        try
        {
            if (Names.Contains(name) && AtomicFile.ReadText(published) is { } text && Rows<T>(text, published, path) is { Count: > 0 } rows)
                return rows;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or InvalidDataException or FormatException)
        {
            Log.Warning($"The published {name} cannot be read: {e.Message}");
        }
        return Assets.Load<TextAsset>("config/shop/" + name) is { } packed ? Rows<T>(packed.Text, packed.AssetPath, path) : [];
    }

    /// <summary>Fetches the tables that have been published since. Without an answer the last ones stay.</summary>
    public static IEnumerator Refresh()
    {
        if (ServiceAddresses.Current.Published is not { Length: > 0 } place)
            yield break;
        var isNew = false;
        foreach (var name in Names)
        {
            var request = new HTTP.Request("GET", $"{place}shop/{name}.xml") { lowPriority = true };
            request.Send();
            while (!request.isDone)
                yield return null;
            if (request.response is { status: < 400 } answer)
                isNew |= Keep(name, answer.Text);
        }
        if (isNew)
        {
            IAPManager_New.ReadAgain();
            MaterialShelf.ReadAgain();
        }
        foreach (var icon in IAPManager_New.Icons.Distinct().Where(ShopPictures.IsMissing).ToList())
            yield return ShopPictures.Fetch(icon, $"{place}shop/icons/{icon}.png", Path.Combine(Folder, icon + ".png"));
    }

    private static string FileOf(string name) => Path.Combine(Folder, name + ".xml");

    private static bool Keep(string name, string text)
    {
        try
        {
            _ = new XmlTable(text, name);
            Directory.CreateDirectory(Folder);
            AtomicFile.Write(FileOf(name), Encoding.UTF8.GetBytes(text));
            return true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or InvalidDataException)
        {
            Log.Warning($"The published {name} is not taken: {e.Message}");
            return false;
        }
    }

    private static List<T> Rows<T>(string text, string file, string path) where T : class, new() =>
        [.. new XmlTable(text, file).Rows<T>(path)];
}
