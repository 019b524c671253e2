namespace Shopvane;

/// <summary>The player's friends, and the way to their farms.</summary>
public partial class Haoyou : Component
{
    /// <summary>The flag that tells whether the player has read who the neighbours are.</summary>
    public const string Introduced = "neighboursIntroduced";

    /// <summary>Its first child is the template of all cards.</summary>
    public Grid itemGrid;

    public Label friendNum;
    public SceneObject spinnerSun;

    /// <summary>Shown in place of the cards when there is no list.</summary>
    public Label lblNetError;

    /// <summary>Tells who the neighbours are; later how to start removing friends, and how to end that.</summary>
    public Label hint;

    private bool isFirstVisit;

    public static Haoyou? Instance { get; private set; }

    /// <summary>Whether each card has a button that removes the friend.</summary>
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

    /// <summary>All friends in the list count as seen from now on.</summary>
    public override void OnDestroy()
    {
        FriendsChanged -= Show;
        foreach (var friend in NewFriends.ToList())
            SocialManager.Instance?.MarkAppFriendAsSeen((long)friend.Uid);
    }

    /// <summary>Opens the dialog for finding friends at one of its tabs.</summary>
    public static void OpenAddFriendDialog(FriendTabName tab) => WQUIManager.Instance?.OpenCustomDialog<FriendSettingDialog>()?.SetDefaultTab(tab);

    [Callable]
    public static void OnInvitations() => WQUIManager.Instance?.OpenCustomDialog<FriendSystemPanel>()?.beginsWithInvites = true;

    [Callable]
    public static void OnAdd() => OpenAddFriendDialog(FriendTabName.FindFriendTab);

    /// <summary>Starts or ends removing friends. Called when a card is held, and when the player has finished.</summary>
    [Callable]
    public void SetFriendCardListAni()
    {
        IsKilling = !IsKilling;
        Show();
    }

    /// <summary>Fills the list. Its first card leads to more friends.</summary>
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
