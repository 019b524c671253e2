namespace Shopvane;

/// <summary>
/// Has the player fill an order, until the quest is over: points at the order board, and there at the order that is wanted, or another one
/// that can go. If none can, leads to the field where the missing crop grows.
/// </summary>
public class MerchantForceInteraction(WQProtoAction data) : WQProtoActionController(data)
{
    private OrderBoardMerchantDialog? dialog;
    private SceneObject? shown;
    private WQToaster? remark;

    /// <summary>The id of the crop.</summary>
    private string Crop => Data.param1 ?? "";

    public override void Update()
    {
        // A harvest that still flies to the silo will be there in a moment.
        if (OrderboardMerchantComponent._Instance.Alive() is not { } board || !OnTheFarm.IsThere || WQGameManager.VisitMode
            || InventoryHelper.Doobers?.GetCount(Crop) > 0)
            return;
        var last = dialog;
        dialog = WQUIManager.Instance?.GetOpenDialogs().Select(static open => open.Get<OrderBoardMerchantDialog>()).FirstOrDefault(static open => open != null);
        if (dialog != null)
        {
            if (dialog != last)
                Explain(dialog, board);
        }
        else if (!Attention.IsCovered && !Attention.AreHandsFull)
        {
            if (board.GetOffers().Missing() is null)
                PointAt(board.Owner);
            else
                LeadToField();
        }
    }

    public override void ForceComplete()
    {
        base.ForceComplete();
        dialog.Alive()?.LockOffers(false);
    }

    private void Explain(OrderBoardMerchantDialog orders, OrderboardMerchantComponent board)
    {
        if (orders.OfferCells.Where(static card => card.Checked).MinBy(card => card.data!.itemId != Crop) is { } ready)
        {
            orders.ShowCharacterWithSpeechBubble(Data.param2 ?? "");
            orders.FTUEForceOfferCellInteraction(ready.data!.itemId, Data.param3 == "arrowLeft" ? ArrowDirection.Left : ArrowDirection.Right);
            shown = BouncyArrow.Target;
        }
        else
        {
            orders.ShowCharacter(board.GetOffers().Missing()?.Words ?? "");
            PointAt(LessonTarget.Find("Close"));
        }
    }

    /// <summary>Has the player reap what is ripe, or sow if nothing grows. Whoever has sold all fields needs a new one.</summary>
    private void LeadToField()
    {
        var fields = FarmWait.MakersOf(Crop).ToList();
        if (fields.Count == 0 && Data.param4 is { } field)
            Market.Suggest(field);
        var next = FarmWait.First(fields);
        var isRipe = next?.Get<MillStage>()?.Tap == true;
        if (!isRipe && fields.Exists(static field => field.Get<MillStage>()?.Wait == true))
            next = null;
        if (!PointAt(next) || next == null)
            return;
        remark = RemarkAction.Say(isRipe ? "Quest:FTUE_Farm_Reap" : "Quest:FTUE_Farm_Sow", "magnus");
        ShowWorldArrowAction.Follow(next);
    }

    /// <summary>Moves the arrow, or shows it again if something else has taken it away. Returns whether the place is a new one.</summary>
    private bool PointAt(SceneObject? place, ArrowDirection direction = ArrowDirection.Down)
    {
        var isNew = place != shown;
        if (isNew)
        {
            BouncyArrow.DetachArrow(shown);
            remark.Alive()?.Dismiss();
        }
        if (isNew || BouncyArrow.Target == null)
            BouncyArrow.AttachArrow(place, direction, 0f, 0f);
        shown = place;
        return isNew;
    }
}
