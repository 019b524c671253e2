/*
 * Opens and fills one shared panel for whatever the player cannot use yet.
 * SpawnGenericLockedDialog gets the panel from the UI manager, and Setup compares the player's
 * level with the required one to choose the texts, lock, picture and social part. Awake sends the
 * HUD aside and OnDialogClosing calls it back, so the dialog must run that callback when it
 * closes, or the HUD stays away.
 */
namespace Shopvane;

/// <summary>Says that a building, a merchant or a feature opens at a later level.</summary>
public class GenericLockedPanel : Component
{
    /// <summary>
    /// The values are indexes into IconObjects, so the pictures there must keep this order: Pike,
    /// 6, takes the seventh.
    /// </summary>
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
        /// <summary>
        /// The number of types above, not a type itself. A new type goes before it and raises it by
        /// one.
        /// </summary>
        Length = 16,
    }

    /// <summary>The pictures by icon type.</summary>
    public SceneObject[] IconObjects = [];

    /// <summary>Shown when the type has no picture of its own.</summary>
    public Sprite? Icon;

    public SceneObject? LockIcon;

    /// <summary>Shown to who has the level but not the friends that the feature needs.</summary>
    public SceneObject? SocialLockedContainer;

    public Label? Title;
    public Label? LevelLockedLabel;
    public Label? LevelLockDescription;

    /// <summary>
    /// Returns null when the panel could not be opened, so callers must test the result before
    /// using it.
    /// </summary>
    public static WQDialog? SpawnGenericLockedDialog(
        int unlockLevel, string titleId, string unlockId, string descriptionId, IconType iconName,
        bool isSocialGated = false, bool isFacebookOnly = false, string statsData = "")
    {
        if (WQUIManager.Instance?.OpenCustomDialog<GenericLockedPanel>() is not { } panel)
            return null;
        panel.Setup(unlockLevel, titleId, unlockId, descriptionId, iconName, isSocialGated);
        return panel.Get<WQDialog>();
    }

    public override void Awake() => HUDTween.RaiseTween(HUDTweenType.disperse);

    [Callable]
    public void OnDialogClosing() => HUDTween.RaiseReset(HUDTweenType.disperse);

    public void Setup(int levelLock, string titleId, string unlockId, string descriptionId, IconType iconName, bool isSocialGated)
    {
        // Reaching the level is enough: with a lock at 12, level 12 is open and level 11 is not.
        var isOpen = WQLevelManager.CurLevel >= levelLock;
        // Friends matter only once the level is reached; until then the panel speaks of the level
        // alone.
        ToggleSocialNetworkButtons(isOpen && isSocialGated);
        Write(Title, titleId);
        Write(LevelLockDescription, descriptionId);
        // Once the level is reached, the empty key makes Write hide this label instead of naming a
        // level the player already has.
        Write(LevelLockedLabel, isOpen ? "" : unlockId, "level", levelLock);
        if (LockIcon != null)
            LockIcon.Active = !isOpen && unlockId.Length > 0;
        // An index past the end of the list gives null instead of throwing, and Icon then steps
        // in. The chosen picture is only switched on and no other is switched off, so all of them
        // must start hidden in the template.
        var picture = IconObjects.ElementAtOrDefault((int)iconName) ?? Icon.Alive()?.Owner;
        if (picture != null)
            picture.Active = true;
    }

    public void ToggleSocialNetworkButtons(bool show)
    {
        if (SocialLockedContainer != null)
            SocialLockedContainer.Active = show;
    }

    /// <summary>
    /// An empty key hides the label's whole object, and a text that is not found leaves it blank.
    /// Tokens come in pairs of name and value, such as "level" and 12.
    /// </summary>
    private static void Write(Label? label, string key, params object?[] tokens)
    {
        if (label == null)
            return;
        label.Owner.Active = key.Length > 0;
        if (key.Length > 0)
            label.Text = VLoc.T2("Dialogs", key, tokens) ?? "";
    }
}
