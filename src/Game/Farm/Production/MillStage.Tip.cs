namespace Shopvane;

/// <summary>A bubble over the idle wheat field that reminds players to sow it, in their first levels.</summary>
public partial class MillStage
{
    private const string TippedField = "Wheat_Crop_01";
    private const int FirstTippedLevel = 4, LastTippedLevel = 7, TipDelaySeconds = 10;

    private bool autoTip;
    private double autoTipTime;
    private WQGuitarPick? _pick;

    /// <summary>Whether such a bubble is shown. One is enough.</summary>
    public static bool Tipping { get; private set; }

    private bool IsTipped => ProtoId == TippedField;

    private bool MayTip => Interact && WQLevelManager.CurLevel is >= FirstTippedLevel and <= LastTippedLevel
        && ToolInteractController.Instance?.IsInteracting != true && !WQGameManager.VisitMode && StorePanel.Instance == null;

    public void updateAutoTip()
    {
        if (!IsTipped)
            return;
        if (!MayTip)
            destroyPick();
        else if (!Tipping && autoTip && autoTipTime <= Clock.RealTime)
            createPick();
    }

    public void createPick()
    {
        if (_pick != null || WQGuitarPickManager.Instance?.SpawnPick(Owner, 0f, "speed-seed") is not { } pick)
            return;
        _pick = pick;
        pick.feelingBubble.Show(true);
        pick.isEmotion = true;
        pick.ClickHandler += () => OnTap();
        (Tipping, autoTip) = (true, false);
    }

    public void destroyPick()
    {
        if (_pick == null)
            return;
        _pick.Remove();
        _pick = null;
        Tipping = false;
    }

    private void ArmTip()
    {
        if (IsTipped && Interact)
            (autoTip, autoTipTime) = (true, Clock.RealTime + TipDelaySeconds);
    }

    private void ListenForTip()
    {
        if (IsTipped && ToolInteractController.Instance is { } tools)
            tools.EndInteractionCallback += OnToolEnded;
    }

    private void StopListeningForTip()
    {
        if (ToolInteractController.Instance is { } tools)
            tools.EndInteractionCallback -= OnToolEnded;
    }

    private void OnToolEnded(bool success) => autoTip |= !success;
}
