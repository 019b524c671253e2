namespace Shopvane;

/// <summary>The player's friends, and the way to their farms.</summary>
public partial class Haoyou : Component
{
    /// <summary>The player has been told once who the neighbours are.</summary>
    public const string Introduced = "neighboursIntroduced";

    /// <summary>The first child is the template of all cards.</summary>
    public Grid itemGrid;

    public Label friendNum;
    public SceneObject spinnerSun;

    /// <summary>Instead of cards, when there is no list.</summary>
    public Label lblNetError;

    /// <summary>Who the neighbours are; later how to tidy the list, and how to end that.</summary>
    public Label hint;

    private bool isFirstVisit;

    public static Haoyou? Instance { get; private set; }

    /// <summary>Each card can be taken away now.</summary>
    public bool IsKilling { get; private set; }

    public override void Attached() => Instance = this;

    public override void Start()
    {
        FriendsChanged += Show;
        isFirstVisit = InventoryHelper.GetFlag(Introduced) == 0;
        InventoryHelper.SetFlag(Introduced, 1);
        friendNum.Text = "";
        if (friendInfoDic.Count > 0)
            Show();
        RefreshFriends();
    }

    /// <summary>Whoever was here is known from now on.</summary>
    public override void OnDestroy()
    {
        FriendsChanged -= Show;
        foreach (var friend in NewFriends.ToList())
            SocialManager.Instance?.MarkAppFriendAsSeen((long)friend.Uid);
    }

    /// <summary>Where the add-friend dialog begins.</summary>
    public static void OpenAddFriendDialog(FriendTabName tab) => WQUIManager.Instance?.OpenCustomDialog<FriendSettingDialog>()?.SetDefaultTab(tab);

    [Callable]
    public static void OnInvitations() => WQUIManager.Instance?.OpenCustomDialog<FriendSystemPanel>()?.beginsWithInvites = true;

    [Callable]
    public static void OnAdd() => OpenAddFriendDialog(FriendTabName.FindFriendTab);

    /// <summary>A card was held, or the player has done with tidying.</summary>
    [Callable]
    public void SetFriendCardListAni()
    {
        IsKilling = !IsKilling;
        Show();
    }

    /// <summary>The first card leads to more friends.</summary>
    private void Show()
    {
        spinnerSun.Active = false;
        lblNetError.Text = Problem ?? "";
        friendNum.Text = VLoc.T2("Dialogs", "Friends_Count", "count", friendInfoDic.Count, "most", MostFriends) ?? "";
        hint.Text = VLoc.T("Dialogs", IsKilling ? "Friends_Tidying" : isFirstVisit ? "Valley_Intro_Text" : "Friends_Tidy") ?? "";
        var shown = friendInfoDic.Values.Take(SavedValue.Read(WQVRuntime.Current, "MaxFriendsToDisplay", friendInfoDic.Count));
        itemGrid.Fill<FriendCard, FriendInfo?>(shown.Prepend<FriendInfo?>(null), static (card, friend) => card.Setup(friend));
    }
}
