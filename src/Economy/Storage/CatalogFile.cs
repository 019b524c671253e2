using System.Text;

namespace Economy;

/// <summary>The last catalogue, for as long as the service is silent. A changed or damaged file is set aside.</summary>
internal sealed class CatalogFile(string path, Signatures signatures)
{
    private const string CheckSum = "checksum", Data = "jsonData";

    public Catalog Read()
    {
        try
        {
            if (!File.Exists(path))
                return Catalog.Empty;
            if (Json.ReadMap(File.ReadAllText(path)) is { } kept && kept.GetValueOrDefault(Data) is string text && Signatures.IsSame(signatures.CheckSum(text), kept.GetValueOrDefault(CheckSum) as string))
                return new Catalog(Json.ReadMap(text) ?? []);
            Log.Warning("The kept catalogue is damaged");
            File.Move(path, path + ".damaged", true);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"The kept catalogue cannot be read: {e.Message}");
        }
        return Catalog.Empty;
    }

    public void Write(Catalog catalog)
    {
        var text = Json.Write(catalog.Source);
        try
        {
            AtomicFile.Write(path, Encoding.UTF8.GetBytes(Json.Write(new OrderedMap { [CheckSum] = signatures.CheckSum(text), [Data] = text })));
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"The catalogue cannot be kept: {e.Message}");
        }
    }
}
