using System.Security.Cryptography;
using System.Text;
using QX.Vdk;

namespace Shopvane;

/// <summary>
/// The client of the storage service, which keeps named texts for each player. A "blob" is replaced as a whole, and only by a client that knows its
/// latest version. Everybody may add to an "appendBlob", and its owner reads and empties it. Each request ends with one callback.
/// </summary>
public sealed partial class MobileStorageManager : Component
{
    private const string Success = "1.0", Refused = "3.0";
    private const int MIN_SECRET_LENGTH = 10;
    private const float SecondsBetweenLooks = 3f;

    /// <summary>The version of each blob that this game knows, by player and name.</summary>
    private readonly Dictionary<(string Qid, string Blob), string> versions = [];

    private string appId = "", token = "", address = "", secret = "";
    private bool connectionWatcherRunning;

    public static MobileStorageManager? Instance { get; private set; }

    public bool IsInitialized { get; private set; }

    public static string Md5Sum(string str) => Convert.ToHexStringLower(MD5.HashData(Encoding.UTF8.GetBytes(str)));

    public override void Attached() => Instance = this;

    public override void Awake() => WQStartupManager.AddInitializer(StartupInitializer, typeof(WQVDKInitializer), typeof(WQQXAuthInitializer));

    /// <summary>Can be called again at any time, with a new token.</summary>
    /// <param name="commSecret">A secret shared with the service. One that is too short is ignored.</param>
    public void Initialize(string appId, string daduToken, string storageUrl, string commSecret)
    {
        (this.appId, token, address) = (appId, daduToken, storageUrl);
        if (commSecret.Length >= MIN_SECRET_LENGTH)
            secret = commSecret;
        IsInitialized = true;
    }

    /// <summary>The known version of a blob; empty when there is none.</summary>
    public string GetCAS(string qid, string blobName) => versions.GetValueOrDefault((qid, blobName), "");

    public void RecordCAS(string qid, string blobName, string casVal) => versions[(qid, blobName)] = casVal;

    /// <summary>Initializes the client as soon as the player is signed in.</summary>
    public IEnumerator ConnectionWatcher()
    {
        if (connectionWatcherRunning)
            yield break;
        connectionWatcherRunning = true;
        while (!TryInitialize())
            yield return Wait.RealSeconds(SecondsBetweenLooks);
        connectionWatcherRunning = false;
    }

    private IEnumerator StartupInitializer()
    {
        // The start doesn't wait for players who sign in later.
        StartRoutine(ConnectionWatcher());
        yield break;
    }

    private bool TryInitialize()
    {
        var addresses = ServiceAddresses.Current;
        if (DaduClientV2.Singleton.CurrentSessionObject is not { } session || addresses.Storage.Length == 0)
            return false;
        Initialize(DeviceInfo.Current.AppId, session.SessionToken, addresses.Storage, addresses.StorageSecret);
        return true;
    }
}
