namespace Shopvane;

/// <summary>Says that a building, a merchant or a feature opens at a later level.</summary>
public class GenericLockedPanel : Component
{
    public enum IconType
    {
        FarmHands = 0,
        SalesmanTom = 1,
        PrizeTent = 2,
        PrizeWheel = 3,
        Sophia = 4,
        SharpEyeSam = 5,
        Pike = 6,
        Farmstand = 7,
        Lighthouse = 8,
        WebConnect = 9,
        ValleyMilk = 10,
        SpecialEvent = 11,
        SunnyGlade = 12,
        Pond = 13,
        Mine = 14,
        Cove = 15,
        Length = 16,
    }

    /// <summary>The pictures, by icon type.</summary>
    public SceneObject[] IconObjects = [];

    /// <summary>Shown when the type has no picture of its own.</summary>
    public Sprite? Icon;

    public SceneObject? LockIcon;

    /// <summary>Shown to players who have the level, but not the friends that the feature needs.</summary>
    public SceneObject? SocialLockedContainer;

    /// <summary>The ways to connect, for features that accept any network.</summary>
    public SceneObject? SocialConnectContainer;

    public SceneObject? GameCenterConnect;
    public SceneObject? GooglePlusConnect;
    public Label? Title;
    public Label? LevelLockedLabel;
    public Label? LevelLockDescription;

    private bool _isSocialGated, isDone;
    private int _unlockLevel;

    /// <summary>The player has just connected, so the feature is open now.</summary>
    public static event Action? DialogClose;

    public static WQDialog? SpawnGenericLockedDialog(
        int unlockLevel, string titleId, string unlockId, string descriptionId, IconType iconName, bool isSocialGated = false, bool isFacebookOnly = false)
    {
        if (WQUIManager.Instance?.OpenCustomDialog<GenericLockedPanel>() is not { } panel)
            return null;
        panel.Setup(unlockLevel, titleId, unlockId, descriptionId, iconName, isSocialGated, isFacebookOnly);
        return panel.Get<WQDialog>();
    }

    public override void Update()
    {
        if (isDone || !_isSocialGated || WQLevelManager.CurLevel < _unlockLevel || !SocialManager.IsConnected)
            return;
        isDone = true;
        DialogClose?.Invoke();
        WQUIManager.CloseDialog(Owner);
    }

    /// <param name="levelLock">The level that opens the feature.</param>
    /// <param name="titleId">A key of the package "Dialogs", like the next two.</param>
    /// <param name="unlockId">The text that names the level; empty if something else opens the feature.</param>
    /// <param name="descriptionId">May be empty.</param>
    /// <param name="iconName">The picture to show.</param>
    /// <param name="isSocialGated">Whether the feature also needs friends.</param>
    /// <param name="isFacebookOnly">Whether only one network counts for that.</param>
    public void Setup(
        int levelLock, string titleId, string unlockId, string descriptionId, IconType iconName, bool isSocialGated = false, bool isFacebookOnly = false)
    {
        (_isSocialGated, _unlockLevel) = (isSocialGated, levelLock);
        var isOpen = WQLevelManager.CurLevel >= levelLock;
        if (!isOpen || SocialManager.IsConnected)
        {
            ToggleSocialNetworkButtons(false);
        }
        else if (isSocialGated)
        {
            ToggleSocialNetworkButtons(true);
            (isFacebookOnly ? SocialConnectContainer : GameCenterConnect).Show(false);
        }
        Write(Title, titleId);
        Write(LevelLockDescription, descriptionId);
        Write(LevelLockedLabel, isOpen ? "" : unlockId, "level", levelLock);
        LockIcon.Show(!isOpen && unlockId.Length > 0);
        (IconObjects.ElementAtOrDefault((int)iconName) ?? Icon.Alive()?.Owner).Show(true);
    }

    public void ToggleSocialNetworkButtons(bool show)
    {
        SocialLockedContainer.Show(show);
        LevelLockedLabel.Alive()?.Owner.Show(!show);
        LockIcon.Show(!show);
    }

    private static void Write(Label? label, string key, params object?[] tokens)
    {
        if (label == null)
            return;
        label.Owner.Active = key.Length > 0;
        if (key.Length > 0)
            label.Text = VLoc.T2("Dialogs", key, tokens) ?? "";
    }
}
