using PlayerSuitClothHelper;

namespace Shopvane;

/// <summary>The faces by which players are shown. For a newcomer the dressing room opens as soon as the world is loaded.</summary>
public class IconManager : Component
{
    /// <summary>The faces of the player's own figure, as a boy and as a girl.</summary>
    public const int OwnBoy = 13, OwnGirl = 14;

    /// <summary>The values of <see cref="OwnHeadType"/>: one of the game's heads, or a photo.</summary>
    public const int ICON_TYPE_SYSTEM = 0, ICON_TYPE_UPLOAD = 1;

    /// <summary>The preference that keeps the player's face.</summary>
    public const string OwnHead = "QxIconId";

    private const string HeadType = "QxIconType", UploadCount = "QxUpLoadId", Photo = "photo";
    private const string Bust = "prefabs/characters/own-bust", NeighbourModel = "prefabs/characters/heads/neighbour";

    /// <summary>Once this quest has begun, the player isn't a newcomer any more.</summary>
    private const string FirstCustomer = "QST_FTUE_SuperMarket_03";

    private static readonly PerRun<List<Icon>> Icons = new(static () => []);

    private static readonly PerRun<Dictionary<int, Icon>> Neighbours = new(static () => []);

    /// <summary>The table of heads.</summary>
    public TextAsset? Asset_Icon;

    /// <summary>All heads, in the order of the table.</summary>
    public static IReadOnlyList<Icon> allIconList => Icons.Value;

    /// <summary>Called when the player has another face.</summary>
    public static Action? UpdatePlayerHead { get; set; }

    /// <summary>The player's own face; the first one until another is chosen.</summary>
    public static int OwnHeadId => Prefs.GetInt(OwnHead, 1);

    public static int OwnHeadType => Prefs.GetInt(HeadType);

    /// <summary>How many photos the player has sent. Friends recognise the newest by this number.</summary>
    public static int Uploads => Prefs.GetInt(UploadCount);

    /// <summary>Whether the player has no figure yet, and hasn't been shown anything.</summary>
    public static bool IsNewcomer => QXCharactor.IsFirstTime && MarketGuideManager.QuestState(FirstCustomer) == ProtoQuestState.Idle;

    public override void Awake()
    {
        Icons.Value.Clear();
        if (Asset_Icon != null)
            Icons.Value.AddRange(new XmlTable(Asset_Icon).Records<Icon>("RegisterIcons>0>RegisterIcon"));
    }

    public override void Start() => WQEntityChunkManager.LoadAddedEntitiesComplete += OnEntitiesLoaded;

    public override void OnDestroy() => WQEntityChunkManager.LoadAddedEntitiesComplete -= OnEntitiesLoaded;

    public static Icon? getIconById(int id) => Neighbours.Value.GetValueOrDefault(id) ?? Icons.Value.Find(icon => icon.id == id);

    /// <summary>Gives somebody a face that nobody else can choose. Its picture is "face-" with the number.</summary>
    public static void AddNeighbour(int face, int sex, string suit) => Neighbours.Value[face] = new Icon
    {
        id = face, sex = sex, suit = suit, iconname = $"face-{face}",
        model = NeighbourModel, modelVisual = NeighbourModel, modelUI = NeighbourModel,
    };

    /// <summary>Adds the character that belongs to a face as a child of an object; null if there is none.</summary>
    public static SceneObject? AddFigure(int face, SceneObject parent)
    {
        if (getIconById(face) is not { } icon || WQAssetManager.Load<SceneObject>(icon.modelVisual) is not { } model)
            return null;
        var figure = UIHelper.AddChild(parent, model);
        if (icon.suit is { } suit)
            figure.Get<PlayerSuitCloth>()?.suit = suit;
        return figure;
    }

    /// <summary>How the character that belongs to a face is dressed; null if there is none.</summary>
    public static FigureLook? LookOf(int face)
    {
        if (getIconById(face) is not { } icon || WQAssetManager.Load<SceneObject>(icon.modelVisual) is not { } model)
            return null;
        return model.Get<PlayerSuitCloth>() is { } wardrobe ? wardrobe.LookIn(icon.suit ?? wardrobe.suit, PlayerSuitClothConfManager.GetConfById)
            : model.Get<Figure>() is { } figure ? Assets.Load<FigureRig>("rig")?.Outfits[figure.outfit].Copy() : null;
    }

    /// <summary>Puts the character that belongs to a face into a dialog, looking at the player. It replaces the one before.</summary>
    public static SceneObject? PlaceFigure(SceneObject place, int face)
    {
        QXItemModeMove.Place(place, null);
        var figure = AddFigure(face, place);
        figure.Alive()?.LocalRotation = QXItemModeMove.ToPlayer;
        return figure;
    }

    public static void ChooseHead(int id, int type = ICON_TYPE_SYSTEM)
    {
        Prefs.SetInt(OwnHead, id);
        Prefs.SetInt(HeadType, type);
        Prefs.Save();
        UpdatePlayerHead?.Invoke();
    }

    /// <summary>Sends the player's photo to the server, if it is used in place of a face.</summary>
    public static void UpLoadIconToServer()
    {
        if (OwnHeadType == ICON_TYPE_UPLOAD)
            HeadPhotos.Upload(Prefs.GetString(GameRegister.PLAYERKEY_ADDRESSKEY), static () => Prefs.SetInt(UploadCount, Uploads + 1));
    }

    /// <summary>Whether a face is the player's own figure, as it is dressed now.</summary>
    public static bool IsOwnFigure(int id) => id is OwnBoy or OwnGirl;

    /// <summary>What the character behind a face wears; null for the player's own figure.</summary>
    public static string? SuitOfHead(int id) => IsOwnFigure(id) || getIconById(id) is not { } icon ? null
        : (icon.suit ?? Assets.Load<SceneObject>(icon.modelVisual)?.Get<PlayerSuitCloth>()?.suit) is { Length: > 0 } suit ? suit : null;

    public static void ShowOwnHead(Sprite? sprite)
    {
        ShowOwnHead(OwnHeadId, sprite);
        if (sprite != null)
            ShowPhoto(sprite, OwnHeadType == ICON_TYPE_UPLOAD ? HeadPhotos.Load(HeadPhotos.UploadName) : null);
    }

    /// <summary>Shows a face that the player has or could have.</summary>
    public static void ShowOwnHead(int id, Sprite? sprite)
    {
        if (sprite == null)
            return;
        var isFigure = IsOwnFigure(id);
        if (isFigure)
            sprite.SetSprite("face-own", keepOldScale: true);
        else
            Show(id, sprite);
        var bust = sprite.Owner.Find("own-bust(Clone)");
        if (isFigure && bust is null)
            Instantiate(Assets.Load<SceneObject>(Bust)!, sprite.Owner);
        bust.Show(isFigure);
    }

    public static void PopulateFriendHead(FriendInfo friend, Sprite? sprite)
    {
        Show(friend.face, sprite);
        if (sprite == null)
            return;
        ShowPhoto(sprite, null);
        if (friend.photo.Length > 0)
            HeadPhotos.ShowFriend((friend.id, friend.photo), photo => ShowPhoto(sprite.Alive(), photo));
    }

    /// <summary>Opens the dialog in which the player chooses a face.</summary>
    /// <param name="openPos">From where it is opened, for the statistics.</param>
    public static void OpenRegisterDialog(int openPos)
    {
        if (GameRegister.Instance == null)
            WQUIManager.Instance?.OpenCustomDialog<GameRegister>()?.OpenPos = openPos;
    }

    /// <summary>Reads bytes written by <see cref="ByteArrayToHexString"/>, with or without blanks; null for none.</summary>
    public static byte[]? HexStringToByteArray(string? s) =>
        s?.Replace(" ", "") is { Length: > 0 } digits and not ("null" or "Null" or "pelkarn") ? Convert.FromHexString(digits) : null;

    /// <summary>Writes each byte as two hexadecimal digits and a blank.</summary>
    public static string ByteArrayToHexString(byte[] data) => string.Concat(data.Select(static value => $"{value:x2} "));

    /// <summary>The locked heads that anybody can buy. Those that come with a VIP level aren't among them.</summary>
    public static List<Icon> getLockRoleList() => Icons.Value.FindAll(static icon => icon.IsLock && IAPManager_New.LevelWith(icon) is null);

    /// <summary>Covers a drawn head with a photo; null uncovers it.</summary>
    public static void ShowPhoto(Sprite? sprite, Texture? photo)
    {
        if (sprite == null)
            return;
        var cover = sprite.Owner.Find(Photo);
        if (cover is null && photo is not null)
        {
            cover = new SceneObject(Photo, sprite.Owner) { Layer = sprite.Owner.Layer, LocalPosition = new Vector3(0f, 0f, -0.001f) };
            cover.Add<Picture>();
        }
        cover?.Get<Picture>()!.texture = photo;
    }

    public static void Show(int id, Sprite? sprite) => sprite.SetSprite(getIconById(id)?.iconname, keepOldScale: true);

    private static void OnEntitiesLoaded()
    {
        // In earlier versions, looks came without their companions. Players who bought one then get the companion now.
        if (!WQGameManager.VisitMode)
            foreach (var icon in Icons.Value)
                if (icon is { pet: { IsLock: true } friend, IsLock: false })
                    friend.IsLock = false;
        if (!WQGameManager.VisitMode && IsNewcomer && QXCharactor.Instance == null)
            WQUIManager.Instance?.OpenCustomDialog<QXCharactor>();
        // The server may have been silent when the player was dressed for the first time.
        else if (!WQGameManager.VisitMode && !GameRegister.IsRegistered && Prefs.HasKey(GameRegister.PLAYERKEY_SEX))
            GameRegister.PlayerRegister();
    }
}
