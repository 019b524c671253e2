namespace Shopvane;

/// <summary>The design data of the game, from the downloaded files or else the packed ones.</summary>
public sealed class GameProtoDatabase : WQProtoDatabase
{
    private const int MaxEventFiles = 998;

    public static string GetHardCostCurrencyName() => GetSetting("HardCostCurrency");

    public static string GetSoftCostCurrencyName() => GetSetting("SoftCostCurrency");

    /// <summary>The ticket that pays for a lucky draw.</summary>
    public static string GetRaffleCostCurrencyName() => GetSetting("RaffleCostCurrency");

    public static string GetSpecialCostCurrencyName() => GetSetting("SpecialCostCurrency");

    public static string[] GetSpecialCostCurrencyNames() => ((string)GetSetting("SpecialCostCurrencyNames")).Split(';');

    public static bool IsSpecialCurrency(string currency) => GetSpecialCostCurrencyNames().Contains(currency);

    /// <summary>Adds the records of a file, or none of them when it is damaged.</summary>
    internal static bool LoadBytes(OrderedDictionary<string, ProtoData> into, string filename, ReadOnlySpan<byte> fileBytes)
    {
        try
        {
            foreach (var (id, record) in WQProtoSerializer2.Deserialize(fileBytes).datas)
                if (record != null)
                    into[id] = record;
            return true;
        }
        catch (InvalidDataException e)
        {
            Log.Error($"The game data file '{filename}' is damaged and left out: {e.Message}");
            return false;
        }
    }

    protected override void Load(OrderedDictionary<string, ProtoData> into)
    {
        var downloaded = new OrderedDictionary<string, ProtoData>();
        var isWhole = WQAssetManager.DownloadedProtoDBPaths.Count > 0;
        foreach (var path in WQAssetManager.DownloadedProtoDBPaths)
            isWhole &= LoadFile(downloaded, path);
        // The packed files fill in for a downloaded one that is damaged.
        if (!isWhole)
            LoadPacked(into);
        foreach (var (id, record) in downloaded)
            into[id] = record;
    }

    private static void LoadPacked(OrderedDictionary<string, ProtoData> into)
    {
        LoadAsset(into, "ProtoDB/ProtoDB");
        for (var number = 1; number <= MaxEventFiles && LoadAsset(into, $"ProtoDB/Event{number:D3}"); number++)
        {
        }
    }

    private static bool LoadFile(OrderedDictionary<string, ProtoData> into, string path)
    {
        try
        {
            return LoadBytes(into, path, BlobScramble.doDecode(File.ReadAllBytes(path)));
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or InvalidDataException)
        {
            Log.Exception(e, path);
            return false;
        }
    }

    /// <summary>Adds a packed file. False only when there is no such file.</summary>
    private static bool LoadAsset(OrderedDictionary<string, ProtoData> into, string assetName)
    {
        if (!Assets.Exists<TextAsset>(assetName) || WQAssetManager.Load<TextAsset>(assetName) is not { } asset)
            return false;
        LoadBytes(into, assetName, asset.Bytes);
        return true;
    }
}
