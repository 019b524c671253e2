namespace Shopvane;

/// <summary>Tells that an event has boosts, and leads to them.</summary>
public class BoostMOTD : EventCard
{
    public override void Start()
    {
        base.Start();
        title.Text = VLoc.T("Dialogs", "Event_Boosts_Title") ?? "";
    }

    public override void OnClick()
    {
        ClosePanel();
        WQUIManager.Instance?.OpenDialogByName("BoostPopUp");
    }
}
