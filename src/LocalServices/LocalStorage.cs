using System.Globalization;
using System.Text;
using Shopvane.Engine;

namespace Shopvane.LocalServices;

/// <summary>
/// Stands in for the storage service and keeps its texts in a folder, each in a file with its version. Games that
/// name the same folder are computers of one player.
/// </summary>
public sealed class LocalStorage(string folder, string secret)
{
    private const string Success = "1.0", Failure = "0.0", WrongSecret = "2.5", WrongPlace = "3.0";
    private const string AccountFile = "account";

    private readonly Lock gate = new();

    /// <summary>The version of each text that this computer has replaced last, and the new one.</summary>
    private readonly Dictionary<string, (string Before, string After)> replaced = [];

    /// <summary>Somebody's messages have grown: whose, and by what text.</summary>
    public event Action<string, string>? Written;

    /// <summary>The answer for somebody who isn't signed in.</summary>
    public static byte[] Stranger => """{"status_code":"2.0"}"""u8.ToArray();

    /// <summary>Called before a request is carried out (false) and before its answer leaves (true), so that the connection can be cut there.</summary>
    public Action<bool>? Line { get; set; }

    /// <summary>
    /// Adds a neighbour's message to those of a player. The folder may be on a network that doesn't answer for minutes, so this happens in the background,
    /// and not in the <see cref="DiskQueue"/>, where the player's saves would wait for it.
    /// </summary>
    public void Append(string player, string text) => Background.Leave(Task.Run(() =>
    {
        lock (gate)
            new StoredText(Path.Combine(folder, player, FriendAppendBlobManager.blobName + ".appendBlob")).Write(text, null, adds: true);
    }));

    /// <summary>Stores a copy of a player's game, as another computer does.</summary>
    public void Keep(string player, string name, string text)
    {
        Directory.CreateDirectory(Path.Combine(folder, player));
        lock (gate)
            new StoredText(Path.Combine(folder, player, name + ".blob")).Write(text, null, adds: false);
    }

    /// <summary>The player whose copies are in the folder. A new folder belongs to the first player who comes.</summary>
    /// <param name="player">The player at this computer.</param>
    /// <param name="isOwner">Whether the folder belongs to this player from now on, whoever had it before.</param>
    public string Welcome(string player, bool isOwner)
    {
        try
        {
            var file = Path.Combine(folder, AccountFile);
            if (AtomicFile.ReadText(file) is { } known && int.TryParse(known, out _) && (known == player || !isOwner))
                return known;
            Directory.CreateDirectory(folder);
            AtomicFile.Write(file, Encoding.UTF8.GetBytes(player));
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            // The folder may be on a stick that isn't plugged in: the game goes on without a copy.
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
            var path = Path.Combine(folder, player, parts[2] + "." + parts[1]);
            var file = new StoredText(path);
            var done = command switch
            {
                "GET" => file.Read(request.RequestUri.Query == "?delete-on-get=true"),
                "DELETE" => file.Delete(),
                _ => file.Write($"{payload.GetValueOrDefault("value")}", Latest(path, payload.GetValueOrDefault("cas") as string), parts[1] == "appendBlob"),
            };
            if (command is "PUT" && done is not null)
                replaced[path] = ($"{payload.GetValueOrDefault("cas")}", $"{done["cas"]}");
            entries[player] = new OrderedMap { ["status_code"] = done is null ? Failure : Success, ["data"] = done ?? [] };
            if (command is "PUT" or "POST" && parts[2] == FriendAppendBlobManager.blobName)
                Written?.Invoke(player, $"{payload.GetValueOrDefault("value")}");
        }
        return new OrderedMap { ["status_code"] = Success, ["data"] = new OrderedMap { [parts[2]] = entries } };
    }

    /// <summary>
    /// The version that a sender means to replace. A game that ends sends its last save before it has read the answer to the one before, and still names
    /// the version before both.
    /// </summary>
    private string? Latest(string path, string? known) =>
        known is { Length: > 0 } && replaced.GetValueOrDefault(path) is var (before, after) && before == known ? after : known;

    /// <summary>Whether all messages name the player of this computer as their sender, so that nobody writes in another's name.</summary>
    private static bool IsFromWriter(string text) => text.Split(';').Select(static message => message.Split(':'))
        .All(message => message is not ["likeFrom" or "unlikeFrom" or "speedSeedSent" or "welcomeme", var from]
            || from == WQGameManager.PlayerID.ToString(CultureInfo.InvariantCulture));

    /// <summary>Whether a text from outside can safely become part of a file's name.</summary>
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

        /// <param name="text">The new text, or the text to add.</param>
        /// <param name="known">The version that the sender means to replace; null if there should be none.</param>
        /// <param name="adds">Whether to add to the text. Anybody may do so, whatever the version.</param>
        public OrderedMap? Write(string text, string? known, bool adds)
        {
            var (version, before) = Load() ?? (known ?? "", "");
            return adds || version == (known ?? "") ? new OrderedMap { ["cas"] = Save(adds ? before + text : text) } : null;
        }

        /// <summary>Null if the file is missing or damaged: it may be replaced.</summary>
        private (string Version, string Text)? Load()
        {
            if (AtomicFile.ReadText(file) is not { } whole)
                return null;
            var end = whole.IndexOf('\n', StringComparison.Ordinal);
            return end < 0 ? null : (whole[..end], whole[(end + 1)..]);
        }

        /// <summary>Writes the text with a random version, so that none ever repeats, even in a folder that was emptied.</summary>
        private string Save(string text)
        {
            var version = Rng.StrongId();
            Directory.CreateDirectory(Path.GetDirectoryName(file)!);
            AtomicFile.Write(file, Encoding.UTF8.GetBytes($"{version}\n{text}"), onlyForThisUser: true);
            return version;
        }
    }
}
