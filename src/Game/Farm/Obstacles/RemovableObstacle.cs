namespace Shopvane;

/// <summary>Debris on the player's land. The right tool clears it, and something useful comes to light.</summary>
public class RemovableObstacle : WQTouchBehavior, IToolInteractDelegate
{
    private const float NoticeSeconds = 4f, MissingToolSeconds = 3f;

    /// <summary>Seconds from the first blow until the debris is gone.</summary>
    public float transitionLength = 1f;

    public SceneObject? transitionEffectPrefab;

    /// <summary>The notice about the tool. All debris shares one, so a player who taps twice, or something else, reads it once.</summary>
    private static readonly PerRun<WQToaster?> hint = new(static () => null);

    private ProtoObstacles? _protoObstacle;
    private bool _clearing;

    private ProtoObstacles? Record => _protoObstacle ??= Get<WQDataScript>()?.Data as ProtoObstacles;

    private KeyValuePair<string, int>[] Cost => Record is { costType: { } tool } record ? [KeyValuePair.Create(tool, record.costAmount)] : [];

    public override bool OnTap()
    {
        if (_clearing || WQGameManager.VisitMode)
            return false;
        if (Record is not { costType: { } tool } record || LandExpansionManager.IsWild(Owner.Position))
            return false;
        if (LootTableManager.HasRoomFor(record.lootTableId))
            TellHow(tool);
        WQGameNotifications.RaiseStartClearDebris(record.id);
        ToolInteractController.Instance?.EnterInteractionMode(tool, record.costAmount, Owner, highlight: true, MillStage.Opertion_Type.DEFAULT);
        return true;
    }

    public bool OnInteract(string tool)
    {
        if (_clearing || Record is not { } record || tool != record.costType)
            return true;
        if (InventoryHelper.Currency is not { } purse || !InventoryHelper.CheckItems(Cost, purse) || !LootTableManager.HasRoomFor(record.lootTableId))
            return false;
        if (!InventoryHelper.DeductRequirements(Cost, purse, "RemoveObstacle"))
            return false;
        DoClear(record);
        return true;
    }

    /// <summary>Called when the tool touches the debris. A player with too few tools may buy the rest.</summary>
    public bool CheckPayment()
    {
        if (InventoryHelper.Currency is not { } purse || Record is not { } record || InventoryHelper.CheckItems(Cost, purse))
            return true;
        EndHint();
        if (WQProtoDatabase.GetDataByTypeAndId<ProtoInventoryItem>(record.costType ?? "") is not { } item)
            return false;
        if (record.allowKeyBuyout)
            return MissingItems.Check(purse, Cost, price => MissingItems.Buy(purse, Cost, price, "RemoveObstacle", "obstacles", IsWanted, () =>
            {
                DoClear(record);
                WQGameManager.Instance?.SaveUserBlob(saveImmediate: true);
            }));
        ToasterHelper.ShowInfoToaster(item.GetItemDescription() ?? "", MissingToolSeconds, customIcon: item.icon ?? "");
        return false;

        bool IsWanted() => this != null && !_clearing && LootTableManager.HasRoomFor(record.lootTableId);
    }

    /// <summary>Tells how to use the tool, or where to get one. The notice comes from below, as the tool is above the debris.</summary>
    private void TellHow(string tool)
    {
        EndHint();
        var text = InventoryHelper.GetRemainingItems(Cost, InventoryHelper.Currency!) is { Count: > 0 } missing
            ? MissingItems.Describe(missing)
            : VLoc.T("Dialogs", "Clearable_Toaster") ?? "";
        hint.Value = ToasterHelper.ShowInfoToaster(text, NoticeSeconds, customIcon: ItemManager.Instance?.GetItem(tool)?.icon ?? "");
        if (hint.Value != null)
            hint.Value.spawnLocation = UIScreenAnchor.Bottom;
    }

    private static void EndHint()
    {
        if (hint.Value != null)
            hint.Value.Dismiss();
    }

    private void DoClear(ProtoObstacles record)
    {
        _clearing = true;
        EndHint();
        BouncyArrow.DetachArrow(Owner);
        InventoryHelper.AddProgress(1);
        // The tools are paid: if the game is closed now, the debris must be gone, and counted by quests.
        WQEntitiesManager.Instance?.RemoveEntity(Owner);
        WQGameNotifications.RaiseClearDebris(record.id);
        WQGameManager.RequestSaveUserBlob();
        Routines.Run(Owner, Clear(record));
        IAPManager_New.QueueOpenGiftDialog(GiftType.Storage);
    }

    private IEnumerator Clear(ProtoObstacles record)
    {
        LootTableManager.Instance?.SpawnDoobersAt(record.lootTableId ?? "", Owner.Position, 0f, 1);
        if (transitionEffectPrefab != null)
        {
            var effect = Instantiate(transitionEffectPrefab, Owner.Parent);
            effect.Position = Owner.Position + new Vector3(0f, 14f, -10f);
            Destroy(effect, transitionLength + 1f);
        }
        Tween.Scale(Owner, Owner.LocalScale * new Vector3(0.7f, 0.01f, 1f), transitionLength).With(Ease.InBack);
        yield return Wait.Seconds(transitionLength);
        Destroy(Owner);
    }
}
