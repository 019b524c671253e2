namespace Shopvane;

/// <summary>The faces by which players are shown. A newcomer is asked for one as soon as the world stands.</summary>
public class IconManager : Component
{
    /// <summary>The faces of the player's own figure, as a boy and as a girl.</summary>
    public const int OwnBoy = 13, OwnGirl = 14;

    private const string OwnHead = "QxIconId", Bust = "prefabs/characters/own-bust";

    /// <summary>From here on somebody is no newcomer.</summary>
    private const string FirstCustomer = "QST_FTUE_SuperMarket_03";

    /// <summary>The player has another face.</summary>
    public static Action? UpdatePlayerHead { get; set; }

    /// <summary>The player's own face; the first one until another is chosen.</summary>
    public static int OwnHeadId
    {
        get => Prefs.GetInt(OwnHead, 1);
        set
        {
            Prefs.SetInt(OwnHead, value);
            Prefs.Save();
            UpdatePlayerHead?.Invoke();
        }
    }

    /// <summary>Somebody who has no figure yet, and to whom nothing has been shown.</summary>
    public static bool IsNewcomer => WQBootstrap.IsFirstTime && MarketGuideManager.QuestState(FirstCustomer) == ProtoQuestState.Idle;

    public override void Start() => WQEntityChunkManager.LoadAddedEntitiesComplete += OnEntitiesLoaded;

    public override void OnDestroy() => WQEntityChunkManager.LoadAddedEntitiesComplete -= OnEntitiesLoaded;

    public static UserIcon? getIconById(int id) => MarketConfManager.instance?.GetUserIcon(id);

    /// <summary>Whether a face is the player's own figure, as it is dressed now.</summary>
    public static bool IsOwnFigure(int id) => id is OwnBoy or OwnGirl;

    public static void ShowOwnHead(Sprite? sprite) => ShowOwnHead(OwnHeadId, sprite);

    /// <summary>A face that the player has or may have.</summary>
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

    public static void PopulateFriendHead(FriendInfo friend, Sprite? sprite) => Show(friend.face, sprite);

    /// <summary>Where the player chooses a name and a face.</summary>
    public static void OpenRegisterDialog() => WQUIManager.Instance?.OpenCustomDialog<GiveNameDialog>()?.Setup();

    private static void OnEntitiesLoaded()
    {
        if (!WQGameManager.VisitMode && IsNewcomer && QXCharactor.Instance == null)
            WQUIManager.Instance?.OpenCustomDialog<QXCharactor>();
    }

    public static void Show(int id, Sprite? sprite) => sprite.SetSprite(getIconById(id)?.imageUnlock, keepOldScale: true);
}
