namespace Shopvane;

/// <summary>The publisher's other games. They are only shown in the edition abroad, and only while advertising is on.</summary>
public sealed class PromotionManager : Component
{
    private const int ERROR_COUNT = 3, SmallestPicture = 33, MainScreen = 1;

    private List<PromotionDataVO> data = [];
    private bool isLoading;

    /// <summary>All pictures have come or were given up.</summary>
    public static event Action? pushLoadEnd;

    public static PromotionManager? Instance { get; private set; }

    public static bool IsOn => AdManager.IsOn && GoogleSymble.isGoogle;

    public override void Attached() => Instance = this;

    public override void Awake() => WQEngineNotifications.GameDidLoad += LoadData;

    public override void OnDestroy() => WQEngineNotifications.GameDidLoad -= LoadData;

    public void LoadData()
    {
        if (data.Count > 0 || isLoading || !IsOn || GameCenter.Overseas is not { } sdk)
            return;
        if (Json.Read(sdk.GetPushDataJson(isOnlyForOne: false, MainScreen)) is List<object?> list)
            data = [.. list.OfType<OrderedMap>().Select(PromotionDataVO.Read).OfType<PromotionDataVO>()];
        isLoading = data.Count > 0;
        LoadPictures(0);
    }

    /// <summary>A random game that can be shown; null if there is none.</summary>
    /// <param name="hasDetail">Whether it must have the large picture, too.</param>
    public PromotionDataVO? GetPromontion(PromotionType type, bool hasDetail)
    {
        LoadData();
        var ready = data.FindAll(one =>
            one.isDone
            && (type == PromotionType.ICON ? one.iconTexture : one.bannerTexture) != null
            && (!hasDetail || one.imgTexture != null));
        return ready.Count == 0 || !IsOn ? null : ready[Rng.Range(0, ready.Count)];
    }

    public static void Shown(PromotionDataVO game) => GameCenter.Overseas?.SendGamePromotionLog(MainScreen, $"{game.id}");

    /// <summary>Shows more of a game to a player who wants to see it. The publisher knows its page.</summary>
    public static void OpenUrl(PromotionDataVO game)
    {
        QxLog.Info($"The promoted game {game.id} was opened");
        GameCenter.Overseas?.CallPushEvent(game.id, MainScreen);
    }

    /// <summary>Loads the pictures of one game after another.</summary>
    private void LoadPictures(int place)
    {
        if (place >= data.Count)
        {
            isLoading = false;
            pushLoadEnd?.Invoke();
            return;
        }
        var game = data[place];
        DownImg(game.icon, ERROR_COUNT, icon =>
        {
            game.iconTexture = icon;
            DownImg(game.banner, ERROR_COUNT, banner =>
            {
                game.bannerTexture = banner;
                DownImg(game.img, ERROR_COUNT, img =>
                {
                    (game.imgTexture, game.isDone) = (img, true);
                    LoadPictures(place + 1);
                });
            });
        });
    }

    private void DownImg(string address, int attempts, Action<Texture?> done)
    {
        if (address.Length == 0 || attempts == 0)
        {
            done(null);
            return;
        }
        AdPictures.Load(address, picture =>
        {
            if (this == null)
                return;
            if (picture is { Width: >= SmallestPicture })
                done(picture);
            else
                DownImg(address, attempts - 1, done);
        });
    }
}
