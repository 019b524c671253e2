using System.Globalization;
using QX.Vdk;

namespace Shopvane;

/// <summary>A short summary of each player, such as name and level. Players write their own, and everybody may read it.</summary>
public partial class SocialManager : IUserBlobSummaryCallbacks
{
    private const string SummaryBlob = "summary", SummaryData = "SummaryData", Failed = "0.0";
    private const int MostAtOnce = 500;
    private const float SecondsBetweenSummaries = 15f;

    private static string Own => WQGameManager.PlayerID.ToString(CultureInfo.InvariantCulture);

    public OrderedMap GetBlobSummaryDataToSave()
    {
        var summary = new OrderedMap { ["Level"] = $"{WQLevelManager.CurLevel}" };
        if (AllianceManager.CurrentAlliance is { } alliance)
            summary["Guild"] = alliance.Id;
        summary["Name"] = GameRegister.getPlayerName();
        if (QXMiSocial.channels.Keys.Select(QXMiSocial.PictureURL).FirstOrDefault(static address => address is { Length: > 0 }) is { } picture)
            summary["Picture"] = picture;
        if (DaduClientV2.Singleton.CurrentSessionObject is { Qid: not 0 } session)
            summary["SNQID"] = $"{session.Qid}";
        summary["LanguageLocale"] = PlayerLanguage.Locale;
        summary["NumLikes"] = NumFriendsWhoLikeMe;
        return summary;
    }

    /// <param name="ids">The ids of the players.</param>
    /// <param name="callback">Gets the summaries that were found, by id. Called once, also when nobody can be asked.</param>
    public static void GetGameDataForFriends(IReadOnlyCollection<string> ids, Action<IReadOnlyDictionary<string, OrderedMap>> callback)
    {
        var (found, left) = (new Dictionary<string, OrderedMap>(), new Queue<string[]>(ids.Chunk(MostAtOnce)));
        Next();

        void Next()
        {
            if (MobileStorageManager.Instance is not { IsInitialized: true } storage || !left.TryDequeue(out var batch))
            {
                callback(found);
                return;
            }
            storage.GetMultipleIdBlobs(SummaryBlob, [.. batch], (_, reply) =>
            {
                foreach (var (id, entry) in Entries(reply))
                    if (SummaryIn(entry) is { } summary)
                        found[id] = summary;
                Next();
            }, (_, _) => Next());
        }
    }

    private static IEnumerable<(string Id, OrderedMap Entry)> Entries(OrderedMap reply) =>
        Known(reply.GetValueOrDefault(SummaryBlob) as OrderedMap ?? []);

    private static OrderedMap? SummaryIn(OrderedMap entry)
    {
        if (entry.GetValueOrDefault("status_code") is Failed)
            return null;
        var blob = (entry.GetValueOrDefault("data") as OrderedMap)?.GetValueOrDefault("blob") as string;
        return Json.ReadMap(blob)?.GetValueOrDefault(SummaryData) as OrderedMap;
    }

    /// <summary>Stores the player's own summary whenever it has changed.</summary>
    private IEnumerator SaveSummaryBlob()
    {
        string? stored = null;
        while (true)
        {
            yield return Wait.RealSeconds(SecondsBetweenSummaries);
            if (!FastConnectivityCheck()
                || WQGameManager.VisitMode
                || !WQEntityChunkManager.AllEntitiesLoaded
                || MobileStorageManager.Instance is not { IsInitialized: true } storage)
                continue;
            var text = Json.Write(new OrderedMap { [SummaryData] = GetBlobSummaryDataToSave() });
            if (text != stored)
                storage.SaveBlob(SummaryBlob, text, Own, (_, reply) =>
                {
                    if (Entries(reply).Any(static one => one.Entry.GetValueOrDefault("status_code") is not Failed))
                        stored = text;
                    else
                        LookFirst();
                }, (_, _) => LookFirst());

            // The service only replaces a summary whose present version the game has read.
            void LookFirst() => storage.GetBlob(SummaryBlob, Own, null, null);
        }
    }
}
