using System.Globalization;
using System.Text;
using Shopvane.Engine;

namespace Shopvane;

/// <summary>Notices that the web server publishes: a list, and a picture for each. They are kept until there are new ones.</summary>
public static class DownloadNoticePic
{
    private const string VersionPreference = "noticeListVersion";

    private const double SecondsBetweenChecks = 10.0;
    private const int LargestPicture = 4 << 20;

    private static readonly PerRun<double> NextCheck = new(static () => 0.0);
    private static readonly PerRun<Dictionary<string, Texture?>> Pictures = new(static () => []);

    /// <summary>Raised when the picture of a notice has come.</summary>
    public static event Action? Changed;

    private static string Folder => Path.Combine(Paths.Data, "Notice");
    private static string ListFile => Path.Combine(Folder, "Notice.xml");

    /// <summary>Asks the web server whether there are new notices, and fetches what is missing.</summary>
    public static void noticeVersionCheck()
    {
        if (GoogleSymble.isGoogle || Clock.RealTime < NextCheck.Value)
            return;
        NextCheck.Value = Clock.RealTime + SecondsBetweenChecks;
        SocialNet.send(static reply =>
        {
            if (SocialNet.checkRequestForErrors(reply, isTip: false)
                || !int.TryParse(reply!.response!.Text.Split(',')[0], NumberStyles.None, CultureInfo.InvariantCulture, out var version)
                || version == 0)
                return;
            if (Prefs.GetInt(VersionPreference) < version || !AtomicFile.Exists(ListFile))
                SocialNet.send(list => TakeList(list, version), "logic=Notice&type=2&channel={0}", GameCenter.ChannelId);
            else
                FetchPictures(all: false);
        }, "logic=Notice&type=0");
    }

    /// <summary>The notices whose picture is here: without it the sheet would be empty.</summary>
    public static IEnumerable<NoticeCurrency> Read() => !AtomicFile.Exists(ListFile) ? []
        : Parse(File.ReadAllText(ListFile)).Where(static notice => PictureOf(notice.picname) is not null);

    public static Texture? PictureOf(string name)
    {
        if (!Pictures.Value.TryGetValue(name, out var picture))
            Pictures.Value[name] = picture = File.Exists(FileOf(name)) ? WQSocialPictureCache.ReadWhole(File.ReadAllBytes(FileOf(name))) : null;
        return picture;
    }

    /// <summary>Takes a new list. If it can't be read, the old one stays, and the next check asks again.</summary>
    private static void TakeList(HTTP.Request? reply, int version)
    {
        if (SocialNet.checkRequestForErrors(reply, isTip: false) || Parse(reply!.response!.Text).Count == 0)
            return;
        Directory.CreateDirectory(Folder);
        AtomicFile.Write(ListFile, Encoding.UTF8.GetBytes(reply.response.Text));
        Prefs.SetInt(VersionPreference, version);
        FetchPictures(all: true);
    }

    private static List<NoticeCurrency> Parse(string list)
    {
        try
        {
            var notices = new XmlTable(list, "Notice.xml").Rows<NoticeCurrency>("Notices>0>Notice");
            return [.. notices.Where(static notice => IsFileName(notice.picname))];
        }
        catch (InvalidDataException e)
        {
            Log.Warning($"The notices can't be read: {e.Message}");
            return [];
        }
    }

    /// <summary>Whether a name in the list can be the name of a picture's file: it must not lead out of the folder.</summary>
    private static bool IsFileName(string name) => name.Length > 0 && name.All(static c => char.IsAsciiLetterOrDigit(c) || c is '_' or '-');

    /// <param name="all">Whether to fetch even those that are here: they may have changed.</param>
    private static void FetchPictures(bool all)
    {
        foreach (var name in Parse(File.ReadAllText(ListFile)).Select(static notice => notice.picname).Where(name => all || !File.Exists(FileOf(name))))
            new HTTP.Request("GET", $"{SocialNet.ip}/vandrel/uploads/{name}.png").Send(reply =>
            {
                if (SocialNet.checkRequestForErrors(reply, isTip: false)
                    || reply.response!.Bytes.Length > LargestPicture
                    || WQSocialPictureCache.ReadWhole(reply.response.Bytes) is not { } picture)
                    return;
                AtomicFile.Write(FileOf(name), reply.response.Bytes);
                Pictures.Value[name] = picture;
                NoticeCurrency.Reload();
                Changed?.Invoke();
            });
    }

    private static string FileOf(string name) => Path.Combine(Folder, name + ".png");
}
