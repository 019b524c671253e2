namespace Shopvane;

public partial class DragonMerchantBehavior
{
    /// <summary>How long the first stamps are on their way.</summary>
    private const float StampSeconds = 3f;

    /// <summary>Tells who the wholesaler is, and gives three stamps to begin with. After that he says what he wants.</summary>
    private void ShowWholesalerInfoDialog()
    {
        if (WQUIManager.Instance?.OpenCustomDialog<WholesalerInfoDialog>() is not { } info)
            return;
        info.grantRewards = true;
        info.OnCloseAction = () =>
        {
            InventoryHelper.SetFlag(GrantedStamps, 1);
            Tween.Pause(StampSeconds, Owner).Then(() =>
            {
                if (Attention.CanInterrupt)
                    PopMerchantDialog();
            });
        };
    }

    private void PopMerchantDialog()
    {
        if (Crates is not { Count: > 0 } crates || _pendingRewardCollect)
            return;
        if (IsComplete)
        {
            OrderCompleteCallback();
            return;
        }
        if (DialogManager.Instance?.OpenCustomDialog<DragonMerchantDialog>() is not { } dialog)
            return;
        dialog.Setup(_merchantId, crates, _merchantTimestamp, ActiveSeconds, WQProtoDatabase.GetSetting("E3dExtensionCost"), extended ? 0 : ExtensionSeconds);
        dialog.Complete += OrderCompleteCallback;
        dialog.Skip += OrderSkippedCallback;
        dialog.Extend += OrderExtendedCallback;
        viewedOrder = true;
    }

    private void PopMerchantWaitDialog()
    {
        if (Crates is not { Count: > 0 } crates || WQUIManager.Instance?.OpenDialogByName("WholesalerAway")?.Get<DragonMerchantWaitDialog>() is not { } dialog)
            return;
        dialog.Setup(_merchantId, crates, _merchantTimestamp, WaitSeconds);
        dialog.SkipWait += () =>
        {
            SetState(Active);
            ShowPlace(isAtOnce: false);
        };
    }

    /// <summary>Called when all crates are full. The camera shows the wholesaler, and then a dialog what he gives.</summary>
    private void OrderCompleteCallback()
    {
        if (_pendingRewardCollect)
            return;
        _pendingRewardCollect = true;
        ShowLoad();
        skipped = false;
        if (WQRtsCameraController.Instance is not { } eye)
        {
            ShowCompleteDialog();
            return;
        }
        _isActive = false;
        eye.FocusAtLocation(Owner.Position, 0f, 1f, interruptCurrentTween: true, ShowCompleteDialog, clamped: true);
    }

    private void ShowCompleteDialog()
    {
        _isActive = true;
        var (bonus, stamp) = (Merchants.GetBonusXPAmount(_merchantId), MerchantManager.PeekStampReward());
        WQGameNotifications.RaiseDragonMerchantComplete(stamp, bonus, _merchantId);
        WQUIManager.Instance?.QueueDialog(
            WQUIManager.Instance.GetCustomDialogTemplate<DragonMerchantCompleteDialog>(),
            dialog => dialog.Get<DragonMerchantCompleteDialog>()!.Setup([new(stamp, 1), new("xp", bonus)], DismissMerchant));
    }

    /// <summary>Lets the wholesaler drive on. The stamp that he has shown is dealt now.</summary>
    private void DismissMerchant()
    {
        _pendingRewardCollect = viewedOrder = false;
        if (!skipped)
            CountServed();
        SetState(Away);
        if (!skipped)
            MerchantManager.GetStampReward();
        ShowPlace(isAtOnce: false);
        if (!skipped)
            WQRtsCameraController.Instance.Alive()?.RestorePreFocus();
    }

    /// <summary>Counts the visit. Called when the player takes the stamp, because until then the wholesaler thanks again after each restart.</summary>
    private static void CountServed()
    {
        WQEngineNotifications.RaiseDeed(DeedKind.WholesalerServed);
        if (InventoryHelper.Flags is { } flags)
        {
            foreach (var count in (ReadOnlySpan<string>)["totalDragonMerchantOrders", Consecutive, "totalDragonMerchantOrdersCompleted"])
                flags.Add(count, 1, "Achievements");
            InventoryHelper.HighWaterFlag("consecutiveDragonMerchantOrders", flags.GetCount(Consecutive));
        }
        CountResult("ConsecutiveWin", "ConsecutiveLoss");
    }

    /// <summary>Sends the wholesaler away. To do so again and again, without filling a crate, counts as one loss.</summary>
    private void OrderSkippedCallback()
    {
        if (!skipped || ExperimentManager.GetExperimentVariant("shopm_ses_skip_always_fail") != 0)
            CountLoss();
        skipped = true;
        DismissMerchant();
    }

    private void OrderExtendedCallback()
    {
        extended = true;
        _merchantTimestamp += ExtensionSeconds;
        WQGameManager.RequestSaveUserBlob();
    }

    private void SingleOrderCompleteCallback(DragonMerchantDialog dialog)
    {
        skipped = false;
        ShowLoad();
    }
}
