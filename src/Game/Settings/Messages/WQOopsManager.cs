using System.Globalization;
using QX.Vdk;

namespace Shopvane;

/// <summary>
/// Apologises once after an outage, with a gift. The messages are published in one list for everybody; a message for this player alone lies at the storage
/// service and comes first. Also tells when something on the farm could not be restored, and of new terms.
/// </summary>
public sealed class WQOopsManager : Component
{
    private const string BlobName = "oops";

    // The published list, and the message for this player alone: null until they have come, empty when there is nothing.
    private static string? oopsText, oopsBlobText;

    private readonly Action showMissingEntity = static () => WQUIManager.Instance?.OpenCustomDialog<MissingEntity>();

    private static string PlayerId => WQGameManager.PlayerID.ToString(CultureInfo.InvariantCulture);

    public override void Awake()
    {
        WQEngineNotifications.GameDidLoad += TOSDialog.VerifyUserHasAcknowledgedLatest;
        WQEngineNotifications.MissingEntityDuringLoad += TellOfMissing;
    }

    public override void OnDestroy()
    {
        WQEngineNotifications.GameDidLoad -= TOSDialog.VerifyUserHasAcknowledgedLatest;
        WQEngineNotifications.MissingEntityDuringLoad -= TellOfMissing;
    }

    public override void Start()
    {
        StartRoutine(DownloadLatestOops());
        StartRoutine(DownloadOopsBlob());
        StartRoutine(ShowOnce());
    }

    public static bool HasOopsConfigurationArrived() => (oopsText ?? oopsBlobText) is not null;

    /// <summary>The newest message for this player that is newer than the last one he has seen. His own come before the published list.</summary>
    public static WQOopsConfiguration? GetOopsConfiguration(string playerId, string country, int lastHandledVersion)
    {
        var platform = DeviceInfo.Current.Manufacturer == "Amazon" ? "amazon" : "android";
        return Newest(oopsBlobText, isOwn: true) ?? Newest(oopsText, isOwn: false);

        WQOopsConfiguration? Newest(string? messages, bool isOwn) => (Json.Read(messages) as List<object?> ?? []).OfType<OrderedMap>()
            .Where(entry => SavedValue.Read(entry, platform, false) && IsFor(entry, "whitelist", playerId) && IsFor(entry, "countryList", country))
            .Select(entry => new WQOopsConfiguration(entry) { IsOwn = isOwn })
            .Where(message => message.Version > lastHandledVersion)
            .MaxBy(static message => message.Version);
    }

    /// <summary>Deletes the message for this player alone, once it has been read.</summary>
    public static void DeleteOopsBlob()
    {
        oopsBlobText = "";
        MobileStorageManager.Instance?.DeleteBlob(BlobName, PlayerId, null, null);
    }

    /// <summary>Shows one notice, however much is missing.</summary>
    private void TellOfMissing() => DialogManager.Instance?.Add(showMissingEntity);

    private static bool IsFor(OrderedMap entry, string list, string whom) =>
        entry.GetValueOrDefault(list) is not List<object?> { Count: > 0 } names || names.Exists(name => $"{name}" == whom && whom.Length > 0);

    private static IEnumerator DownloadLatestOops()
    {
        if (ServiceAddresses.Current.Published.Length == 0)
        {
            oopsText = "";
            yield break;
        }
        var request = new HTTP.Request("GET", $"{ServiceAddresses.Current.Published}{QXConstants.AppVersionRequiredByOops}/oops");
        request.Send();
        while (!request.isDone)
            yield return null;
        oopsText = request.response is { status: 200 } response ? Unpack(response.Text) : "";
    }

    /// <summary>Decodes the published list: a compressed text with the short header of saved games.</summary>
    private static string Unpack(string text)
    {
        try
        {
            var packed = Convert.FromBase64String(text);
            return packed.Length == 0 ? "" : new WQBlobIO_InMemory { CompressedContents = [.. BlobScramble.Unfold(packed[0]), .. packed[1..]] }.Contents!;
        }
        catch (Exception e) when (e is FormatException or InvalidDataException)
        {
            Log.Warning($"The list of apologies cannot be read: {e.Message}");
            return "";
        }
    }

    private static IEnumerator DownloadOopsBlob()
    {
        while (MobileStorageManager.Instance is not { IsInitialized: true })
            yield return null;
        if (WQGameManager.PlayerID == 0 || !SavedValue.Read(WQVRuntime.Current, "OopsCheckForBlob", false))
            yield break;
        MobileStorageManager.Instance.GetBlob(
            BlobName, PlayerId,
            static (_, data) =>
            {
                foreach (var player in (data[BlobName] as OrderedMap)!.Values.OfType<OrderedMap>())
                    if (player.GetValueOrDefault("status_code") is string and not "0.0"
                        && player.GetValueOrDefault("data") is OrderedMap about
                        && about.GetValueOrDefault("blob") is string text)
                        oopsBlobText ??= text;
            },
            null);
    }

    /// <summary>Shows the newest message once the game has started and no lesson is running. If there is none, the player's own may still come.</summary>
    private static IEnumerator ShowOnce()
    {
        WQOopsConfiguration? message = null;
        for ((string?, string?) read = default; message is null; read = (oopsText, oopsBlobText))
        {
            yield return Wait.Until(() =>
                (oopsText, oopsBlobText) != read && WQStartupManager.Finished && LoadingScreen.IsGone && !WQGameManager.VisitMode && !Lessons.IsFTUEActive());
            var handled = InventoryHelper.GetFlag(OopsDialog.AcceptedVersion) - InventoryHelper.GetFlag(OopsDialog.AcceptedVersionSub);
            message = GetOopsConfiguration(PlayerId, DeviceInfo.Current.Locale[^2..], handled);
        }
        DialogManager.Instance?.Add(() => WQUIManager.Instance?.OpenCustomDialog<OopsDialog>()?.Setup(message));
    }
}
