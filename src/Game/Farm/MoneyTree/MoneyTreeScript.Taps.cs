namespace Shopvane;

/// <summary>Taps on the tree: the camera moves there, and the right tool comes to hand.</summary>
public sealed partial class MoneyTreeScript
{
    private const string Coin = "coin";

    /// <summary>Darkens the farm and tells about the tree while the player is busy with it.</summary>
    public WQDialog MoneyTreeStealShadeDialog;

    /// <summary>Where the camera looks, as seen from the tree's place, and from how far.</summary>
    public Vector3 focus;

    public float focusDistance = 800f;

    /// <summary>Plays when the player's own tree is tapped.</summary>
    public ParticleSystem? MoneyTreePaticleEffect;

    private Vector3 _oldCameraFocus;
    private float _oldCameraDistance;

    /// <summary>Raised when the player uses the tool on the tree during its lessons. The argument is always null.</summary>
    public static event Action<IProtoToolInteractStage?>? CompleteSteal;

    public SceneObject? MoneyTreeStealShadeObject { get; private set; }

    /// <summary>Whether the player is about to work on the tree.</summary>
    public bool IsInteractionMode { get; private set; }

    /// <summary>Whether the player may leave the tree again.</summary>
    public bool CanStopSteal { get; private set; } = true;

    private static WQRtsCameraController? CameraOverFarm => Camera.Main.Alive()?.Get<WQRtsCameraController>();

    public override bool OnTap() => OnTap(showArrow: false);

    /// <param name="showArrow">Points to the tree while the camera moves there.</param>
    public bool OnTap(bool showArrow)
    {
        if (WQLevelManager.CurLevel < UnLockLevel)
        {
            ToasterHelper.ShowInfoToaster(Text("MoneyTree_Locked"), NoticeSeconds, customIcon: "level-star");
            return true;
        }
        if (DialogManager.Instance?.AnyQueuedDialogs() == true)
            return true;
        if (WQGameManager.VisitMode)
            return OnVisitorTap(showArrow);
        switch (state?.state)
        {
            case MoneyTreeState.MT_STATE_SEED:
                FocusCameraAtMoneyTree(showArrow: false);
                return true;
            case MoneyTreeState.MT_STATE_MATURE:
                FocusCameraAtMoneyTree(showArrow: false);
                break;
            case MoneyTreeState.MT_STATE_GROWING:
                if (isGift)
                    ShowChrismasReward();
                else
                    ShowMoneyTreeInfoToaster();
                break;
            default:
                return false;
        }
        if (MoneyTreePaticleEffect != null)
            MoneyTreePaticleEffect.Play();
        return true;
    }

    public void FocusCameraAtMoneyTree(bool showArrow)
    {
        if (showArrow)
            ShowArrow();
        MoneyTreeStealShadeObject = WQUIManager.Instance?.OpenDialog(MoneyTreeStealShadeDialog);
        MoneyTreeStealShadeObject.Alive()?.Get<MoneyTreeStealShadeDialog>()?.Setup(state!);
        (CanStopSteal, IsInteractionMode) = (true, true);
        if (CameraOverFarm is not { } camera)
            return;
        CanStopSteal = false;
        (_oldCameraFocus, _oldCameraDistance) = (WQRtsCameraController.GetCameraFocus(Vector3.Zero), camera.GetPerspectiveDistance());
        camera.FocusAtLocation(Owner.Position + focus, focusDistance, 1f, interruptCurrentTween: true, OnCameraFocus, clamped: false);
    }

    public void ShowArrow() => BouncyArrow.AttachArrow(Owner, ArrowDirection.Down, 0f, 0f);

    /// <summary>Called when the tool was drawn over the tree.</summary>
    public bool OnInteract(string tool)
    {
        if (!IsInteractionMode || state is not { } tree)
            return false;
        if (Lessons.IsFTUEActive() && WQLevelManager.CurLevel == UnLockLevel && (IsActive("FTUE_MoneyTree_01") || IsActive("FTUE_MoneyTree_02")))
            CompleteSteal?.Invoke(null);
        IsInteractionMode = false;
        if (tree.state == MoneyTreeState.MT_STATE_SEED)
            TrySeed();
        else if (tree.state == MoneyTreeState.MT_STATE_MATURE && WQGameManager.VisitMode)
            TrySteal();
        else if (tree.state == MoneyTreeState.MT_STATE_MATURE)
            TryHarvest();
        return false;

        static bool IsActive(string quest) => WQProtoDatabase.GetDataByTypeAndId<ProtoQuest>(quest) is { runtimeState: ProtoQuestState.Active };
    }

    /// <summary>Ends the player's work on the tree, whatever came of it.</summary>
    /// <param name="endTool">Takes the tool away, too.</param>
    public void StopSteal(bool endTool)
    {
        BouncyArrow.DetachArrow(Owner);
        WQToaster.DismissAllToasters();
        (IsInteractionMode, CanStopSteal) = (false, true);
        var shade = MoneyTreeStealShadeObject;
        MoneyTreeStealShadeObject = null;
        if (shade != null)
            WQUIManager.CloseDialog(shade);
        if (endTool)
            ToolInteractController.Instance?.EndInteractionMode();
        if (_oldCameraDistance <= 0f || CameraOverFarm is not { } camera)
            return;
        camera.FocusAtLocation(_oldCameraFocus, _oldCameraDistance, 1f, interruptCurrentTween: true, null, clamped: false);
        _oldCameraDistance = 0f;
    }

    private void OnCameraFocus()
    {
        CanStopSteal = true;
        BouncyArrow.DetachArrow(Owner);
        WQToaster.DismissAllToasters();
    }

    private void OfferTool(ToolInteractController tools)
    {
        var isVisit = WQGameManager.VisitMode;
        if (state!.state == MoneyTreeState.MT_STATE_MATURE)
            tools.EnterInteractionMode(
                FarmStorageManager.WATER_ID, 0, Owner, !isVisit, isVisit ? MillStage.Opertion_Type.STEAL : MillStage.Opertion_Type.DEFAULT);
        else if (state.state == MoneyTreeState.MT_STATE_SEED)
            tools.EnterInteractionMode(Coin, SeedPrice, Owner, highlight: true, MillStage.Opertion_Type.DEFAULT);
    }
}
