namespace Shopvane;

/// <summary>Raises a flag when the player presses the button.</summary>
public class ButtonSetFlag : WQButtonAction
{
    public string FlagName = "";

    public override void PerformAction()
    {
        base.PerformAction();
        InventoryHelper.Flags?.Add(FlagName, 1, nameof(ButtonSetFlag));
    }
}
