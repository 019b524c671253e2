namespace Shopvane;

/// <summary>Hears that the player takes its object up, and puts it down again.</summary>
public interface IEntityPlacementListener
{
    void OnSelect();

    void OnDeselect();
}
