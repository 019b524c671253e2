namespace Shopvane;

/// <summary>Remembers that the player has pressed it.</summary>
public class ButtonSetFlag : WQButtonAction
{
    public string FlagName = "";

    public override void PerformAction()
    {
        base.PerformAction();
        InventoryHelper.Flags?.Add(FlagName, 1, nameof(ButtonSetFlag));
    }
}
