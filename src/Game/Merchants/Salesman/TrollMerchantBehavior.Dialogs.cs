namespace Shopvane;

public partial class TrollMerchantBehavior
{
    /// <summary>From the salesman to the middle of the view. He then stands in the left half of the screen, beside the window.</summary>
    private static readonly Vector3 BesideWindow = new(150f, 30f, 0f);

    private const float CameraDistance = 720f;

    public override bool OnTouch(WQGestureEvent gesture)
    {
        // The first touch is only a greeting.
        if (_merchantState != MERCHANT_STATE_LOCKED && InventoryHelper.GetFlag(HasInteracted) == 0)
        {
            InventoryHelper.SetFlag(HasInteracted, 1);
            return true;
        }
        if (gesture is not WQTapEvent)
            return false;
        switch (_merchantState)
        {
            case MERCHANT_STATE_LOCKED:
                GenericLockedPanel.SpawnGenericLockedDialog(
                    _merchantData?.levelUnlock ?? 0, "Traveling_Salesman_Title", "Traveling_Salesman_Locked_UnlockLevel", "Traveling_Salesman_Locked_Message",
                    GenericLockedPanel.IconType.SalesmanTom);
                break;
            case MERCHANT_STATE_AWAY:
                ShowPayToRushDialog();
                break;
            case MERCHANT_STATE_UNCOLLECTED:
                OpenRewardsDialog();
                break;
            default:
                PopMerchantDialog();
                break;
        }
        return true;
    }

    private void PopMerchantDialog()
    {
        if (WQUIManager.Instance?.OpenCustomDialog<TrollMerchantDialog>() is not { } dialog)
            return;
        if (WQRtsCameraController.Instance is { } eye)
            eye.FocusAtClampedLocation(Owner.Position + BesideWindow, CameraDistance);
        dialog.Complete += () => Merchants.SetTrollOrderState(_merchantId, "completed");
        dialog.Skipped += () =>
        {
            Merchants.SetTrollOrderState(_merchantId, "skipped");
            _order = null;
            SetMerchantState(MERCHANT_STATE_AWAY);
        };
        dialog.Closed += () =>
        {
            WQRtsCameraController.Instance.Alive()?.RestorePreFocus();
            if (_order is { state: "completed" })
                OpenRewardsDialog();
        };
        dialog.Setup(_merchantId);
    }

    private void OpenRewardsDialog()
    {
        if (_order is not { } order || WQUIManager.Instance?.OpenCustomDialog<TrollMerchantCollectDialog>() is not { } dialog)
            return;
        SetMerchantState(MERCHANT_STATE_UNCOLLECTED);
        dialog.Setup(order, () => Collect(order));
    }

    private bool Collect(ProtoTrollMerchantOrder order)
    {
        if (order != _order)
            return false;
        Merchants.SetTrollOrderState(_merchantId, "collected");
        _order = null;
        SetMerchantState(MERCHANT_STATE_AWAY);
        WQGameNotifications.RaiseTrollMerchantOrderComplete(_merchantId, order);
        return true;
    }

    private void ShowPayToRushDialog()
    {
        if (WQUIManager.Instance?.OpenDialogByName("SalesmanAway")?.Get<DragonMerchantWaitDialog>() is not { } dialog)
            return;
        dialog.Setup(_merchantId, [], _merchantWaitTimestamp, WaitSeconds);
        dialog.SkipWait += () => SetMerchantState(MERCHANT_STATE_READY);
    }
}
