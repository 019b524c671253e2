namespace Shopvane;

/// <summary>A tab of an event's window, with the name and picture that the event gives it.</summary>
public class EventTab : GameSettingsTab
{
    public Sprite icon;
    public Label label;

    public void Setup(ProtoEventGemTab tab)
    {
        Owner.Name = tab.name!;
        icon.SetSpriteToFit(tab.icon);
        label.Text = VLoc.T("Dialogs", "Event_Tab_" + tab.name) ?? "";
    }
}
