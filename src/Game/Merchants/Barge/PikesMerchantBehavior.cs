namespace Shopvane;

/// <summary>The river barge at the jetty, or the place where it will lie.</summary>
public class PikesMerchantBehavior : MerchantBehavior
{
    public WQDialog? fastFinishDialogPrefab;

    /// <summary>Plays the clips with which the barge sails in and out.</summary>
    public Animation? sail;

    public string comesClip = "", goesClip = "";
    public AwaySign? awaySign;

    private PikesMerchantComponent? _pikesMerchant;
    private bool? isHere;

    private int UnlockLevel => _pikesMerchant.Alive()?.GetMerchant("")?.levelUnlock ?? 0;

    public override void Setup(string id)
    {
        base.Setup(id);
        _pikesMerchant = Get<PikesMerchantComponent>();
        if (_pikesMerchant != null)
            _pikesMerchant.Changed += ShowState;
        ShowState();
    }

    public override bool OnTap()
    {
        if (_pikesMerchant == null)
            return false;
        if (WQLevelManager.CurLevel < UnlockLevel)
            GenericLockedPanel.SpawnGenericLockedDialog(
                UnlockLevel, "PikesBarge_Title", "PikesBarge_Locked_UnlockLevel", "PikesBarge_Locked_Message", GenericLockedPanel.IconType.Pike);
        else if (_pikesMerchant.isActive)
            Greet();
        else
            ShowPayToRushDialog();
        return true;
    }

    public void ShowPayToRushDialog() =>
        WQUIManager.Instance?.OpenDialog(fastFinishDialogPrefab)?.Get<PikesMerchantOutDialog>()?
            .Setup(_pikesMerchant!.specialItemId, _pikesMerchant.EndTime, OnPayToRush);

    private void OnPayToRush() => _pikesMerchant!.SetActiveState(true);

    /// <summary>Shows whether the barge is there. One that does no business yet always stays, as nobody waits for it.</summary>
    private void ShowState()
    {
        var comes = _pikesMerchant.Alive() is { } barge && (barge.isActive || WQLevelManager.CurLevel < UnlockLevel);
        awaySign.Alive()?.Show(!comes, () => _pikesMerchant.Alive()?.EndTime ?? 0);
        if (isHere == comes)
            return;
        MerchantArrival.Play(sail, comes ? comesClip : goesClip, comes ? "sndShipArrive" : "sndShipDepart", isAtOnce: isHere is null);
        isHere = comes;
    }
}
