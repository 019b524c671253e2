/*
 * Spawns a toaster from the template of the attached helper, then fills in its InfoToaster, so
 * callers need no reference to either.
 */
namespace Shopvane;

/// <summary>The one way by which every feature shows a short notice.</summary>
public class ToasterHelper : Component
{
    private static ToasterHelper? _instance;

    public WQToaster? infoToasterTemplate;

    public static ToasterHelper? GetInstance() => _instance;

    public override void Attached() => _instance = this;

    public override void OnDestroy() => _instance = null;

    public static WQToaster? ShowInfoToaster(
        string description, float timeoutSeconds = 1f, string iconName = "", bool isHero = false, string customText = "", string customIcon = "")
    {
        // The caller gets null when nothing was spawned or when the spawned toaster carries no
        // InfoToaster, so the result must be checked before use.
        if (WQToaster.SpawnToaster(_instance?.infoToasterTemplate) is not { } toaster || toaster.Get<InfoToaster>() is not { } info)
            return null;
        info.Description = description;
        info.dismissTimeout = timeoutSeconds;
        info.CustomText = customText;
        info.SetCustomIcon(customIcon);
        return toaster;
    }
}
