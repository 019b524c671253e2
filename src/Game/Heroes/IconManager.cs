namespace Shopvane;

/// <summary>The faces by which players are shown.</summary>
public static class IconManager
{
    private const string OwnHead = "QxIconId";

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

    public static UserIcon? getIconById(int id) => MarketConfManager.instance?.GetUserIcon(id);

    public static void ShowOwnHead(Sprite? sprite) => Show(OwnHeadId, sprite);

    public static void PopulateFriendHead(FriendInfo friend, Sprite? sprite) => Show(friend.face, sprite);

    /// <summary>Where the player chooses a name and a face.</summary>
    public static void OpenRegisterDialog() => WQUIManager.Instance?.OpenCustomDialog<GiveNameDialog>()?.Setup();

    private static void Show(int id, Sprite? sprite) => sprite.SetSprite(getIconById(id)?.imageUnlock, keepOldScale: true);
}
