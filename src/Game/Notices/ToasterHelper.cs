/*
 * Opens notices from templates held by one scene component, so that any code can show one through
 * a static call without a reference to it. A typical method spawns its template, fetches the
 * component that drives the notice, fills in text, timeout and callback, and returns the notice or
 * its scene object for the caller to keep. The component has to be attached first, as the
 * templates are reached through the shared instance. While attached, it also listens for notices
 * that begin to close and for letters that a text field left out.
 */
namespace Shopvane;

/// <summary>Shows the short notices of all features.</summary>
public partial class ToasterHelper : Component
{
    /// <summary>
    /// News stays for 8 seconds, against 1 for a plain notice by default, as it comes unasked and
    /// the player needs time to read and tap it.
    /// </summary>
    private const float NewsSeconds = 8f, LettersLeftOutSeconds = 3f;

    /// <summary>
    /// Set on attaching; if a second helper is attached, its templates replace those of the first
    /// for all later notices.
    /// </summary>
    private static ToasterHelper? _instance;

    /// <summary>
    /// The field type decides the way a notice opens: a WQDialog goes through Open and the UI
    /// manager, a WQToaster through WQToaster.SpawnToaster.
    /// </summary>
    public WQDialog? genericActionToasterTemplate;
    public WQToaster? storageToasterTemplate;
    public WQToaster? barnToasterTemplate;
    public WQToaster? waterToasterTemplate;
    public WQToaster? infoToasterTemplate;
    public WQToaster? newsToasterTemplate;
    public WQToaster? unlockLevelToasterTemplate;
    public WQDialog? infoToasterWithBuyoutTemplate;
    public WQDialog? buyoutToasterTemplate;
    public WQDialog? buyoutToasterTopTemplate;
    public WQDialog? requirementsToasterTemplate;
    public WQToaster? mdsToasterTemplate;
    public WQToaster? orderboardBonusToasterTemplate;
    public WQToaster? xpToasterTemplate;
    public WQDialog? buyoutToasterTemplate_Small;
    public WQToaster? MoneyTreeInfoToasterTemplate;
    public WQDialog? CraftingBuyOutToaster;

    public static ToasterHelper? GetInstance() => _instance;

    public override void Attached()
    {
        _instance = this;
        // Both events belong to types, not to objects, so each subscription here needs its
        // counterpart in OnDestroy. One left over would run its handler twice once another helper
        // is attached, and show the notice about left-out letters twice.
        WQToaster.GlobalDismissBegin += OnToasterHide;
        TextField.LeftOut += OnLettersLeftOut;
    }

    public override void OnDestroy()
    {
        WQToaster.GlobalDismissBegin -= OnToasterHide;
        TextField.LeftOut -= OnLettersLeftOut;
    }

    public static WQToaster? ShowInfoToaster(
        string description, float timeoutSeconds = 1f, string iconName = "", bool isHero = false, string customText = "", string customIcon = "")
    {
        if (WQToaster.SpawnToaster(_instance?.infoToasterTemplate) is not { } toaster || toaster.Get<InfoToaster>() is not { } info)
            return null;
        info.Description = description;
        info.dismissTimeout = timeoutSeconds;
        info.CustomText = customText;
        info.SetCustomIcon(customIcon);
        return toaster;
    }

    /// <summary>Tells about something that comes by itself, which must not open a window. A tap opens one for players who want to see more.</summary>
    public static void ShowNews(string description, Action open)
    {
        if (WQToaster.SpawnToaster(_instance?.newsToasterTemplate)?.Get<InfoToaster>() is { } news)
            (news.Description, news.dismissTimeout, news.Callback) = (description, NewsSeconds, open);
    }

    /// <summary>Tells which praise level opens something.</summary>
    public static WQToaster? ShowUnockInfoToaster(string place, int level, float timeoutSeconds)
    {
        if (WQToaster.SpawnToaster(_instance?.unlockLevelToasterTemplate) is not { } toaster || toaster.Get<UnlockToaster>() is not { } unlock)
            return null;
        unlock.Description = GameText.Of("PriseUnlockTip", place);
        unlock.dismissTimeout = timeoutSeconds;
        unlock.SetLv(level);
        return toaster;
    }

    public static SceneObject? ShowInfoToasterWithBuyout(string description, float timeoutSeconds, string iconName, string buyText, Action? callback)
    {
        if (Open<InfoToaster>(_instance?.infoToasterWithBuyoutTemplate) is not { } info)
            return null;
        info.Description = description;
        info.SetCustomIcon(iconName);
        info.dismissTimeout = timeoutSeconds;
        info.BuyText = buyText;
        info.Callback = callback;
        return info.Owner;
    }

    /// <summary>Tells that an action needs the network while there is none.</summary>
    public static WQToaster? ShowMDSToaster(float timeoutSeconds)
    {
        var toaster = WQToaster.SpawnToaster(_instance?.mdsToasterTemplate);
        // Without an InfoToaster the notice is still returned, but the timeout is not applied.
        if (toaster.Alive()?.Get<InfoToaster>() is { } info)
            info.dismissTimeout = timeoutSeconds;
        return toaster;
    }

    public static SceneObject? ShowGenericActionToaster(string description, string buttonText, Action? callback, float timeoutSeconds)
    {
        if (Open<GenericActionToaster>(_instance?.genericActionToasterTemplate) is not { } action)
            return null;
        (action.Description, action.ActionText) = (description, buttonText);
        (action.callback, action.dismissTimeout) = (callback, timeoutSeconds);
        return action.Owner;
    }

    public static SceneObject? ShowRequirementsToaster(string itemId, int requirement, string top, string right, Action? callback)
    {
        if (Open<RequirementsToaster>(_instance?.requirementsToasterTemplate) is not { } requirements)
            return null;
        requirements.Setup(itemId, requirement, top, right, callback);
        return requirements.Owner;
    }

    public static WQToaster? ShowXpToaster(
        OrderedMap tokens, float timeoutSeconds,
        IReadOnlyList<KeyValuePair<string, int>> levelRewards, IReadOnlyList<KeyValuePair<string, int>> midLevelRewards)
    {
        if (WQToaster.SpawnToaster(_instance?.xpToasterTemplate) is not { } toaster)
            return null;
        // The timeout goes in through Setup here, together with the rewards, instead of being set
        // on the notice afterwards.
        toaster.Get<XpToaster>()?.Setup(tokens, levelRewards, midLevelRewards, timeoutSeconds);
        return toaster;
    }

    /// <summary>A notice that is closing must not sell anything any more.</summary>
    private static void OnToasterHide(WQToaster toaster)
    {
        // Runs for other kinds of notices too, which pass through unchanged. Clearing at the
        // beginning of the dismissal matters, since the button can still be on the screen until it
        // ends.
        if (toaster.Get<BuyoutToaster>() is { } buyout)
            buyout.callback = null;
    }

    private static void OnLettersLeftOut() => ShowInfoToaster(VLoc.T("Dialogs", "Toaster_LettersLeftOut") ?? "", LettersLeftOutSeconds);

    /// <summary>
    /// Gives null if there is no template, no UI manager, no opened dialog or no T on it, so
    /// callers need just one check before they fill in the notice. Filling in happens after the
    /// dialog has opened.
    /// </summary>
    private static T? Open<T>(WQDialog? template) where T : Component =>
        template == null ? null : WQUIManager.Instance?.OpenDialog(template)?.Get<T>();
}
