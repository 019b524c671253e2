namespace Shopvane;

/// <summary>What the back key means here: it goes on while somebody speaks, clears away notices, then goes home from a visit, or opens the menu.</summary>
public sealed class GameHardwareManager : Component
{
    /// <summary>The sign of the game's menu, if there is one where the player is.</summary>
    private static UnfoldsGroup? Menu => SceneObject.FindAll<UnfoldsGroup>().Find(static sign => sign.group == HudGroup.Menu);

    public override void Start()
    {
        WQHardware.Singleton.BackButtonEnabledCallback = BackButtonEnabled;
        WQHardware.Singleton.DismissUICallback = DismissUI;
        WQHardware.Singleton.BackButtonExitCallback = BackButtonExit;
    }

    public override void Update()
    {
        if (Keys.WentUp(Key.Escape) && !CloudTransition.flag && !FTUENotifDialog.GoOn())
            WQHardware.Singleton.RespondToBackButton();
    }

    public override void OnDestroy()
    {
        WQHardware.Singleton.BackButtonEnabledCallback = null;
        WQHardware.Singleton.DismissUICallback = null;
        WQHardware.Singleton.BackButtonExitCallback = null;
    }

    public static void SaveAndLeave()
    {
        WQGameManager.Instance!.SaveUserBlob(saveImmediate: true);
        PaymentSDK.exitGame();
    }

    /// <summary>During a lesson, the key only opens the game's menu, where it works as ever.</summary>
    private static bool BackButtonEnabled()
    {
        if (!Lessons.IsFTUEActive() || Lessons.AreHidden)
            return true;
        // A window that is open belongs to the lesson.
        if (WQUIManager.Instance is { HasOpenWindow: false } && Menu is { } menu)
            menu.OnClick();
        else
            WQHardware.TellOfLesson();
        return false;
    }

    /// <summary>Puts away whatever is open over the scene: a building being moved, a tool, a small window, a notice. True when there was something.</summary>
    private static bool DismissUI()
    {
        var isMoving = EntityPlacementController.Instance is { } placement && placement.IsEntitySelected();
        if (isMoving)
            EntityPlacementController.Instance!.PlacementDone(confirm: false);
        if (Fold.Current is { } open)
        {
            open.Close();
            return true;
        }
        // Whatever else is open belongs to the lesson, which now goes on.
        if (Lessons.IsFTUEActive())
            return true;
        if (ToolInteractController.Instance is { IsInteracting: true } tool)
        {
            tool.EndInteractionMode();
            return true;
        }
        if (PickWindowManager.Instance.Alive()?.ShutdownPickWindow() == true)
            return true;
        // While the player decorates, the key first answers the question whether to buy.
        var isInWindow = WQUIManager.Instance?.AnyOpenDialogs() == true;
        var isDismissed = MarketShelf.CloseMenu() || !isInWindow && MarketDecorationSetting.CloseTool() || isMoving;
        if (WQToaster.ActiveToaster == null)
            return isDismissed;
        WQToaster.DismissToaster(WQToaster.ActiveToaster);
        return true;
    }

    private static void BackButtonExit()
    {
        if (!WQEntityChunkManager.AllEntitiesLoaded)
            return;
        if (WQGameManager.VisitMode)
        {
            if (NeighborVisitManager.VisitsAllowed())
                AskToGoHome(GoHome);
        }
        else if (MarketHud.isVisitMode)
            AskToGoHome(static () => MarketHud.Instance.Alive()?.OnBack());
        else if (Menu is { } menu)
            menu.OnClick();
        else
            SaveAndLeave();
    }

    private static void AskToGoHome(Action goHome)
    {
        var dialog = WQGenericMultifunctionDialog.OpenLocalized("ReturnHomeTitle", "ReturnHomeBody", "ReturnHomeConfirmButton", "ReturnHomeCancelButton");
        if (dialog == null)
            return;
        dialog.DismissOnAnyButton = true;
        dialog.SetButtonCallbacks([goHome, null]).HardwareBackButtonIndex = 1;
    }

    private static void GoHome()
    {
        if (WQUIManager.Instance is not { } ui)
            return;
        ui.CloseAllDialogs(immediately: false);
        ui.CurrentHud.Alive()?.Get<HUD>()?.GoHome();
    }
}
