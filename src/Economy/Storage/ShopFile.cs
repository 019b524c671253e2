using System.Text;

namespace Economy;

/// <summary>Stores the shop for times when the service doesn't answer. A file that was changed or damaged is set aside.</summary>
internal sealed class ShopFile(string path, Signatures signatures, string language)
{
    private const string CheckSum = "checksum", Data = "jsonData";

    private string? written;
    private Task writing = Task.CompletedTask;

    /// <summary>The file's text, if it was read ahead.</summary>
    private Task<string?>? early;

    /// <summary>Reads the file in the background, so that the next <see cref="Read"/> doesn't wait for a slow disk.</summary>
    public Task ReadAhead() => early = Task.Run(ReadText);

    public ShopData Read()
    {
        try
        {
            var whole = early is null ? ReadText() : early.GetAwaiter().GetResult();
            early = null;
            if (whole is null)
                return ShopData.Empty;
            if (Json.ReadMap(whole) is { } kept
                && kept.GetString(Data) is { } text
                && Signatures.IsSame(signatures.CheckSum(text), kept.GetString(CheckSum))
                && DictionaryUtils.ReadOr(null, () => ShopData.FromDictionary(Json.ReadMap(text) ?? [], language)) is { } shop)
            {
                written = text;
                return shop;
            }
            Log.Warning("The kept catalogue is damaged");
            File.Move(path, path + ".damaged", overwrite: true);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"The kept catalogue cannot be read: {e.Message}");
        }
        return ShopData.Empty;
    }

    /// <summary>Writes in the background, because so much text would hold up a frame.</summary>
    public void Keep(ShopData shop)
    {
        var last = writing;
        writing = Background.Run(async () =>
        {
            await last.ConfigureAwait(false);
            Write(shop);
        });
    }

    /// <summary>Returns once all is written.</summary>
    public void Finish() => writing.Wait();

    private string? ReadText() => File.Exists(path) ? File.ReadAllText(path) : null;

    private void Write(ShopData shop)
    {
        var text = Json.Write(shop.ToDictionary(language));
        if (text == written)
            return;
        try
        {
            AtomicFile.Write(path, Encoding.UTF8.GetBytes(Json.Write(new OrderedMap { [CheckSum] = signatures.CheckSum(text), [Data] = text })));
            written = text;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"The catalogue cannot be kept: {e.Message}");
        }
    }
}
