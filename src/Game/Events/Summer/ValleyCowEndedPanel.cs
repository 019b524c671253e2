namespace Shopvane;

/// <summary>Tells that the summer cow has gone, and takes away her quest if it isn't finished.</summary>
public class ValleyCowEndedPanel : DialogMOTD
{
    public override void OnClick()
    {
        if (ValleyCowPanel.Find(static quest => quest.runtimeState == ProtoQuestState.Active && !WQQuestManager.CheckQuest(quest)) is { } quest)
            WQQuestManager.Instance!.RemoveExpiredQuest(quest);
        InventoryHelper.SetFlag(ValleyCowBehavior.ToldGoodbye, 1);
        if (MotdMainDialog != null)
            MotdMainDialog.DismissCardNow(this);
        else
            ClosePanel();
    }
}
