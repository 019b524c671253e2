using System.Globalization;
using System.Text;
using Shopvane.Engine;

namespace Shopvane.LocalServices;

/// <summary>
/// Answers for the storage service, with a folder in place of its disks. Each text is a file with its version. Games that name the same
/// folder are computers of one player.
/// </summary>
public sealed class LocalStorage(string folder, string secret)
{
    private const string Success = "1.0", Failure = "0.0", WrongSecret = "2.5", WrongPlace = "3.0";
    private const string AccountFile = "account";

    private readonly Lock gate = new();

    /// <summary>What who isn't signed in hears.</summary>
    public static byte[] Stranger => """{"status_code":"2.0"}"""u8.ToArray();

    /// <summary>Called before a request is obeyed (false) and before its answer leaves (true), so that the line can be cut there.</summary>
    public Action<bool>? Line { get; set; }

    /// <summary>Somebody's messages have grown: by whom and by what.</summary>
    public event Action<string, string>? Written;

    /// <summary>A neighbour writes to a player.</summary>
    public void Append(string player, string text)
    {
        lock (gate)
            new StoredText(Path.Combine(folder, player, FriendAppendBlobManager.blobName + ".appendBlob")).Write(text, null, true);
    }

    /// <summary>Puts a player's copy there, as another computer does.</summary>
    public void Keep(string player, string name, string text)
    {
        Directory.CreateDirectory(Path.Combine(folder, player));
        lock (gate)
            new StoredText(Path.Combine(folder, player, name + ".blob")).Write(text, null, false);
    }

    /// <summary>The player whose copies lie here: the first who came, and then whoever names this folder.</summary>
    public string Welcome(string player)
    {
        try
        {
            var file = Path.Combine(folder, AccountFile);
            if (File.Exists(file) && File.ReadAllText(file) is var known && int.TryParse(known, out _))
                return known;
            Directory.CreateDirectory(folder);
            AtomicFile.Write(file, Encoding.UTF8.GetBytes(player));
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            // A stick that is not plugged in, say: the game goes on without a copy.
            Log.Warning($"The folder for copies is out of reach: {e.Message}");
        }
        return player;
    }

    /// <param name="request">Its address ends with "app/type/name//user/id" or, for a list of players, "app/type/name//users/get".</param>
    public byte[] Answer(HttpRequestMessage request)
    {
        Line?.Invoke(false);
        byte[] answer;
        lock (gate)
            answer = Encoding.UTF8.GetBytes(Json.Write(Obey(request)));
        Line?.Invoke(true);
        return answer;
    }

    private OrderedMap Obey(HttpRequestMessage request)
    {
        using var reader = new StreamReader(request.Content!.ReadAsStream());
        var text = reader.ReadToEnd();
        if (!request.Headers.TryGetValues("x-authorization-storage-checksum", out var sums) || sums.First() != MobileStorageManager.Md5Sum(secret + text))
            return new OrderedMap { ["status_code"] = WrongSecret };
        var parts = request.RequestUri!.AbsolutePath.Split('/', StringSplitOptions.RemoveEmptyEntries)[^5..];
        var payload = Json.ReadMap(text)?.GetValueOrDefault("payload") as OrderedMap ?? [];
        List<string> players = parts[3] == "users" ? [.. (payload.GetValueOrDefault("ids") as List<object?> ?? []).OfType<string>()] : [parts[4]];
        if (!players.Append(parts[1]).Append(parts[2]).All(IsName))
            return new OrderedMap { ["status_code"] = WrongPlace };
        var command = parts[3] == "users" ? "GET" : request.Method.Method;
        var entries = new OrderedMap();
        foreach (var player in players)
        {
            if (parts[2] == FriendAppendBlobManager.blobName && command is "PUT" or "POST" && !IsFromWriter($"{payload.GetValueOrDefault("value")}"))
            {
                entries[player] = new OrderedMap { ["status_code"] = Failure, ["data"] = new OrderedMap() };
                continue;
            }
            var file = new StoredText(Path.Combine(folder, player, parts[2] + "." + parts[1]));
            var done = command switch
            {
                "GET" => file.Read(request.RequestUri.Query == "?delete-on-get=true"),
                "DELETE" => file.Delete(),
                _ => file.Write($"{payload.GetValueOrDefault("value")}", payload.GetValueOrDefault("cas") as string, parts[1] == "appendBlob"),
            };
            entries[player] = new OrderedMap { ["status_code"] = done is null ? Failure : Success, ["data"] = done ?? [] };
            if (command is "PUT" or "POST" && parts[2] == FriendAppendBlobManager.blobName)
                Written?.Invoke(player, $"{payload.GetValueOrDefault("value")}");
        }
        return new OrderedMap { ["status_code"] = Success, ["data"] = new OrderedMap { [parts[2]] = entries } };
    }

    /// <summary>Nobody writes in another's name: whoever a message says it is from must be who plays here.</summary>
    private static bool IsFromWriter(string text) => text.Split(';').Select(static message => message.Split(':'))
        .All(message => message is not ["likeFrom" or "unlikeFrom" or "speedSeedSent" or "welcomeme", var from]
            || from == WQGameManager.PlayerID.ToString(CultureInfo.InvariantCulture));

    /// <summary>What comes from outside becomes part of a file's name.</summary>
    private static bool IsName(string text) => text.Length is > 0 and < 100 && text.All(static c => char.IsAsciiLetterOrDigit(c) || c is '_' or '-');

    /// <summary>A file whose first line names its version and whose rest is the text.</summary>
    private sealed class StoredText(string file)
    {
        public OrderedMap? Read(bool empties)
        {
            if (Load() is not var (version, text))
                return null;
            return new OrderedMap { ["cas"] = empties ? Save("") : version, ["blob"] = text };
        }

        public OrderedMap Delete()
        {
            File.Delete(file);
            return [];
        }

        /// <param name="text">The new text, or what is added.</param>
        /// <param name="known">The version that the sender replaces; null for who expects none.</param>
        /// <param name="adds">Anybody may add, whatever the version.</param>
        public OrderedMap? Write(string text, string? known, bool adds)
        {
            var (version, before) = Load() ?? (known ?? "", "");
            return adds || version == (known ?? "") ? new OrderedMap { ["cas"] = Save(adds ? before + text : text) } : null;
        }

        /// <summary>Null for what is not there, or damaged: it may be replaced.</summary>
        private (string Version, string Text)? Load()
        {
            if (!File.Exists(file))
                return null;
            var whole = File.ReadAllText(file);
            var end = whole.IndexOf('\n', StringComparison.Ordinal);
            return end < 0 ? null : (whole[..end], whole[(end + 1)..]);
        }

        /// <summary>No version ever comes back, even in a folder that was emptied.</summary>
        private string Save(string text)
        {
            var version = Rng.StrongId();
            Directory.CreateDirectory(Path.GetDirectoryName(file)!);
            AtomicFile.Write(file, Encoding.UTF8.GetBytes($"{version}\n{text}"), true);
            return version;
        }
    }
}
