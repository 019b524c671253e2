/*
 * Connects the back key, as WQHardware reports it, with this game's answers. Start hands over the
 * callbacks and OnDestroy takes them back, so that the singleton does not keep calling into a
 * component that is gone.
 */
namespace Shopvane;

/// <summary>What the back key means in this game: it clears away notices, then saves and leaves.</summary>
public sealed class GameHardwareManager : Component
{
    public override void Start()
    {
        // Only a player still in the FTUE at this moment gets the check; for others the callback
        // is left alone.
        if (!FTUEManager.IsFTUEComplete())
            WQHardware.Singleton.BackButtonEnabledCallback = BackButtonEnabled;
        WQHardware.Singleton.DismissUICallback = DismissUI;
        WQHardware.Singleton.BackButtonExitCallback = BackButtonExit;
    }

    public override void OnDestroy()
    {
        WQHardware.Singleton.BackButtonEnabledCallback = null;
        WQHardware.Singleton.DismissUICallback = null;
        WQHardware.Singleton.BackButtonExitCallback = null;
    }

    private static bool BackButtonEnabled()
    {
        if (!FTUEManager.IsFTUEActive())
            return true;
        ToasterHelper.ShowInfoToaster(LanguageConfManager.GetLanguageStrByKeyT("Toaster_BackButtonDisabled"), 1.5f);
        return false;
    }

    private static bool DismissUI()
    {
        if (WQToaster.ActiveToaster == null)
            return false;
        WQToaster.DismissToaster(WQToaster.ActiveToaster);
        return true;
    }

    private static void BackButtonExit()
    {
        // Leaving is refused while entities still load and during a visit, when the world shown is
        // not the player's own to save.
        if (!WQEntityChunkManager.AllEntitiesLoaded || WQGameManager.VisitMode)
            return;
        WQGameManager.Instance!.SaveUserBlob(true);
        PaymentSDK.Instance.exitGame();
    }
}
