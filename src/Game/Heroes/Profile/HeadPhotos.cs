using System.Globalization;
using System.Net.Http;

namespace Shopvane;

/// <summary>Photos in the place of drawn heads: the player's own, and those of friends, which are fetched once.</summary>
public static class HeadPhotos
{
    /// <summary>The files of the player's photo, and of one that was just taken.</summary>
    public const string UploadName = "icon.jpg", FILE_NAME = "image.jpg";

    private const int LargestPhoto = 4 << 20;

    private static readonly PerRun<IPhotoSource?> source = new(static () => null);
    private static readonly PerGame<Dictionary<string, Texture?>> read = new(static () => []);

    /// <summary>Where the player's photos come from. If this is null, there are no photos.</summary>
    public static IPhotoSource? Source
    {
        get => source.Value;
        set => source.Value = value;
    }

    public static string Folder => PrivateFolders.Photos;

    /// <summary>Reads a photo from the folder; null when there is none, or none that can be shown.</summary>
    public static Texture? Load(string name)
    {
        if (read.Value.TryGetValue(name, out var known))
            return known;
        var file = Path.Combine(Folder, name);
        return read.Value[name] = Source is { } album && File.Exists(file) ? album.Read(File.ReadAllBytes(file)) : null;
    }

    /// <summary>Lets the player choose a new photo, which waits until it is accepted.</summary>
    public static void Take(Action done)
    {
        Directory.CreateDirectory(Folder);
        Source?.Take(Path.Combine(Folder, FILE_NAME), isTaken =>
        {
            read.Value.Remove(FILE_NAME);
            if (isTaken)
                done();
            else
                ToasterHelper.ShowInfoToaster(VLoc.T("Dialogs", "Photo_Unreadable") ?? "", 3f);
        });
    }

    /// <summary>Makes the photo that was just taken the player's own.</summary>
    public static void Accept()
    {
        File.Copy(Path.Combine(Folder, FILE_NAME), Path.Combine(Folder, UploadName), overwrite: true);
        read.Value.Remove(UploadName);
    }

    /// <summary>Shows a friend's photo as soon as it has been downloaded.</summary>
    /// <param name="friend">The number of the friend, and that of the photo.</param>
    public static void ShowFriend((string Id, string Photo) friend, Action<Texture> show)
    {
        if (Source is not { } album || !IsNumber(friend.Id) || !IsNumber(friend.Photo) || SocialNet.ip.Length == 0)
            return;
        var name = $"{friend.Id}_{friend.Photo}.jpg";
        if (Load(name) is { } known)
        {
            show(known);
            return;
        }
        new HTTP.Request("GET", $"{SocialNet.ip}/vandrel/uploads/{friend.Id}.jpg").Send(answered =>
        {
            if (answered.response is not { status: 200, Bytes: { Length: > 0 and < LargestPhoto } photo } || album.Read(photo) is not { } texture)
                return;
            Directory.CreateDirectory(Folder);
            foreach (var old in Directory.GetFiles(Folder, friend.Id + "_*.jpg"))
                File.Delete(old);
            File.WriteAllBytes(Path.Combine(Folder, name), photo);
            read.Value[name] = texture;
            show(texture);
        });
    }

    /// <summary>Sends the player's photo to the server of heads.</summary>
    /// <param name="done">Runs when the photo has arrived.</param>
    public static void Upload(string player, Action done)
    {
        var file = Path.Combine(Folder, UploadName);
        if (!IsNumber(player) || !File.Exists(file) || SocialNet.ip.Length == 0)
            return;
        using var form = new MultipartFormDataContent { { new ByteArrayContent(File.ReadAllBytes(file)), "file", player + ".jpg" } };
        SocialNet.Post(SocialNet.ip + "/vandrel/sendfile.php", form, answer =>
        {
            if (answer is not null && Json.ReadMap(answer) is { } map && SavedValue.Read(map, "status", "") == "1")
                done();
        });
    }

    private static bool IsNumber(string text) => ulong.TryParse(text, NumberStyles.None, CultureInfo.InvariantCulture, out _);
}
